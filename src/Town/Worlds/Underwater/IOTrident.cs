namespace Wuvi.Worlds.Underwater;

/// <summary>A trident. Its stand knows what to do with it.</summary>
public sealed class IOTrident : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.TRIDENT;
        onReleaseFilter.AddInteractors(ID.TRIDENTHOLDER);
    }
}
