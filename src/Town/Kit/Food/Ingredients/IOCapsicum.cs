namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as a sweet pepper.</summary>
public sealed class IOCapsicum : IOEatableItem
{
    public IOCapsicum() => mergerID = MergeID.CAPSICUM;
}
