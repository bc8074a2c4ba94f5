/*
 * Admits only cutlery to the rack, and hangs each piece by its hold point, or else by its shape's
 * top edge.
 */
namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A rail from which ladles hang.</summary>
public class IECutleryStand_Princess : IEStand_Princess
{
    public override bool Suits(IObject thing) => thing is IORotatingObj_Princess { id: ID.CUTLERY };

    protected override Vector2 HangsBy(IObject thing) =>
        thing.Get<HoldPoint>()?.holdPoint ?? Vector2.UnitY * thing.MainCollider.shape.Bounds.Top;
}
