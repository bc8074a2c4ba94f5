using Wuvi.Characters.Wearables;

namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A hook for one towel or garment.</summary>
public sealed class IEClothsHolder : IEntity
{
    /// <summary>Where its upper edge hangs, or where it lies folded; a third number is its depth.</summary>
    [Place] public Vector3 holdPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>Whether what it holds hangs down to its full length.</summary>
    public bool hangs = true;

    Link<IObject> held;

    public IObject? Held => held.Value;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.IECLOTHS_HOLDER;

    public override bool Suits(IObject thing) => thing.id is ID.TOWEL or ID.BODY_WEAR;

    /// <summary>A drum looks as if it took anything.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing) || (!hangs && this.IsOfferedFromAbove(thing));

    public override bool Accepts(IObject thing) => held.Value == null;

    protected override void Receive(IObject thing) => Hold(thing, atOnce: false);

    public override void PutBack(IObject thing) => Hold(thing, atOnce: true);

    public override void OnChildRemoved(IEntity child)
    {
        if (child == held.Value) held = null;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        return node.WithChild(held);
    }

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    void Hold(IObject thing, bool atOnce)
    {
        thing.SetParent(this);
        held = thing;
        thing.GlideOnto(holdPoint - Vector3.UnitY * (hangs ? UpperEdgeOf(thing) : 0), atOnce);
    }

    static float UpperEdgeOf(IObject thing)
    {
        if (thing is BodyWear garment) return garment.Unfold();
        (thing as Kit.Stacks.IOTowel)?.OpenTowel();
        return thing.Top - thing.Position.Y;
    }
}
