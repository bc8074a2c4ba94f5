namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as a tomato.</summary>
public sealed class IOTomato : IOEatableItem
{
    public IOTomato() => mergerID = MergeID.TOMATO;
}
