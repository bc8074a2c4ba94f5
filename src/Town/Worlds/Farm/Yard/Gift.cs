using Wuvi.Kit.Food;
using Wuvi.Kit.Gadgets;

namespace Wuvi.Worlds.Farm.Yard;

/// <summary>The box that stands for one kind of fruit.</summary>
public sealed class Gift : NewGift
{
    /// <summary>The kind of fruit that it stands for.</summary>
    public FruitCategory fruitSelected;
}
