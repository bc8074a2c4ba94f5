namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as an egg.</summary>
public sealed class IOEgg : Eggs
{
    public IOEgg() => mergerID = MergeID.EGG;
}
