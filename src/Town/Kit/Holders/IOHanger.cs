using Wuvi.Characters.Wearables;

namespace Wuvi.Kit.Holders;

/// <summary>A hook for one garment.</summary>
public class IOHanger : IObject
{
    /// <summary>Where the garment's upper edge hangs; a third number is its depth.</summary>
    [Place] public Vector3 hangPoint = new(0, 0, -Units.LayerDepth / 2);

    Link<BodyWear> child;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init() => (isStatic, id) = (true, ID.HANGER);

    public override bool Suits(IObject thing) => thing is BodyWear { id: ID.BODY_WEAR };

    public override bool Accepts(IObject thing) => child.Value == null;

    protected override void Receive(IObject thing)
    {
        var garment = (BodyWear)thing;
        garment.SetParent(this);
        garment.MoveTo(hangPoint - Vector3.UnitY * garment.Unfold(), new LerpFunction(Easing.Linear, 0.1f), isLocal: true);
        child = garment;
    }

    /// <summary>A press on the hook picks up what hangs on it.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => child.Value?.OnPointerDown(point, pointerId);

    public override void OnChildRemoved(IEntity leaver)
    {
        if (leaver == child.Value) child = null;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(child.Value);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);
}
