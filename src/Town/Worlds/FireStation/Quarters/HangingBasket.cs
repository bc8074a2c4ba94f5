namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>A basket that hangs over a worktop. What is let go below it, and only touches it, is meant for that.</summary>
public sealed class HangingBasket : IOBasket
{
    public override bool IsReachedBy(IObject thing) => !thing.ReachesBelow(Bottom) && base.IsReachedBy(thing);
}
