namespace Wuvi.Kit.Machines.Printing;

/// <summary>Lights up and hums for whatever has come to stand on its counter.</summary>
public class IOScanner : IOTapTarget
{
    /// <summary>The counter that it watches.</summary>
    public Link<IECounterStandingSurface> standingSurface;

    /// <summary>Plays "anim1" at every scan; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard at every scan.</summary>
    [SoundKey] public string? scanSound;

    /// <summary>Heard where there is no "scanSound".</summary>
    [SoundKey] public string defaultScanSound = "mixer";

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
        if (standingSurface.Value is { } counter) counter.OnCharacterAttached += _ => Scan();
        else Complain("it has no \"standingSurface\"");
    }

    /// <summary>Scans whoever stands there. Buttons may call it, too.</summary>
    public void Scan()
    {
        animator?.Restart("anim1");
        iSystem.Audio.PlayOneShot(scanSound ?? defaultScanSound);
    }
}
