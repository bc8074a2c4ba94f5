namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as an onion.</summary>
public sealed class IOOnion : IOEatableItem
{
    public IOOnion() => mergerID = MergeID.ONION;
}
