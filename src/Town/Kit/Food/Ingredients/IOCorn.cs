namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as corn.</summary>
public sealed class IOCorn : IOEatableItem
{
    public IOCorn() => mergerID = MergeID.CORN;
}
