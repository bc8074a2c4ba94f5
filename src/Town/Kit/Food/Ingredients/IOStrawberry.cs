namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as a strawberry.</summary>
public sealed class IOStrawberry : IOFruits
{
    public IOStrawberry() => mergerID = MergeID.STRAWBERRY;
}
