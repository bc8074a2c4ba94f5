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
