/*
 * Holds any number of instruments as children of its node. Dropped ones come through Receive and
 * glide to their seat, while PutBack puts them there at once; both go through Hold, which asks
 * SeatOf for the place. Subclasses change the seating by overriding SeatOf alone.
 */
namespace Wuvi.Worlds.Monsters.Den;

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

    /// <summary>
    /// Sets only the parent and bypasses Hold, so SeatOf isn't asked for a new seat on loading.
    /// </summary>
    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing => thing.SetParent(this));

    protected IEnumerable<IObject> Others(IObject thing) => Node.HeldObjects().Where(held => held != thing);

    protected virtual Vector3 SeatOf(IObject thing)
    {
        var seat = thing.PositionAfterSettingBottom(Position.Y).SetX(thing.Beside(this));
        // Hold has already made the thing a child, so Others leaves it out: with two others held,
        // its depth is baseLine.Z - 0.002.
        return Node.ToLocal(seat).SetZ(baseLine.Z - Others(thing).Count() * 0.001f);
    }

    void Hold(IObject thing, bool atOnce)
    {
        thing.SetParent(this);
        thing.GlideOnto(SeatOf(thing), atOnce);
    }
}
