namespace Wuvi.Core.Grounds;

/// <summary>A shelf or a table's top: what it takes stands on the upper edge of its box, and is saved with it.</summary>
public class IEGroundSurface : IEntity
{
    const float HeightOfHead = 1;

    /// <summary>What is lower than that is flat.</summary>
    const float Flat = 0.45f;

    /// <summary>A pot on its burner is a little nearer than that.</summary>
    const float BeforeOthers = 0.1f;

    /// <summary>How far above the box's upper edge things stand.</summary>
    [Span] public float localY;

    /// <summary>The depth at which they stand.</summary>
    public float localZ = -Units.LayerDepth / 2;

    /// <summary>Nobody stands on it, though a pet may.</summary>
    public bool thingsOnly;

    /// <summary>Over a fire: no pet stands on it either.</summary>
    public bool isHot;

    /// <summary>Whatever is higher does not fit in, as under a mat. Left out, anything does.</summary>
    [Span] public float headroom = float.PositiveInfinity;

    /// <summary>Raised for any object that has arrived.</summary>
    public event Action<IObject>? OnCharacterAttached;

    public event Action<IObject>? OnCharacterRemoved;

    public override bool IsHolder => true;

    /// <summary>The newest stands before all others, and not the smallest.</summary>
    protected virtual bool IsNewestFirst => false;

    /// <summary>The other holders of the same furniture that stand on it, such as a stove's burners.</summary>
    [field: Own] List<IEntity> Burners => field ??= (Node.GetAbove<IOWrapper>()?.Node.GetAllBelow<IEntity>() ?? [])
        .FindAll(other => other is { IsHolder: true } and not (IEGroundSurface { Aim: not Aim.At } or IObject { IsLoose: true })
            && other != this && Boards.IsOn(other, this) && other.Left < Right && other.Right > Left);

    /// <summary>From its own depth to before those.</summary>
    float WayBeforeOthers => Burners.Select(other => Node.Position.Z - other.Node.Position.Z + BeforeOthers).Append(0).Max();

    public override void Init() => id = ID.GROUNDSURFACE;

    /// <summary>
    /// Past a low table a thing would fall behind that. Onto a board on the wall it falls by itself, unless it hangs across the edge.
    /// </summary>
    public override float CatchesUpTo(IObject thing) => Aim == Aim.Into ? base.CatchesUpTo(thing)
        : Top < OwnFloor.Top || thing.ReachesBelow(Bottom) ? Top + Boards.CatchHeight : float.NegativeInfinity;

    public override bool Suits(IObject thing) => thing.FinalBox.Size.Y <= headroom
        && !(thingsOnly && thing.IsCharacter) && !(isHot && thing is IInhabitant);

