namespace Wuvi.Core.Holders;

/// <summary>A basket that is furniture: it stands on no surface.</summary>
public class IOShelf : IOBasket
{
    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.WALL, ID.GROUNDSURFACE, ID.GAP);
    }

    /// <summary>No wall takes it, so let go in the air it comes down by itself.</summary>
    public override void OnReleased()
    {
        base.OnReleased();
        float floor = OwnFloor.Top;
        if (!isStatic && Parent == null && !IsMoving && Bottom > floor + Collider.Slack) DropTo(floor, OwnFloor.GetZOrder(floor));
    }
}
