namespace Wuvi.Worlds.Monsters;

/// <summary>A mat on the ground for a picnic. Food lies on it where it was put, the latest in front, and is saved with it.</summary>
public sealed class IOMat : IEGroundSurface
{
    public override void Init() => id = ID.MAT_GARDEN;

    /// <summary>What comes from above lies down in its middle.</summary>
    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.ReachesBelow(Bottom)) return false;
        interactee.SetParent(this);
        Land(interactee, PlaceFor(interactee));
        Node.SpreadHeldObjects(localZ);
        return true;
    }

    /// <summary>One that was still coming down when it was saved lies there now.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        if (!thing.ReachesBelow(Top + localY)) thing.LocalPosition = PlaceFor(thing);
        Node.SpreadHeldObjects(localZ);
    }

    Vector3 PlaceFor(IObject thing)
    {
        float line = thing.ReachesBelow(Top) ? thing.Bottom : MainCollider.Bounds.Centre.Y;
        return Node.ToLocal(thing.PositionAfterSettingBottom(line + localY).SetX(NearestX(thing))).SetZ(localZ);
    }
}
