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
        float line = interactee.ReachesBelow(Top) ? interactee.Bottom : MainCollider.Bounds.Centre.Y;
        var place = interactee.PositionAfterSettingBottom(line + localY).SetX(NearestX(interactee));
        Land(interactee, Node.ToLocal(place).SetZ(localZ));
        Node.SpreadHeldObjects(localZ);
        return true;
    }

    protected override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        Node.SpreadHeldObjects(localZ);
    }
}
