namespace Wuvi.Kit.Gadgets;

/// <summary>A prop that turns, such as a fan. A tap on it goes no further.</summary>
public sealed class IOCyclicAnim : Pausing
{
    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>Heard at a tap when "tapSound" is left out.</summary>
    [SoundKey] public string defaultTapSound = "light tap on off 2";

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (animator == null) return true;
        Run(!IsRunning);
        iSystem.Audio.PlayOneShot(tapSound ?? defaultTapSound);
        return true;
    }

    protected override void Halt(bool isHalted) => animator?.speed = isHalted ? 0 : 1;
}
