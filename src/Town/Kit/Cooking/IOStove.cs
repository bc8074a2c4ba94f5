namespace Wuvi.Kit.Cooking;

/// <summary>A burner: it keeps one pan or pot, and what is in that browns while the fire burns.</summary>
public sealed class IOStove : IOTapTarget, IHeated
{
    /// <summary>Where the utensil's own point goes; a third number is its depth.</summary>
    [Place] public Vector3 restPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>Left out, the fire always burns.</summary>
    [Own] public IOFireKnob? knob;

    /// <summary>What stands on it.</summary>
    public IObject? obj => Node.HeldObjects().FirstOrDefault();

    public bool Burns => knob is not { Burns: false };

    public bool NeedsFire => obj is IOUtensils { HasFood: true };

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.STOVE;
        knob?.Heat(this);
    }

    public override bool Accepts(IObject thing) => obj == null;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotationLerped = 0;
        thing.MoveTo(restPoint, isLocal: true);
        if (NeedsFire && !thing.IsComingBack) knob?.Light();
    }

    public void FollowFire() => (obj as IOUtensils)?.FollowFire();

    public override void OnChildAttached(IEntity child) => FollowFire();

    public override void OnChildRemoved(IEntity child)
    {
        (child as IOUtensils)?.Stop();
        knob?.GoOutIfUnused();
        base.OnChildRemoved(child);
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        (thing.LocalPosition, thing.LocalRotation) = (restPoint, 0);
    }
}
