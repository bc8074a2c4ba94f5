using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Farm.Yard;

/// <summary>Covers with mud what a crate hands out.</summary>
public sealed class MuddyFruitSpawner : IOTapTarget
{
    /// <summary>The crate that hands out the fruit.</summary>
    [Own] public IOInstantiate spawner = null!;

    /// <summary>The mud, which ends inside each fruit's outline.</summary>
    public Sprite mudSprite = null!;

    public override void Init() => spawner.OnObjectInstantiated += made => (made as IOFruits)?.GetMuddy(mudSprite);
}
