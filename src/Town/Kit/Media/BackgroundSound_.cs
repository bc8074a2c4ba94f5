namespace Wuvi.Kit.Media;

/// <summary>Says which quiet tune belongs to the scene that names it. A screen names it without a clip: it has music of its own.</summary>
public sealed class BackgroundSound_ : Component, IForScenes
{
    /// <summary>The tune; left out, silence.</summary>
    public SoundClip? backgroundSoundClip;

    /// <summary>From 0 to 1.</summary>
    public float volume = 1;

    protected override void Awake() => BackGroundSoundPlayer.Instance.setClip(backgroundSoundClip, volume);
}
