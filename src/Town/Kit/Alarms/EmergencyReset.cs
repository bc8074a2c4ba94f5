namespace Wuvi.Kit.Alarms;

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
