namespace Wuvi.Core.Landings;

/// <summary>
/// How a child finds a thing: the points at which it is both seen and taken hold of, and what it covers, with all that it holds or bears.
/// They are measured from its own place, and are those that it has at rest, for it may still lean over in somebody's hand.
/// </summary>
public sealed class Appearance
{
    /// <summary>So many points up and across are asked.</summary>
    const int Grid = 6;

    readonly List<Vector2> points;
    readonly List<Collider> touched;
    readonly List<Imprint> drawn;
    readonly Matrix3x2 toHere;
    readonly Bounds whole;

    /// <param name="size">How many times its own size it will have.</param>
    public Appearance(IObject thing, Vector2? size = null)
    {
        var (here, atRest) = (thing.Node.World, thing.FinalForm * Matrix3x2.CreateScale(size ?? Vector2.One));
        Matrix3x2.Invert(here, out var inside);
        toHere = Matrix3x2.Invert(atRest, out var back) ? back * here : here;
        drawn = [.. SpriteRenderer.ShownBelow(thing.Node).Where(layer => layer.tint.A > Scenery.Faintest).Select(layer => layer.Imprint)];
        touched = [thing.TouchCollider, .. thing.Node.GetAllBelow<IObject>()
            .Where(part => part != thing && part is { IsLoose: true, TouchCollider.IsLive: true }).Select(part => part.TouchCollider)];
        whole = touched.Select(part => part.Bounds).Concat(drawn.Select(layer => layer.Area)).Aggregate((all, part) => all.Joined(part))
            .Transformed(inside * atRest);

        // A friend is found by her face, also under a diver's helmet; and a plate with the soup on it.
        var own = thing is IInhabitant friend ? PointsOfHead(friend.Face.Transformed(inside))
            : PointsIn(thing.TouchCollider.shape.Bounds).FindAll(point => thing.TouchCollider.Contains(Vector2.Transform(point, here)));
        var seen = own.FindAll(point => IsDrawnAt(Vector2.Transform(point, here)));
        points = (seen.Count > 0 ? seen : own).ConvertAll(point => Vector2.Transform(point, atRest));

        static List<Vector2> PointsIn(Bounds area, int grid = Grid) =>
            [.. Enumerable.Range(0, grid * grid).Select(i => area.Min + area.Size * new Vector2(i % grid + 0.5f, i / grid + 0.5f) / grid)];

        // Hair alone is no face: around the nose each part counts more.
        static List<Vector2> PointsOfHead(Bounds head) =>
            [.. PointsIn(head), .. PointsIn(Bounds.Around(head.Centre, head.Size / 2), Grid / 2)];
    }

    /// <summary>Where it would be found if it stood there.</summary>
    public List<Vector2> PointsAt(Vector2 place) => points.ConvertAll(point => point + place);

    /// <summary>The box around all that it covers.</summary>
    public Bounds WholeAt(Vector2 place) => new(whole.Min + place, whole.Max + place);

    /// <summary>Whether it would be before that point if it stood there.</summary>
    public bool Covers(Vector2 point, Vector2 place)
    {
        if (!whole.Contains(point - place)) return false;
        point = Vector2.Transform(point - place, toHere);
        return touched.Exists(part => part.Contains(point)) || IsDrawnAt(point);
    }

    bool IsDrawnAt(Vector2 point) => drawn.Exists(layer => layer.HasInkAt(point));
}
