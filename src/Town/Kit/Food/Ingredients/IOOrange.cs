namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as an orange.</summary>
public sealed class IOOrange : IOFruits
{
    public IOOrange() => mergerID = MergeID.ORANGE;
}
