namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>A bag of flour, which only a kitchen floor takes. Let go before a wall it falls.</summary>
public sealed class IOFloorBag : IOSimple
{
    public override void Init()
    {
        id = ID.FLOUR;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.KITCHEN_PLATFORM, ID.WALL);
    }
}
