/*
 * Gives a crumb its fade, about seventeen ticks from full.
 */
namespace Wuvi.Worlds.Clinic;

/// <summary>A white crumb of sleep.</summary>
public sealed class IOWhitespot : EyeSpot
{
    protected override float FadesPerTick => 0.05f;

    /// <summary>
    /// Left alone below 0.35, it still fades down to this.
    /// </summary>
    protected override float Trace => 0.15f;

    protected override void InitID() => (selfID, isStatic) = (ID.WHITESPOT, true);
}
