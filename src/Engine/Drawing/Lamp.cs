namespace Wuvi.Engine.Drawing;

/// <summary>
/// Lights what is near while it is dark, less and less up to its range, and as strongly as it is drawn itself: a hidden lamp is out.
/// </summary>
public class Lamp : Component
{
    static readonly Tint Warm = new(1, 0.95f, 0.84f);

    /// <summary>How far its light reaches.</summary>
    [Span] public float RangeOfLight = 4;

    /// <summary>The colour of its light; the less opaque, the weaker it is.</summary>
    public Tint colour = Warm;

    /// <summary>From 0, out, to 1.</summary>
    internal float Strength
    {
        get
        {
            float strength = colour.A;
            for (var node = Node; node != null; node = node.Parent) strength *= node.Visible ? node.Pose.Alpha * node.Flourish.Alpha : 0;
            return strength;
        }
    }

    /// <summary>The middle of what shines.</summary>
    internal Vector2 Centre => Vector2.Transform(Get<SpriteRenderer>()?.sprite?.Bounds.Centre ?? default, Node.DrawnInWorld);

    protected override void Awake() => Node.Shines = true;
}
