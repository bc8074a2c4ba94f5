namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as a burger.</summary>
public sealed class IOBurger : IOEatableItem
{
    public IOBurger() => mergerID = MergeID.BURGER;
}
