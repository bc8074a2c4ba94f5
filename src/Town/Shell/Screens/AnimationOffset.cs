namespace Wuvi.Shell.Screens;

/// <summary>Starts the node's loop at a chosen moment, so that copies keep their distance.</summary>
public sealed class AnimationOffset : Component
{
    /// <summary>From 0, the clip's start, to 1, its end.</summary>
    public float offset;

    protected override void OnEnable()
    {
        if (Get<Animator>() is { CurrentClip: { } clip } animator) animator.PlayFrom(clip, offset);
    }
}