    public override bool Accepts(IObject thing) => !thing.IsCharacter || HasHeadroomFor(thing);

    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing)
    {
        Adopt(thing);
        Land(thing, SeatOf(thing));
        Spread();
    }

    /// <summary>Whether a thing that falls before a wall above it comes to lie on it. To ask changes nothing.</summary>
    public virtual bool CatchesFromTop(IObject thing) => Suits(thing) && Accepts(thing);

    /// <summary>A wall lets the object fall, and this is what lies straight below it.</summary>
    public virtual bool OnHandleInteracteeFromTop(IObject interactee, Vector2 raycastPoint) =>
        CatchesFromTop(interactee) && OnHandleInteractee(interactee, new Spot(raycastPoint.Y, Node.Position.Z, interactee.Position.X));

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IObject thing) return;
        OnCharacterRemoved?.Invoke(thing);
        thing.LocalScaleLerped = thing.OwnSize;
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        this.RestoreChildren(node, PutBack);
    }

    /// <summary>Seats a restored object anew, for the furniture may have been redrawn or moved since.</summary>
    public override void PutBack(IObject thing)
    {
        Adopt(thing);
        thing.LocalPosition = SeatOf(thing);
        Spread();
        TellOfReturn(thing);
    }

    /// <summary>It is the surface's from now on, before its place is sought.</summary>
    protected virtual void Adopt(IObject thing) => thing.SetParent(this);

    /// <summary>Whoever stands under the shower when the room comes back is still being showered.</summary>
    protected void TellOfReturn(IObject thing)
    {
        if (thing is IInhabitant) OnCharacterAttached?.Invoke(thing);
    }

    /// <summary>Where it stands if it comes straight down.</summary>
    public float NearestX(IObject thing) => NearestX(thing, thing.Position.X);

    public override Line? LineFor(IObject thing) => LineAt(thing, Top + localY);

    protected Line LineAt(IObject thing, float foot)
    {
        float depth = Node.Position.Z + DepthFor(thing);
        if (IsNewestFirst) return Line.ByAge(thing, foot, depth, Node);
        var line = Line.BySize(thing, foot, depth, Node);
        // What is flat lies before all others. A pot on its burner would vanish behind another one.
        var pots = Burners.SelectMany(burner => burner.Node.HeldObjects()).ToList();
        return line with
        {
            Others = [.. line.Others, .. pots],
            IsBehind = other => pots.Contains(other) ? Line.IsFarther(other, depth)
                : DepthFor(other) == DepthFor(thing) ? line.IsBehind(other) : DepthFor(other) > DepthFor(thing),
        };
    }

    /// <summary>
    /// How deep a thing stands on it. What is flat lies before all that stands on the same furniture, such as a pot on its burner: there it
    /// hides nothing, and behind it nobody would see it.
    /// </summary>
    public float DepthFor(IObject thing) => thing.SeenHeight() < Flat ? localZ - WayBeforeOthers : localZ;

    /// <summary>Small things stand before large ones, which they cannot hide.</summary>
    protected void Spread()
    {
        if (IsNewestFirst) Node.SpreadHeldObjects(localZ);
        else Node.SpreadSmallestFirst(localZ);
        foreach (var thing in Node.HeldObjects()) thing.LocalPosition += (DepthFor(thing) - localZ) * Vector3.UnitZ;
    }

    protected Vector3 SeatOf(IObject thing) =>
        Node.ToLocal(thing.PositionAfterSettingBottom(Top + localY).SetX(NearestX(thing))).SetZ(localZ);

    /// <summary>From above it bounces; let go inside the box it slides. Listeners hear of it when it has arrived.</summary>
    protected void Land(IObject thing, Vector3 seat)
    {
        var landing = thing.Bottom < Top + localY + Collider.Slack ? LerpFunction.GetSlideFunction() : LerpFunction.GetGroundHitFunction();
        landing.OnFinish += arrived => OnCharacterAttached?.Invoke(arrived);
        thing.MoveTo(seat, landing, isLocal: true);
    }

    /// <summary>
    /// Nobody stands inside a piece of furniture with the head through its next shelf or its lid. Over a cupboard looks no more than a
    /// head, by which she is had again, and out of what only a code or a card opens not even that. In an open chest anybody can hide.
    /// </summary>
    public bool HasHeadroomFor(IObject someone)
    {
        if (thingsOnly || isHot || Node.GetAbove<IODoor>()?.Height < someone.Height) return false;
        if (Node.GetAbove<Compartment>()?.Door.Value is { CanBeLookedOver: false } door
            && Node.GetAbove<IOWrapper>()?.Top - Top < someone.Height - (door is IPuzzleLock ? 0 : HeightOfHead)) return false;
        // Where it will stand, which may be farther in than where it was let go.
        float inwards = NearestX(someone) - someone.Position.X;
        return !Node.Parent!.Children.Select(node => node.Get<IEGroundSurface>()).OfType<IEGroundSurface>()
            .Any(shelf => shelf.Top > Top && shelf.Top < Top + someone.Height
                && shelf.Left < someone.Right + inwards && shelf.Right > someone.Left + inwards);
    }
}
