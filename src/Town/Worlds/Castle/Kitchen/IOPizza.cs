namespace Wuvi.Worlds.Castle.Kitchen;

/// <summary>A raw pizza, for the castle's oven.</summary>
public sealed class IOPizza : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.BAKING_ITEM;
        onReleaseFilter.AddInteractors(ID.OVEN);
    }
}
