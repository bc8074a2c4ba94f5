namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as rice.</summary>
public sealed class IORiceGrain : IOEatableItem
{
    public IORiceGrain() => mergerID = MergeID.RICE_GRAIN;
}
