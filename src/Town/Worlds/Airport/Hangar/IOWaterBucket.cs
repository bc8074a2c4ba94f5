/*
 * Holds one sponge at a time: Accepts refuses while the link is filled, Receive fills it, and
 * OnChildRemoved clears it so that the next sponge can come in.
 */
namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>A bucket that holds one sponge.</summary>
public sealed class IOWaterBucket : IOSimple
{
    const float Step = 3 * Stage.TickSeconds;

    /// <summary>Where the sponge lies.</summary>
    [Own] public Node slots = null!;

    Link<IObject> sponge;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.BUCKET;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.DELETE, ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.CHARACTER_HAND, ID.BOUNDARIES, ID.BASKET,
            ID.CONVEYOR_BELT, ID.GAP, ID.TRASH, ID.SPOUNGE);
    }

    public override bool Suits(IObject thing) => thing is IOSpounge;

    public override bool Accepts(IObject thing) => !IsChild();

    protected override void Receive(IObject thing)
    {
        // Parented first, because the move's target of zero is local and so means the slot's own
        // origin.
        thing.SetParent(this, slots);
        sponge = thing;
        thing.MoveTo(Vector3.Zero, new LerpFunction(Easing.Linear, Step), isLocal: true);
    }

    /// <summary>Whether a sponge is in it.</summary>
    public bool IsChild() => sponge.Value != null;

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        // Only the linked sponge's leaving frees the place; if another child's did, a second
        // sponge would be accepted beside the first.
        if (child == sponge.Value) sponge = null;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(sponge);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);
}
