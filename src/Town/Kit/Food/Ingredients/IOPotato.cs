namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as a potato.</summary>
public sealed class IOPotato : IOEatableItem
{
    public IOPotato() => mergerID = MergeID.POTATO;
}
