namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as drops of chocolate.</summary>
public sealed class IOChocoChips : IOEatableItem
{
    public IOChocoChips() => mergerID = MergeID.CHOCOCHIPS;
}
