namespace Wuvi.Worlds.Airport.Cabin;

/// <summary>A side table for one thing. It can be carried about with it, and stood on other furniture.</summary>
public sealed class IOSmallTable : IOChair
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.GROUNDSURFACE, ID.GAP);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        MainCollider.Enabled = true;
    }
}
