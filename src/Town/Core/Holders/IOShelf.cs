namespace Wuvi.Core.Holders;

/// <summary>A basket that is furniture: it stands on no surface.</summary>
public class IOShelf : IOBasket
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.WALL, ID.GROUNDSURFACE, ID.GAP);
    }
}
