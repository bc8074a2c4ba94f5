namespace Wuvi.Engine.Shapes;

public enum ShapeKind { Box, Circle, Polygon }

/// <summary>A box, circle or polygon in a node's own space. Shapes never change; a collider is given another.</summary>
public sealed class Shape
{
    const int CircleCorners = 24;

    readonly Vector2[] outline;

    Shape(ShapeKind kind, Vector2[] outline)
    {
        Kind = kind;
        this.outline = outline;
        Bounds = Bounds.Of(outline);
    }

    public ShapeKind Kind { get; }

    public Bounds Bounds { get; }

    public Vector2 Offset => Bounds.Centre;

    public Vector2 Size => Bounds.Size;

    /// <summary>The corners in order; a circle has enough of them for any finger.</summary>
    public ReadOnlySpan<Vector2> Outline => outline;

    public static Shape Box(Vector2 offset, Vector2 size) => Box(Bounds.Around(offset, size));

    public static Shape Box(Bounds box) => new(ShapeKind.Box, [box.Min, new(box.Right, box.Bottom), box.Max, new(box.Left, box.Top)]);

    public static Shape Circle(Vector2 offset, float radius) => new(ShapeKind.Circle, [.. Enumerable.Range(0, CircleCorners)
        .Select(i => float.SinCosPi(2f * i / CircleCorners))
        .Select(angle => offset + radius * new Vector2(angle.CosPi, angle.SinPi))]);

    public static Shape Polygon(IEnumerable<Vector2> corners) => new(ShapeKind.Polygon, [.. corners]);
}
