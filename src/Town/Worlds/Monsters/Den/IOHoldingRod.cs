namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A rail on which any number of towels hang, all of them at the same height.</summary>
public sealed class IOHoldingRod : IOSimple
{
    const float LengthOfTowels = 1.8f;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (id, isStatic) = (ID.HOLDING_ROD, true);

    public override bool Suits(IObject thing) => thing.id == ID.TOWEL;

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing) => Hang(thing, atOnce: false);

    public override void PutBack(IObject thing) => Hang(thing, atOnce: true);

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    /// <summary>Each at its old place: others may have hung beside it when it came there.</summary>
    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing =>
    {
        var place = thing.Position;
        PutBack(thing);
        thing.Position = place;
    });

    void Hang(IObject towel, bool atOnce)
    {
        towel.SetParent(this);
        float x = towel.Beside(this);
        var place = towel.PositionAfterSettingBottom(Position.Y - LengthOfTowels).SetX(x);
        towel.GlideOnto(Node.ToLocal(place).SetZ(-Units.LayerDepth / 2), atOnce);
        Node.SpreadHeldObjects(-Units.LayerDepth / 2);
    }
}
