namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as a bun.</summary>
public sealed class IOBun : IOEatableItem
{
    public IOBun() => mergerID = MergeID.BUN;
}
