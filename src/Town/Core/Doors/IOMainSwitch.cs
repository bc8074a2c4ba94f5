namespace Wuvi.Core.Doors;

/// <summary>A switch whose state a whole group of animated things follows.</summary>
public class IOMainSwitch : IOSimpleTap
{
    /// <summary>The things that follow; a scene names them as "/id".</summary>
    public Links<Animator> animators = new();

    public event Action? OnClick;

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (var follower in animators)
            for (int state = 0; state < totalStates; state++) check.NeedsClip(nameof(animators), follower, $"anim{state}");
    }

    protected override void PlayState(string clip)
    {
        base.PlayState(clip);
        foreach (var follower in animators) follower.Play(clip);
    }

    protected override void AnnounceState() => OnClick?.Invoke();
}
