namespace Wuvi.Core.Doors;

/// <summary>A tap object with a second animator that plays the same states: a turning light and its glow.</summary>
public class IOSiren : IOSimpleTap
{
    /// <summary>A second animator, which plays the clips of the same states.</summary>
    public Link<Animator> animator1;

    public event Action? OnClick;

    protected override void PlayState(string clip)
    {
        base.PlayState(clip);
        animator1.Value?.Play(clip);
    }

    protected override void AnnounceState() => OnClick?.Invoke();
}
