namespace Wuvi.Engine.Shapes;

/// <summary>Gives a node a shape that queries find while the collider is enabled and its node active.</summary>
public sealed class Collider : Component
{
    /// <summary>Shapes this close count as touching, so that rounding cannot lift a thing off what it stands on.</summary>
    public const float Slack = 0.001f;

    static readonly Shape Unit = Shape.Box(Vector2.Zero, Vector2.One);

    /// <summary>The shape, in the node's own space.</summary>
    public Shape shape = Unit;

    /// <summary>Queries ask for one layer; what the numbers mean is the game's business.</summary>
    public int layer;

    /// <summary>Point queries find the collider as if it were at least this wide and high.</summary>
    [Span] public float reach;

    Vector2[] outline = [];
    Bounds bounds;
    Shape? placedShape;
    int placedVersion;

    /// <summary>Unique on its stage.</summary>
    public int InstanceId => field == 0 ? field = ++Stage.Colliders.LastId : field;

    public Bounds Bounds
    {
        get
        {
            Place();
            return bounds;
        }
    }

    /// <summary>The corners in the world.</summary>
    public ReadOnlySpan<Vector2> Outline
    {
        get
        {
            Place();
            return outline;
        }
    }

    public bool Contains(Vector2 point) => Bounds.Contains(point) && Outlines.Contains(Outline, point);

    public bool Reaches(Vector2 point) => Contains(point)
        || (Math.Min(bounds.Size.X, bounds.Size.Y) < reach
            && Bounds.Around(bounds.Centre, Vector2.Max(bounds.Size, new(reach))).Contains(point));

    public bool Touches(Collider other) => Bounds.Touches(other.Bounds, Slack) && Outlines.Touch(Outline, other.Outline, Slack);

    void Place()
    {
        if (placedShape == shape && placedVersion == Node.PlaceVersion) return;
        if (outline.Length != shape.Outline.Length) outline = new Vector2[shape.Outline.Length];
        var world = Node.World;
        for (int i = 0; i < outline.Length; i++) outline[i] = Vector2.Transform(shape.Outline[i], world);
        (bounds, placedShape, placedVersion) = (Bounds.Of(outline), shape, Node.PlaceVersion);
    }
}

/// <summary>
/// Marks components that need a <see cref="Collider"/> on their node: a template without a "box" gets one around its ink.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsColliderAttribute : Attribute;
