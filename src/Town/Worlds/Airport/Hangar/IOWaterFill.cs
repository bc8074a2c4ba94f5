namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>The tap for the water spray.</summary>
public sealed class IOWaterFill : SprayTap
{
    /// <summary>The water spray that it fills.</summary>
    [SetByScene] public Link<IOWaterSpray> iOWaterSpray;

    protected override TankSpray? Spray => iOWaterSpray.Value;
}
