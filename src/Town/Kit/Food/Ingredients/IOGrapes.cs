namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as grapes.</summary>
public sealed class IOGrapes : IOFruits
{
    public IOGrapes() => mergerID = MergeID.GRAPES;
}
