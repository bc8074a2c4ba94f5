using Wuvi.Kit.Gadgets;

namespace Wuvi.Kit.Alarms;

/// <summary>
/// A scene's alarm, of which it has one: a siren, grills that come down, warning lamps, and a colour that blinks over the room.
/// Pedestals, buttons and locked rooms set it off. It is off again at every visit.
/// </summary>
public sealed class EmergencyCore : IObject, IStartsAnew, IRunsUntilStopped
{
    /// <summary>The colour in which the scene's first <see cref="IOSprite"/> blinks.</summary>
    public Tint alphacolor = new(1, 0.35f, 0.3f);

    /// <summary>Heard for as long as it is on.</summary>
    public AudioObject sirenSound = new();

    /// <summary>Heard when the grills come down, and when they go up.</summary>
    [SoundKey] public string? doorSoundclose, doorSoundOpen;

    [Own] AudioSource audioS = null!;
    Tint nocolor;
    TimedTask? blinking;

    public bool isEmergency { get; private set; }

    IOSprite? alphasprite => iSystem.Node.First<IOSprite>();

    public override void Init()
    {
        (isStatic, audioS) = (true, Node.Add<AudioSource>());
        ToggleAllColliders(false);
        nocolor = (alphasprite?.sprite.tint ?? default) with { A = 0 };
        OriginalAlpha();
    }

    public void StartEmergency()
    {
        isEmergency = true;
        PlaySirenSound();
        CloseGrills();
        blinking?.Stop();
        if (alphasprite is { } light) blinking = Run(light.Light_Blinking(alphacolor));
    }

    public void StopEmergency()
    {
        blinking?.Stop();
        audioS.Stop();
        OpenGrills();
        OriginalAlpha();
        isEmergency = false;
    }

    /// <summary>The room has its own colours again.</summary>
    public void OriginalAlpha() => alphasprite?.sprite.tint = nocolor;

    public void PlaySirenSound() => sirenSound.PlayOn(audioS, iSystem.Audio);

    public void CloseGrills()
    {
        MoveGrills(doorSoundclose, grill => grill.Close());
        foreach (var lamp in iSystem.Node.All<Emergencylights>()) lamp.anim.Play("anim1");
    }

    public void OpenGrills()
    {
        MoveGrills(isEmergency ? doorSoundOpen : null, grill => grill.Open());
        foreach (var lamp in iSystem.Node.All<Emergencylights>()) lamp.anim.Play("anim0");
    }

    public void PlayDoorSound(string? key) => iSystem.Audio.PlayOneShot(key);

    void IRunsUntilStopped.Stop()
    {
        if (isEmergency) StopEmergency();
    }

    /// <summary>Automatic doors only shut for an alarm: they open for people.</summary>
    void MoveGrills(string? sound, Action<IOEmergencyDoor> move)
    {
        var grills = iSystem.Node.All<IOEmergencyDoor>();
        if (grills.Length > 0) PlayDoorSound(sound);
        foreach (var grill in grills) move(grill);
    }
}
