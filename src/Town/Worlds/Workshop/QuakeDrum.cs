namespace Wuvi.Worlds.Workshop;

/// <summary>Shows the camera's shake: a drum so big that a beat makes the room tremble.</summary>
public sealed class QuakeDrum : IOSimpleTap
{
    const float Seconds = 0.6f, Magnitude = 0.08f;

    /// <summary>For the clip's event, when the beater hits.</summary>
    public void Boom() => iSystem.EarthQuake(Seconds, Magnitude);
}
