namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>The tap for the foam spray.</summary>
public sealed class IOFoamFill : SprayTap
{
    /// <summary>The foam spray that it fills.</summary>
    [SetByScene] public Link<IOFoamSpray> iOFoamSpray;

    protected override TankSpray? Spray => iOFoamSpray.Value;
}
