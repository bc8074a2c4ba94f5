using Wuvi.Kit.Food;

namespace Wuvi.Kit.Magic;

/// <summary>What the enchanted plant makes of a fruit: it does to its eater what a magic sweet does.</summary>
public sealed class IOMagicalFruits : IOWeirdMedicine
{
    /// <summary>The kind of fruit that it grows from.</summary>
    public FruitCategory fruitSelected;
}
