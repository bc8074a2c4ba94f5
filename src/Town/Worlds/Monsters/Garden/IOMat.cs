namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>A mat on the ground for a picnic. Food lies on it where it was put, the latest in front, and is saved with it.</summary>
public sealed class IOMat : IEGroundSurface
{
    public override void Init() => id = ID.MAT_GARDEN;

    protected override bool IsNewestFirst => true;

    public override bool Accepts(IObject thing) => true;

    public override Line? LineFor(IObject thing) => LineAt(thing, HeightFor(thing));

    /// <summary>What comes from above lies down in its middle.</summary>
    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        Land(thing, PlaceFor(thing));
        Spread();
    }

    /// <summary>One that was still coming down when it was saved lies there now.</summary>
    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        if (!thing.ReachesBelow(Top + localY)) thing.LocalPosition = PlaceFor(thing);
        Spread();
    }

    Vector3 PlaceFor(IObject thing) =>
        Node.ToLocal(thing.PositionAfterSettingBottom(HeightFor(thing)).SetX(NearestX(thing))).SetZ(localZ);

    float HeightFor(IObject thing) => (thing.ReachesBelow(Top) ? thing.Bottom : MainCollider.Bounds.Centre.Y) + localY;
}
