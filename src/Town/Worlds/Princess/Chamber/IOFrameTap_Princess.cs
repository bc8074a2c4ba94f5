namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A picture frame that answers taps and also stands on the castle's tables.</summary>
public sealed class IOFrameTap_Princess : IOSimpleTap
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.TABLE_SHELF);
    }
}
