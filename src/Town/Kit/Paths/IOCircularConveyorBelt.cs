namespace Wuvi.Kit.Paths;

/// <summary>A ring on which things go round and round until the child takes them off. They still do at the next visit.</summary>
public sealed class IOCircularConveyorBelt : IOTapTarget
{
    const float ThereSquared = 1e-10f, DepthOnArrival = -5;

    /// <summary>The ring. Its nodes' depths say where things pass behind what stands in its middle, and where before it.</summary>
    [Own] public PathPlacer pathPlacer = null!;

    /// <summary>
    /// The part of the way to its next point that a thing covers in a tick. With 1 it goes one point in two ticks, so that the spacing is
    /// its speed; with less it slows down towards each.
    /// </summary>
    public float beltSpeed = 1;

    /// <summary>Everything on the belt hangs here.</summary>
    [Own] Node contents = null!;

    [Own] readonly List<Rider> riders = [];
    Vector3[] points = [];
    int current;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.CONVEYOR_BELT;
        pathPlacer.UpdatePoints();
        points = Array.ConvertAll(pathPlacer.GetPathPoints, contents.ToLocal);
        if (points.Length == 0) Complain("its belt line has no points", nameof(pathPlacer));
    }

    /// <summary>One step of the belt. What has just been dropped comes down onto it first.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        for (int i = riders.Count - 1; i >= 0; i--)
        {
            if (riders[i].Thing.Value is not { } thing) riders.RemoveAt(i);
            else if (!thing.IsMoving) riders[i] = Step(thing, riders[i]);
        }
    }

    public override bool Accepts(IObject thing) => points.Length > 0;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        var places = riders.ConvertAll(rider => (rider.Thing.Value, rider.Next));
        riders[^1] = riders[^1] with { Next = Ring.PlaceOfNewest(places, points.Length, place => points[place].AsVector2()) };
        var goal = GoalOf(riders[^1]);
        thing.MoveTo(goal, thing.Position.Y > goal.Y ? LerpFunction.GetGroundHitFunction() : null);
    }

    public override void PutBack(IObject thing)
    {
        int nearest = GetCurrentPositionIndex(thing);
        thing.SetParent(this, contents);
        thing.LocalPosition = thing.LocalPosition.SetZ(DepthOnArrival);
        thing.LocalRotationLerped = 0;
        riders.Add(new(thing, nearest, thing.FinalBox.Bottom));
    }

    /// <summary>The nearest point of the belt line, as it is seen; of two as near, the earlier one.</summary>
    public int GetCurrentPositionIndex(IObject thing)
    {
        float best = 10000;
        var place = contents.ToLocal(thing.Position).AsVector2();
        foreach (var (index, point) in points.Index())
            if (Vector2.DistanceSquared(point.AsVector2(), place) is var distance && distance < best) (current, best) = (index, distance);
        return current;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        riders.RemoveAll(rider => rider.Thing.Value == child);
    }

    /// <summary>People are not written here: they remember what holds them.</summary>
    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this, contents);

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, contents, PutBack);
    }

    protected override void Awake()
    {
        base.Awake();
        contents = new(nameof(contents), Node) { LocalPosition = new(0, 0, -0.01f) };
    }

    Rider Step(IObject thing, Rider rider)
    {
        var (before, goal) = (thing.Position, GoalOf(rider));
        if (Vector3.DistanceSquared(before, goal) >= ThereSquared)
        {
            thing.Position = beltSpeed >= 1 ? goal : Vector3.Lerp(before, goal, Math.Max(0, beltSpeed));
            // Far from the room's beginning numbers are coarser, and the last bit of the way may be too small for them.
            if (thing.Position != before) return rider;
        }
        return rider with { Next = (rider.Next + 1) % points.Length };
    }

    Vector3 GoalOf(Rider rider) => contents.ToWorld(points[rider.Next] - new Vector3(0, rider.Foot, 0));

    /// <param name="Next">The point that it is heading for.</param>
    /// <param name="Foot">How far above its own place it stands on the belt line; mostly less than nothing.</param>
    readonly record struct Rider(Link<IObject> Thing, int Next, float Foot);
}
