namespace Wuvi.Worlds.Jungle;

/// <summary>A small figure that does something else at every tap, and a second one that is astonished each time.</summary>
public sealed class IOMiniCharFun : IOSimpleTap
{
    /// <summary>The other figure: it plays "anim2" at every step of the first.</summary>
    [Own] public Animator? miniChar2;

    /// <summary>Heard when its clip calls for it.</summary>
    [SoundKey] public string? reactionSound;

    /// <summary>It has neither triggers nor a sound of its own, and tells nobody.</summary>
    protected override void ShowState()
    {
        if (currentState < States.Count) States.ShowOnly(currentState);
        else if (animator != null)
        {
            miniChar2?.Restart("anim2");
            animator.Play($"anim{currentState}");
        }
    }

    /// <summary>For its clips.</summary>
    public void PlayReactionSound() => iSystem.Audio.PlayOneShot(reactionSound);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(miniChar2), miniChar2, "anim2");
    }
}
