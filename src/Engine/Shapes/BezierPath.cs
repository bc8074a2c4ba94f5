namespace Wuvi.Engine.Shapes;

/// <summary>A curved way that goes along with its node. Places and directions are the world's, distances count from its start.</summary>
public sealed class BezierPath : Component
{
    const int StepsACurve = 32;

    /// <summary>As in an SVG path: the start, then two handles and an end for each curve. Without the last end it is a ring.</summary>
    [Place] public Vector2[] points = [];

    public bool IsClosed => points.Length % 3 == 0;

    public float Length => Vertices[^1].Distance;

    public Vector2 FirstVertex => PointAt(0);

    List<Vertex> Vertices => field ??= Flatten();

    readonly record struct Vertex(Vector2 Place, float Distance);

    /// <summary>Beyond its ends a ring goes round again, and any other way stops.</summary>
    public Vector2 PointAt(float distance)
    {
        var (from, to, part) = StretchAt(distance);
        return Vector2.Transform(Vector2.Lerp(from, to, part), Node.World);
    }

    /// <summary>One unit long; zero on a way that has no length.</summary>
    public Vector2 DirectionAt(float distance)
    {
        var (from, to, _) = StretchAt(distance);
        return from == to ? default : Vector2.Normalize(Vector2.TransformNormal(to - from, Node.World));
    }

    /// <summary>How far along it its nearest point to that place is.</summary>
    public float DistanceNearest(Vector2 place)
    {
        place = Node.ToLocal(new(place, 0)).AsVector2();
        float nearest = 0, leastGap = float.MaxValue;
        for (int i = 1; i < Vertices.Count; i++)
        {
            var (from, to) = (Vertices[i - 1], Vertices[i]);
            var way = to.Place - from.Place;
            float part = Math.Clamp(Vector2.Dot(place - from.Place, way) / way.LengthSquared(), 0, 1);
            float gap = Vector2.DistanceSquared(place, from.Place + way * part);
            if (gap < leastGap) (leastGap, nearest) = (gap, float.Lerp(from.Distance, to.Distance, part));
        }
        return nearest;
    }

    (Vector2 From, Vector2 To, float Part) StretchAt(float distance)
    {
        if (Vertices is [var only]) return (only.Place, only.Place, 0);
        distance = IsClosed ? distance - Length * MathF.Floor(distance / Length) : Math.Clamp(distance, 0, Length);
        int next = 1;
        while (next < Vertices.Count - 1 && Vertices[next].Distance < distance) next++;
        var (from, to) = (Vertices[next - 1], Vertices[next]);
        return (from.Place, to.Place, (distance - from.Distance) / (to.Distance - from.Distance));
    }

    List<Vertex> Flatten()
    {
        if (points.Length == 0 || points.Length % 3 == 2) Log.Error($"{this} needs three points a curve, and one more unless it is a ring");
        List<Vertex> vertices = [new(points.FirstOrDefault(), 0)];
        for (int first = 0; first + 2 < points.Length; first += 3)
            for (int step = 1; step <= StepsACurve; step++)
            {
                var place = Bezier.EvaluateCubic(At(first), At(first + 1), At(first + 2), At(first + 3), (float)step / StepsACurve);
                float way = Vector2.Distance(vertices[^1].Place, place.AsVector2());
                if (way > 1e-4f) vertices.Add(new(place.AsVector2(), vertices[^1].Distance + way));
            }
        return vertices;

        Vector3 At(int index) => new(points[index % points.Length], 0);
    }
}
