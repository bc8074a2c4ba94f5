namespace Wuvi.Worlds.Daycare;

/// <summary>A ring for an <see cref="IORingStand"/>, or the cap that ends the pile.</summary>
public sealed class IOToyRing : IOSimple
{
    /// <summary>It is the cap.</summary>
    public bool isTopPart;

    public bool IsTopPart => isTopPart;

    public override void Init()
    {
        base.Init();
        id = ID.TOYRING;
        onReleaseFilter.AddInteractors(ID.TOYRINGSTAND);
    }
}
