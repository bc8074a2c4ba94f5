namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>The stretch of floor on which bottles spill. No finger notices it.</summary>
public sealed class IOBottleHoverZoneHC : IOSimple
{
    public override void Init()
    {
        base.Init();
        (id, isStatic, TouchCollider.Enabled) = (ID.GROUNDSURFACE, true, false);
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.WATERBOTTLE);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;
}
