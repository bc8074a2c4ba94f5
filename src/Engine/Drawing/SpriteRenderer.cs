namespace Wuvi.Engine.Drawing;

/// <summary>Shows a sprite, whole or up to a level. Levels stay horizontal however the node is turned.</summary>
public sealed class SpriteRenderer : Renderer
{
    /// <summary>What is shown; none shows nothing.</summary>
    public Sprite? sprite;

    /// <summary>How much of the sprite's height is shown from below, 0 to 1: the liquid in a glass.</summary>
    public float fill = 1;

    /// <summary>The colour of what lies below <see cref="WaterLine"/>.</summary>
    public Tint waterTint = new(0.62f, 0.84f, 1, 0.8f);

    /// <summary>The height in the world below which the sprite is under water.</summary>
    public float? WaterLine { get; set; }

    /// <summary>A tile that colours the sprite in place of the tint.</summary>
    public Sprite? Pattern { get; set; }

    /// <summary>The tint colours the pattern, as it does a plain sprite.</summary>
    public bool IsPatternTinted { get; set; }

    /// <summary>The sprite is paint on what that one shows, and ends inside its outline. Both are drawn in the same space.</summary>
    [field: Own]
    public SpriteRenderer? PaintedOn { get; set; }

    public Bounds Bounds => (sprite?.Bounds ?? default).Transformed(Node.World);

    /// <summary>Where it is seen, wherever clips have moved it.</summary>
    public Bounds SeenBounds => (sprite?.Bounds ?? default).Transformed(Node.DrawnInWorld);

    public override IEnumerable<Sprite> Sprites => Shown is { } shown ? [shown] : [];

    /// <summary>The sprite as its pattern and its ground leave it.</summary>
    Sprite? Shown
    {
        get
        {
            var shown = Pattern == null ? sprite : sprite?.With(Pattern);
            return PaintedOn?.sprite is { } ground ? shown?.Within(ground) : shown;
        }
    }

    /// <summary>The visible sprites of a tree.</summary>
    public static IEnumerable<SpriteRenderer> DrawnBelow(Node node)
    {
        List<SpriteRenderer> drawn = [];
        Gather(node);
        return drawn;

        void Gather(Node node)
        {
            if (!node.Visible || !node.ActiveSelf) return;
            foreach (var component in node.Components)
                if (component is SpriteRenderer { sprite: not null } part) drawn.Add(part);
            foreach (var child in node.Children) Gather(child);
        }
    }

    /// <summary>What makes up a thing's outline: its visible sprites, without those seen through a mask.</summary>
    public static IEnumerable<SpriteRenderer> ShownBelow(Node node) => DrawnBelow(node).Where(part => part.mask == null);

    /// <summary>The box around all sprites that a tree shows, in the world; none when it shows nothing.</summary>
    public static Bounds? InkBelow(Node node) =>
        ShownBelow(node).Aggregate((Bounds?)null, (ink, part) => ink?.Joined(part.Bounds) ?? part.Bounds);

    /// <summary>The box around some of the sprites that a tree shows, in the node's own space, however it is turned just now.</summary>
    public static Bounds InkWithin(Node node, Func<SpriteRenderer, bool> counts) => !Matrix3x2.Invert(node.World, out var toNode) ? default
        : ShownBelow(node).Where(counts).Select(part => part.sprite!.Bounds.Transformed(part.Node.World * toNode))
            .Aggregate((Bounds?)null, (ink, part) => ink?.Joined(part) ?? part) ?? default;

    /// <summary>What it covers just now, for whoever asks at many points.</summary>
    public Imprint Imprint => new(sprite, Node.DrawnInWorld, mask?.Get<Collider>());

    public bool HasInkAt(Vector2 point) => PaintedOn?.HasInkAt(point) != false
        && Matrix3x2.Invert(Node.DrawnInWorld, out var toNode) && sprite?.HasInkAt(Vector2.Transform(point, toNode)) == true;

    /// <summary>How high something is drawn in that column of its node's own space; none when nothing is.</summary>
    public float? TopInkAt(float x)
    {
        const float step = 0.02f;
        if (sprite == null) return null;
        for (float y = sprite.Bounds.Top; y > sprite.Bounds.Bottom; y -= step)
            if (sprite.HasInkAt(new(x, y))) return y;
        return null;
    }

    protected internal override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        if (sprite == null) return;
        float? level = null;
        if (fill < 1)
        {
            var drawn = sprite.Bounds.Transformed(world);
            level = drawn.Bottom + drawn.Size.Y * fill;
        }
        var colour = (Pattern == null || IsPatternTinted ? tint : Tint.White.Faded(tint.A)).Faded(alpha);
        DrawBetween(WaterLine, level, colour, picture, world);
        if (WaterLine is { } line) DrawBetween(null, Math.Min(line, level ?? line), colour * waterTint, picture, world);
    }

    void DrawBetween(float? bottom, float? top, Tint colour, Picture picture, in Matrix3x2 world)
    {
        int firstCut = BeginCuts(picture);
        if (bottom is { } low) picture.KeepLeftOf(new(0, low), new(1, low));
        if (top is { } high) picture.KeepLeftOf(new(1, high), new(0, high));
        picture.Stamp(Shown!, world, colour, firstCut);
    }
}
