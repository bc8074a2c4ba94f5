namespace Wuvi.Kit.Food.Ingredients;

/// <summary>Food that merge recipes know as meat. Fires take it.</summary>
public sealed class IOMeat : IOEatableItem
{
    public IOMeat() => mergerID = MergeID.MEAT;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BONFIRE);
    }
}
