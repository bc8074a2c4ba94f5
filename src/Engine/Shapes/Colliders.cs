namespace Wuvi.Engine.Shapes;

public readonly record struct RayHit(Collider Collider, Vector2 Point);

/// <summary>Queries over a stage's live colliders. They see every place as it is now.</summary>
public sealed class Colliders
{
    /// <summary>Empty between queries.</summary>
    readonly List<(int Step, Collider Collider)> byDepth = [];

    static readonly Comparison<Collider> NearestFirst = static (a, b) => CompareNearness(a.Node, b.Node);

    static readonly Comparison<Collider> FrontFirst = static (a, b) => Node.CompareAsDrawn(a.Node, b.Node);

    public Roster<Collider> Live { get; } = new();

    internal int LastId { get; set; }

    /// <summary>What lies under a point, nearest first; after those, what only reaches for it, the closest first.</summary>
    /// <param name="isLarger">Whether what has that collider lies there all the same; left out, nothing does.</param>
    public List<Collider> At(Vector2 point, int layer, Func<Collider, bool>? isLarger = null)
    {
        List<Collider> under = [], beside = [];
        foreach (var collider in Live)
            if (collider.layer != layer) continue;
            else if (collider.Contains(point) || isLarger?.Invoke(collider) == true) under.Add(collider);
            else if (collider.Reaches(point)) beside.Add(collider);
        under.Sort(FrontFirst);
        beside.Sort(FrontFirst);
        return [.. under, .. beside.OrderBy(collider => Vector2.DistanceSquared(collider.Bounds.Centre, point))];
    }

    /// <summary>Fills <paramref name="hits"/> with all that touch <paramref name="shape"/>, nearest first.</summary>
    public void Touching(Collider shape, List<Collider> hits)
    {
        hits.Clear();
        foreach (var collider in Live)
            if (collider != shape && shape.Touches(collider)) byDepth.Add((DepthStep.Of(collider.Node.Position.Z), collider));
        // In a crowd there are hundreds, and to find a depth takes longer than to compare two.
        byDepth.Sort(static (a, b) => a.Step != b.Step ? a.Step.CompareTo(b.Step) : NearestFirst(a.Collider, b.Collider));
        foreach (var (_, collider) in byDepth) hits.Add(collider);
        byDepth.Clear();
    }

    /// <summary>What a ray straight down meets, the highest first.</summary>
    public List<RayHit> Below(Vector2 from, int layer)
    {
        var hits = new List<RayHit>();
        foreach (var collider in Live)
            if (collider.layer == layer && Outlines.HitFromAbove(collider.Outline, from) is { } y) hits.Add(new(collider, new(from.X, y)));
        hits.Sort(static (a, b) => a.Point.Y != b.Point.Y ? b.Point.Y.CompareTo(a.Point.Y) : NearestFirst(a.Collider, b.Collider));
        return hits;
    }

    /// <summary>By depth, then by what is drawn in front.</summary>
    internal static int CompareNearness(Node a, Node b) =>
        DepthStep.Of(a.Position.Z).CompareTo(DepthStep.Of(b.Position.Z)) is not 0 and var order ? order : Node.CompareInTree(b, a);
}
