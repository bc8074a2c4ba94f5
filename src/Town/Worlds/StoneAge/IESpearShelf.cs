namespace Wuvi.Worlds.StoneAge;

/// <summary>A rack of bones at the wall, on which long things hang where they are let go.</summary>
public sealed class IESpearShelf : IEGroundSurface
{
    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.SPEARSHELF;

    protected override bool IsNewestFirst => true;

    public override bool Accepts(IObject thing) => true;

    public override Line? LineFor(IObject thing) =>
        base.LineFor(thing)! with { Foot = float.NegativeInfinity, Places = x => new(x, Node.ToWorld(new(0, localY, 0)).Y) };

    /// <summary>Long things reach far below it.</summary>
    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing)
    {
        bool isFromBelow = thing.ReachesBelow(Top);
        thing.SetParent(this);
        thing.MoveTo(HookFor(thing), isFromBelow ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction(), isLocal: true);
        Spread();
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = HookFor(thing);
        Spread();
    }

    /// <summary>Its pivot, and not its foot, comes to that height.</summary>
    Vector3 HookFor(IObject thing) => Node.ToLocal(thing.Position.SetX(NearestX(thing))).SetY(localY).SetZ(localZ);
}
