using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>A dish of the airport, which trays and machines know by its kind.</summary>
public sealed class IOFood : IOEatable
{
    public override void Init()
    {
        base.Init();
        id = ID.FOOD;
        onReleaseFilter.AddInteractors(ID.GROUNDSURFACE, ID.CONVEYOR_BELT, ID.DUSTBIN, ID.GAP);
    }

    /// <summary>For clips: a dish that cannot be picked up, and one that can again.</summary>
    public void SetStatic(bool status)
    {
        isStatic = status;
        Log.Info($"{Name} static: {status}");
    }
}
