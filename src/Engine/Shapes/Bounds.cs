namespace Wuvi.Engine.Shapes;

/// <summary>An upright box; y points up.</summary>
public readonly record struct Bounds(Vector2 Min, Vector2 Max)
{
    public float Left => Min.X;

    public float Right => Max.X;

    public float Bottom => Min.Y;

    public float Top => Max.Y;

    public Vector2 Size => Max - Min;

    public Vector2 Centre => (Min + Max) / 2;

    public static Bounds Around(Vector2 centre, Vector2 size) => new(centre - size / 2, centre + size / 2);

    public static Bounds Of(ReadOnlySpan<Vector2> points)
    {
        Vector2 min = points[0], max = points[0];
        foreach (var point in points) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return new(min, max);
    }

    public Bounds Joined(Bounds other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public Bounds Transformed(in Matrix3x2 matrix) => Of([
        Vector2.Transform(Min, matrix), Vector2.Transform(new(Right, Bottom), matrix),
        Vector2.Transform(Max, matrix), Vector2.Transform(new(Left, Top), matrix)]);

    public bool Contains(Vector2 point) => point.X >= Left && point.X <= Right && point.Y >= Bottom && point.Y <= Top;

    /// <summary>The place inside it that is nearest to that one.</summary>
    public Vector2 Nearest(Vector2 place) => Vector2.Clamp(place, Min, Max);

    /// <summary>The place inside it that is nearest to that one, and as deep.</summary>
    public Vector3 Nearest(Vector3 place) => new(Nearest(new Vector2(place.X, place.Y)), place.Z);

    /// <summary>Strictly: boxes that only share an edge do not overlap.</summary>
    public bool Overlaps(Bounds other) => other.Left < Right && other.Right > Left && other.Top > Bottom && other.Bottom < Top;

    /// <summary>The area that lies in both.</summary>
    public float Shared(Bounds other) => !Overlaps(other) ? 0
        : (Math.Min(Right, other.Right) - Math.Max(Left, other.Left)) * (Math.Min(Top, other.Top) - Math.Max(Bottom, other.Bottom));

    /// <summary>Sharing an edge is enough, and so is a gap of up to <paramref name="slack"/>.</summary>
    public bool Touches(Bounds other, float slack = 0) =>
        other.Left <= Right + slack && other.Right >= Left - slack && other.Top >= Bottom - slack && other.Bottom <= Top + slack;
}
