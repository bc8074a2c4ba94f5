namespace Wuvi.Worlds.Monsters;

/// <summary>
/// A present. A tap opens and shuts it, and so does the key by being held over it. Everything that is dropped on it lands at its foot,
/// but for instruments, which fit into it. Whoever comes in finds it wrapped.
/// </summary>
public sealed class IOGiftBox : IOAnimatedDoor, IStartsAnew
{
    public override void Init()
    {
        base.Init();
        id = ID.GIFT_BOX;
    }

    public override bool SeemsToTake(IObject thing) => thing is not IOKey && this.IsOfferedFromAbove(thing);

    /// <summary>An instrument may pass to a place for it. Without one it would vanish behind the present.</summary>
    public override bool Obstructs(IObject thing) =>
        !thing.ReachesBelow(Bottom) && !(thing is IOMusicInstrument && thing.GetCastedInteractors().Any(met => met is IOGifts));

    public override void FromJSON(JsonNode? node) { }

    /// <summary>The key says nothing: only a tap is heard.</summary>
    public void OpenByKey() => ChangeTo(1);
}

/// <summary>The key for presents.</summary>
public sealed class IOKey : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.MYSTERY_KEY;
        onReleaseFilter.AddInteractors(ID.MYSTERY_BOX, ID.GIFT_BOX);
    }

    public override bool OnHoverEnter(IEntity interactor) => interactor is IOGiftBox || base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor)
    {
        if (interactor is not IOGiftBox present) return base.OnHover(interactor);
        if (present.currentState == 0) present.OpenByKey();
        return true;
    }
}

/// <summary>An instrument, which plays at every tap and fits into a present.</summary>
public sealed class IOMusicInstrument : IOSimpleTap
{
    public override void Init()
    {
        base.Init();
        id = ID.MUSIC_INSTRUMENT;
        onReleaseFilter.AddInteractors(ID.GIFT);
    }
}

/// <summary>A place for instruments, which stand on its pivot's height.</summary>
public class IOGifts : IOSimple
{
    /// <summary>Where instruments go in kinds that have one place for them; a third number is their depth.</summary>
    [Place] public Vector3 baseLine = new(0, 0, -Units.LayerDepth / 2);

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init() => (id, isStatic) = (ID.GIFT, true);

    public override bool Suits(IObject thing) => thing is IOMusicInstrument;

    public override bool SeemsToTake(IObject thing) => this.IsOfferedFromAbove(thing);

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing) => Hold(thing, atOnce: false);

    public override void PutBack(IObject thing) => Hold(thing, atOnce: true);

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing => thing.SetParent(this));

    protected IEnumerable<IObject> Others(IObject thing) => Node.HeldObjects().Where(held => held != thing);

    protected virtual Vector3 SeatOf(IObject thing)
    {
        var seat = thing.PositionAfterSettingBottom(Position.Y)
            .SetX(thing.FreeX(this, thing.XWithin(Left, Right), Others(thing), places: 5));
        return Node.ToLocal(seat).SetZ(baseLine.Z - Others(thing).Count() * 0.001f);
    }

    void Hold(IObject thing, bool atOnce)
    {
        thing.SetParent(this);
        thing.GlideOnto(SeatOf(thing), atOnce);
    }
}

/// <summary>The inside of a present: instruments go to one point, and each further one a little beside it.</summary>
public sealed class IOGiftsHolder : IOGifts
{
    const float Beside = 0.55f;

    protected override Vector3 SeatOf(IObject thing)
    {
        int place = Others(thing).Count();
        var rest = thing.Get<RestPoint>() is { isHandle: false } point ? point.restPoint : default;
        return baseLine - new Vector3(rest, place * 0.001f) + Vector3.UnitX * (place % 2 == 0 ? place : -place - 1) / 2 * Beside;
    }
}
