using SkiaSharp;

namespace Wuvi.Engine.Drawing;

/// <summary>
/// A line through points, with round ends and bends. It is stamped from two small sprites, and so costs no draw call.
/// Its pieces overlap: keep its colours opaque.
/// </summary>
public class LineRenderer : Renderer
{
    /// <summary>Thin, for an edge that is stretched stays smooth, and one that is squeezed does not.</summary>
    const float DrawnWidth = 8;

    const float Rim = 0.04f;

    static readonly Sprite Bar = White("line", SKRect.Create(0, -DrawnWidth / 2, Units.PerWorldUnit, DrawnWidth), corner: 0);
    static readonly Sprite Dot = White("line's bend", SKRect.Create(-DrawnWidth / 2, -DrawnWidth / 2, DrawnWidth, DrawnWidth), DrawnWidth);

    /// <summary>What it goes through. Code may add, move and remove them at any time.</summary>
    [Place] public List<Vector2> points = [];

    /// <summary>How thick it is, with its outline.</summary>
    [Span] public float width = 0.1f;

    /// <summary>The colour of its outline; left out, it has none.</summary>
    public Tint? outline;

    /// <summary>For points that code sets: they are places in the world, and stay there when the node moves.</summary>
    public bool isInWorld;

    public override IEnumerable<Sprite> Sprites => [Bar, Dot];

    protected internal override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        var space = isInWorld ? Matrix3x2.Identity : world;
        if (outline is { } rim) Stroke(picture, space, width, rim.Faded(alpha));
        Stroke(picture, space, outline == null ? width : width - 2 * Rim, tint.Faded(alpha));
    }

    static Sprite White(string name, SKRect area, float corner) => Sprite.Record(name, area, default, canvas =>
    {
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawRoundRect(area, corner, corner, white);
    });

    void Stroke(Picture picture, in Matrix3x2 space, float thickness, Tint colour)
    {
        if (thickness <= 0) return;
        int firstCut = BeginCuts(picture);
        float scale = thickness * Units.PerWorldUnit / DrawnWidth;
        for (int i = 0; i < points.Count; i++)
        {
            Vector2 at = points[i], way = i + 1 < points.Count ? points[i + 1] - at : default;
            picture.Stamp(Dot, new Matrix3x2(scale, 0, 0, scale, at.X, at.Y) * space, colour, firstCut);
            if (way.LengthSquared() < 1e-8f) continue;
            var across = Vector2.Normalize(new(-way.Y, way.X)) * scale;
            picture.Stamp(Bar, new Matrix3x2(way.X, way.Y, across.X, across.Y, at.X, at.Y) * space, colour, firstCut);
        }
    }
}
