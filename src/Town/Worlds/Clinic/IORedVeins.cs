/*
 * Gives a vein its fade under the laser, about five ticks.
 */
namespace Wuvi.Worlds.Clinic;

/// <summary>A red vein.</summary>
public sealed class IORedVeins : EyeSpot
{
    protected override float FadesPerTick => 0.1f;

    /// <summary>
    /// Above EyeSpot's 0.35, so a half-faded vein left alone stays.
    /// </summary>
    protected override float Trace => 0.5f;

    protected override void InitID() => (selfID, isStatic) = (ID.REDVEINS, true);
}
