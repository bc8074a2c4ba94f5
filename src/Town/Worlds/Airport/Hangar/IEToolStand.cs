/*
 * A received tool becomes the stand's child, and that child alone marks the slot as taken, with no
 * field to keep in step. Receive glides the tool to its seat, while PutBack, also used for
 * restoring a save, sets it there at once.
 */
namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>Holds one <see cref="IOTool"/>.</summary>
public sealed class IEToolStand : IEntity
{
    /// <summary>Where the tool's hold point goes; left out, the stand's pivot.</summary>
    [Place] public Vector3 place;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.TOOLSTAND;

    /// <summary>Whether it is free.</summary>
    public bool IsSlotAvailable() => Node.GetBelow<IOTool>(includeInactive: true) == null;

    public override bool Suits(IObject thing) => thing is IOTool;

    public override bool Accepts(IObject thing) => IsSlotAvailable();

    protected override void Receive(IObject thing)
    {
        // Parent first, as the seat is reckoned in the stand's local space.
        thing.SetParent(this);
        thing.LocalRotationLerped = 0;
        thing.MoveTo(SeatOf(thing), new LerpFunction(Easing.Linear, 5 * Stage.TickSeconds), isLocal: true);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        (thing.LocalPosition, thing.LocalRotation) = (SeatOf(thing), 0);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => IsSlotAvailable() ? node ?? new JsonObject() : node.WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    /// <summary>
    /// Place (1, 2, 0) and hold point (0.2, 0.5) give (0.8, 1.5, 0); without a HoldPoint the tool's
    /// pivot lands on the place.
    /// </summary>
    Vector3 SeatOf(IObject tool) => place - new Vector3(tool.Get<HoldPoint>()?.holdPoint ?? default, 0);
}
