namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as cheese.</summary>
public sealed class IOCheese : IOEatableItem
{
    public IOCheese() => mergerID = MergeID.CHEESE;
}
