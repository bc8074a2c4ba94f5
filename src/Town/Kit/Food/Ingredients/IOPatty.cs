namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as a fried patty.</summary>
public sealed class IOPatty : IOEatableItem
{
    public IOPatty() => mergerID = MergeID.PATTY;
}
