namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A trolley for luggage, and for whoever wants a ride.</summary>
public sealed class IOTrolley : RollsOnRail
{
    /// <summary>How high above its lower edge things stand on it.</summary>
    [Span] public float localBottom = 1;

    /// <summary>The depth of the smallest thing on it. All else is a hair behind that.</summary>
    public float localZ = -0.1f;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override float CatchHeight => 1;

    public override void Init()
    {
        base.Init();
        id = ID.TROLLEY;
    }

    public override bool Accepts(IObject thing) => true;

    /// <summary>Whatever is let go on the floor before it stays there.</summary>
    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing)
    {
        Load(thing);
        // Beside the others, or the next suitcase would hide the last.
        Slide(thing, thing.Beside(this));
    }

    void Slide(IObject thing, float x)
    {
        var slide = LerpFunction.GetSlideFunction();
        slide.OnFinish += _ =>
        {
            // For two there is room if the first one moves up.
            if (Node.HeldObjects() is [var first, _] && first != thing && this.LossOf(first) >= Sight.Lost)
                Slide(first, first.Beside(this, first.Position.X));
            else this.LetDownTheLost();
        };
        thing.MoveTo(SeatOf(thing, x), slide, isLocal: true);
    }

    public override void PutBack(IObject thing)
    {
        Load(thing);
        thing.LocalPosition = SeatOf(thing, thing.XWithin(Left, Right, overhang: 0.2f));
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is IObject thing) thing.LocalScaleLerped = thing.OwnSize;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        this.RestoreChildren(node, PutBack);
    }

    void Load(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotationLerped = 0;
        Node.SpreadSmallestFirst(localZ);
    }

    Vector3 SeatOf(IObject thing, float x) =>
        Node.ToLocal(thing.PositionAfterSettingBottom(Bottom + localBottom).SetX(x)).SetZ(thing.LocalPosition.Z);
}
