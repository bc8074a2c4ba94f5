namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as ice.</summary>
public sealed class IO_Ice : IOEatableItem
{
    public IO_Ice() => mergerID = MergeID.ICE;
}
