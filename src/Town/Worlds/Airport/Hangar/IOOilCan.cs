namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A can that tilts and drips for as long as it is carried.</summary>
public sealed class IOOilCan() : FuelTool(ID.OILCAN, IFilter.Everyday)
{
    /// <summary>The degrees by which it tilts, one a tick.</summary>
    public float rotation = 40;

    /// <summary>The drops that fall from its spout.</summary>
    [Own] public Particles liquid = null!;

    public override void IUpdate()
    {
        base.IUpdate();
        liquid.playing = IsSelected;
        if (IsSelected && LocalRotation != rotation) LocalRotation += Math.Clamp(rotation - LocalRotation, -1, 1);
    }

    public override void OnReleased()
    {
        LocalRotationLerped = 0;
        base.OnReleased();
    }
}
