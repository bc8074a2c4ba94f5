namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as sauce.</summary>
public sealed class IOSauce : IOEatableItem
{
    public IOSauce() => mergerID = MergeID.SAUCE;
}
