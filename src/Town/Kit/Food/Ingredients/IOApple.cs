namespace Wuvi.Kit.Food.Ingredients;

// Each tells the merge recipes what it is, already as a template, so that a scene knows beforehand what can be made in it.

/// <summary>Food that merge recipes know as an apple.</summary>
public sealed class IOApple : IOFruits
{
    public IOApple() => mergerID = MergeID.APPLE;
}
