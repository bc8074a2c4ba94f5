namespace Wuvi.Worlds.Farm;

/// <summary>A bundle of wool, for the cloth machine.</summary>
public sealed class IOWool : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.WOOL;
        onReleaseFilter.AddInteractors(ID.CLOTHING_MACHINE);
    }
}
