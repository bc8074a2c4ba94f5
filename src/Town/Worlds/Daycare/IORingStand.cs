namespace Wuvi.Worlds.Daycare;

/// <summary>A pole for rings. Only the topmost can be taken, and under its cap it takes no more.</summary>
public sealed class IORingStand : IOSimple
{
    const float DepthPerRing = 0.001f;

    static readonly Vector2 TopOfPole = Vector2.UnitY;

    /// <summary>Where the pivot of the lowest ring comes to; a third number is its depth.</summary>
    [Place] public Vector3 restPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>How high a ring is.</summary>
    [Span] public float adjacentHeight = 0.35f;

    readonly Links<IObject> child = new();

    /// <summary>The cap is on, or anything else that is no ring.</summary>
    public bool isLidClosed => child.LastOrDefault() is not null and not IOToyRing { IsTopPart: false };

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    /// <summary>A ring is caught as far above the pole as a finger on the top of that lifts it.</summary>
    public override float CatchHeight => LiftHeight;

    public override void Init()
    {
        base.Init();
        id = ID.TOYRINGSTAND;
    }

    public override bool Accepts(IObject thing) => !isLidClosed;

    protected override void Receive(IObject thing)
    {
        var place = PutOn(thing);
        thing.LocalPosition = new(TopOfPole, place.Z);
        thing.GlideOnto(place, atOnce: false);
    }

    public override void PutBack(IObject thing) => thing.GlideOnto(PutOn(thing), atOnce: true);

    /// <summary>A ring that it has no room for does not fall behind it.</summary>
    public override bool Obstructs(IObject thing) => isLidClosed && thing is IOToyRing && !IsSelected;

    protected override void SendAway(IObject thing) => this.LetFallBefore(thing);

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver is not IObject thing || !child.Remove(thing)) return;
        thing.ToggleAllColliders(true);
        LeaveOnlyTheTopTouchable();
    }

    /// <summary>A cupboard that opens makes all touchable that is in it.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (child.Count > 1 && child[0].TouchCollider.Enabled) LeaveOnlyTheTopTouchable();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = child.Where(ring => ring.Parent == this).ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);

    /// <summary>A cap sits on the pole's top with its rest point, if it has one.</summary>
    Vector3 PlaceFor(IObject thing)
    {
        if (thing is IOToyRing { IsTopPart: false })
            return restPoint + new Vector3(0, adjacentHeight * child.Count(), -DepthPerRing * child.Count());
        return thing.Get<RestPoint>() is { } rest
            ? new(TopOfPole - rest.restPoint, restPoint.Z - 0.05f) : new(TopOfPole, restPoint.Z - 0.05f);
    }

    /// <summary>It is the topmost now. Answers its place.</summary>
    Vector3 PutOn(IObject thing)
    {
        var place = PlaceFor(thing);
        thing.SetParent(this);
        child.Add(thing);
        LeaveOnlyTheTopTouchable();
        return place;
    }

    void LeaveOnlyTheTopTouchable()
    {
        var top = child.LastOrDefault();
        foreach (var ring in child) ring.ToggleAllColliders(ring == top);
    }
}
