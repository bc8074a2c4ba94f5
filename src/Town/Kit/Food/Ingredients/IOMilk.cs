namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as milk.</summary>
public sealed class IOMilk : IOEatableItem
{
    public IOMilk() => mergerID = MergeID.MILK;
}
