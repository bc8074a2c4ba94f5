namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>A spray against insects, which hisses for as long as a finger holds it.</summary>
public sealed class IOMosquitoSprayHC : IOSimple
{
    public const string defaultWaterDropSound = "hair color spray";

    /// <summary>Sprays in its clip "anim1"; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard while it sprays.</summary>
    [SoundKey] public string? liquidDropSound;

    [Own] AudioSource audioS = null!;
    SoundClip? clip;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
        animator?.Play("anim0");
        clip = iSystem.Audio.GetAudioClip(liquidDropSound, defaultWaterDropSound);
        audioS = Node.Add<AudioSource>();
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (!IsSelected && !IsAway)
        {
            if (clip != null) audioS.Play(clip, 1, endlessly: true);
            animator?.Play("anim1");
        }
        return base.OnPointerDown(point, pointerId);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId)
        {
            animator?.Play("anim0");
            audioS.Stop();
        }
        return base.OnPointerUp(point, pointerId);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(animator), animator ?? Get<Animator>(), "anim0", "anim1");
    }
}
