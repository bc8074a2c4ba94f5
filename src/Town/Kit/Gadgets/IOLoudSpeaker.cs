namespace Wuvi.Kit.Gadgets;

/// <summary>A loudspeaker: each tap plays the next sound of its list.</summary>
public sealed class IOLoudSpeaker : IOSimple
{
    /// <summary>The sounds that taps play, in order; an empty one is a tap in silence.</summary>
    [SoundKey] public string[] tapSounds = [];

    int clipIndex;
    [Own] Animator? animator;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        ChangeAudioClip();
        return true;
    }

    public void ChangeAudioClip()
    {
        clipIndex = (clipIndex + 1) % tapSounds.Length;
        iSystem.Audio.PlayOneShot(tapSounds[clipIndex]);
        animator?.Restart(tapSounds[clipIndex] == "" ? "anim0" : "anim1");
    }

    [Saved("state", AsText = true)]
    int Clip
    {
        get => clipIndex;
        set
        {
            if (value >= 0) clipIndex = value % tapSounds.Length;
        }
    }

    protected override void Check(SettingsCheck check)
    {
        if (tapSounds.Length == 0) check.Mistake(nameof(tapSounds), "it needs at least one sound");
    }
}
