namespace Wuvi.Worlds.StoneAge;

/// <summary>A rack of bones at the wall, on which long things hang where they are let go.</summary>
public sealed class IESpearShelf : IEGroundSurface
{
    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.SPEARSHELF;

    public override bool Accepts(IObject thing) => true;

    /// <summary>Long things reach far below it.</summary>
    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing)
    {
        bool isFromBelow = thing.ReachesBelow(Top);
        thing.SetParent(this);
        thing.MoveTo(HookFor(thing), isFromBelow ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction(), isLocal: true);
        Node.SpreadHeldObjects(localZ);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = HookFor(thing);
        Node.SpreadHeldObjects(localZ);
    }

    /// <summary>Its pivot, and not its foot, comes to that height.</summary>
    Vector3 HookFor(IObject thing) => Node.ToLocal(thing.Position.SetX(NearestX(thing))).SetY(localY).SetZ(localZ);
}
