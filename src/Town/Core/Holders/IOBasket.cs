namespace Wuvi.Core.Holders;

/// <summary>The everyday container: a bowl, a plate, a drawer's inside.</summary>
public class IOBasket : IOContainer
{
    public override void Init()
    {
        base.Init();
        id = ID.BASKET;
        onReleaseFilter.AddInteractors(
            ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BOUNDARIES, ID.SIMPLE, ID.GAP, ID.BASKET, ID.CONVEYOR_BELT);
    }

    public void RemoveChildren()
    {
        foreach (var held in Child) held.DestroySceneObject();
        Child.Clear();
    }
}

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
