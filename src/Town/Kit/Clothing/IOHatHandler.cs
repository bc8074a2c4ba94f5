/*
 * Keeps one hat at a time by a link: Receive sets it, Accepts refuses a second hat while it holds,
 * and OnChildRemoved clears it. The hat is saved as the stand's child.
 */
using Wuvi.Characters.Wearables.Heads;

namespace Wuvi.Kit.Clothing;

/// <summary>A stand for one hat.</summary>
public class IOHatHandler : IObject
{
    /// <summary>Where the hat's own point rests; a third number is its depth.</summary>
    [Place] public Vector3 hangPoint = new(0, 0, -Units.LayerDepth / 2);

    Link<HeadWear> child;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (isStatic, id) = (true, ID.HAT_HANDLER);

    public override bool Suits(IObject thing) => thing is HeadWear;

    public override bool Accepts(IObject thing) => child.Value == null;

    protected override void Receive(IObject thing)
    {
        // The cast throws for anything but HeadWear, so Suits must rule out other things first.
        child = (HeadWear)thing;
        thing.SetParent(this);
        thing.MoveTo(hangPoint, new LerpFunction(Easing.Linear, 0.1f), isLocal: true);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        // Another child that leaves does not free the stand.
        if (leaver == child.Value) child = null;
        base.OnChildRemoved(leaver);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child.Value);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);
}
