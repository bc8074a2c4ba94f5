namespace Wuvi.Kit.Alarms;

/// <summary>The alarm button: one press sets the alarm off, the next ends it.</summary>
public sealed class EmerGencyTap : IOTapTarget, IStartsAnew
{
    public int currentState { get; private set; }

    EmergencyCore? emergencyCore => iSystem.Node.First<EmergencyCore>();

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // Somebody else may have ended or started it meanwhile, and a press that changes nothing would be a silent no.
        currentState = emergencyCore is { isEmergency: true } ? 0 : 1;
        Get<Animator>()?.Restart($"anim{currentState}");
        if (currentState == 1) emergencyCore?.StartEmergency();
        else emergencyCore?.StopEmergency();
        return true;
    }
}

/// <summary>The reset button: it always ends the alarm, also while a pedestal is empty.</summary>
public sealed class EmergencyReset : IOTapTarget, IStartsAnew
{
    const float SecondsDown = 2;

    /// <summary>Heard when it is pressed.</summary>
    public AudioObject sirenSound = new();

    [Own] AudioSource audioS = null!;
    TimedTask? rising;

    EmergencyCore? emergencyCore => iSystem.Node.First<EmergencyCore>();

    public override void Init()
    {
        base.Init();
        audioS = Node.Add<AudioSource>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        var animator = Get<Animator>();
        animator?.Restart("anim1");
        sirenSound.PlayOn(audioS, iSystem.Audio);
        emergencyCore?.StopEmergency();
        rising?.Stop();
        rising = LateExec(() => animator?.Play("anim0"), Wait.Seconds(SecondsDown));
        return true;
    }
}
