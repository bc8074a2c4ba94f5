using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>A fish, which fires and pans take.</summary>
public sealed class IOFish : IOEatableItem
{
    public IOFish() => mergerID = MergeID.FISH;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BONFIRE);
    }
}
