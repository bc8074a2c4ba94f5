using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.Airport;

/// <summary>
/// A part of a fixed thing that a finger rolls sideways between two marks, with all that is on it. It is found again where it was left.
/// </summary>
public abstract class RollsOnRail : IObject
{
    /// <summary>The ends of the way of its pivot.</summary>
    [Own] public Node leftLimit = null!, rightLimit = null!;

    [Own] RollingWheels wheels = null!;

    float leftLimitX => leftLimit.Position.X;

    float rightLimitX => rightLimit.Position.X;

    public override void Init()
    {
        isStatic = true;
        wheels = Node.GetOrAddComponent<RollingWheels>();
        onReleaseFilter.AddInteractors(ID.GROUND, ID.CHARACTER, ID.GAP);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!IsSelected) return;
        float finger = (iSystem.iInputSystem?.GetCurrentWorldPosition(draggingPointerId) ?? touchPoint).X;
        float way = (finger + offset.X - Position.X) * speedMultiplier.X * Stage.TickSeconds;
        if (Math.Abs(way) > 0.01f) wheels.Sound();
        RollTo(Position.X + way);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        PlayPickSound();
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        iSystem.iInputSystem?.AutoScroll();
        return this;
    }

    /// <summary>It follows the finger in every tick.</summary>
    public override void AutoScrolled() { }

    /// <summary>Its place comes back; what is on it saves itself.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Position() is { } place) RollTo(place.X);
    }

    void RollTo(float x)
    {
        GroundShadow.TakeAlong(Node);
        Position = Position.SetX(Holding.Between(x, leftLimitX, rightLimitX));
    }
}

/// <summary>A trolley for luggage, and for whoever wants a ride.</summary>
public sealed class IOTrolley : RollsOnRail
{
    /// <summary>How high above its lower edge things stand on it.</summary>
    [Span] public float localBottom = 1;

    /// <summary>The depth of what was loaded last. All else is a hair behind that.</summary>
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
        thing.MoveTo(SeatOf(thing), isLocal: true);
    }

    public override void PutBack(IObject thing)
    {
        Load(thing);
        thing.LocalPosition = SeatOf(thing);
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
        Node.SpreadHeldObjects(localZ);
    }

    Vector3 SeatOf(IObject thing) => Node.ToLocal(thing.PositionAfterSettingBottom(Bottom + localBottom)
        .SetX(thing.XWithin(Left, Right, overhang: 0.2f))).SetZ(thing.LocalPosition.Z);
}

/// <summary>Stairs on wheels before a plane. On their steps people stand.</summary>
public sealed class IOTrolley_Stairs : RollsOnRail
{
    /// <summary>A wall that goes with the stairs.</summary>
    [Own] public IEWall? wall;

    /// <summary>The depth of the wall that goes with the stairs.</summary>
    public float wallZ;

    public override void Init()
    {
        base.Init();
        id = ID.TROLLEY_STAIRS;
        if (wall != null) wall.Node.Position = wall.Node.Position.SetZ(wallZ);
    }
}
