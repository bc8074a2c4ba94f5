namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as an apple.</summary>
public sealed class IOApple : IOFruits
{
    public IOApple() => mergerID = MergeID.APPLE;
}
