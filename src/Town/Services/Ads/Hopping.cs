namespace Wuvi.Services.Ads;

/// <summary>Whoever is tapped on an advertisement hops, because nobody in the town takes a tap without a sign.</summary>
static class Hopping
{
    const float Seconds = 0.5f, Height = 0.3f, HighestHop = 1, Degrees = 10;

    public static void HopAt(this Node picture, Vector2 place)
    {
        var seen = picture.Children.Select(node => (Node: node, Ink: Ink(node))).ToList();
        // What goes from edge to edge is no figure, but sky, ground or frame.
        float widest = seen.Max(part => part.Ink.Size.X);
        var (who, ink) = seen.OrderBy(part => part.Node.Position.Z)
            .FirstOrDefault(part => part.Ink.Size.X < widest / 2 && part.Ink.Contains(place));
        if (who != null && who.Flourish.Move == default) who.Run(Hop(who, Math.Min(ink.Size.Y * Height, HighestHop)));
    }

    static Bounds Ink(Node node)
    {
        var parts = SpriteRenderer.DrawnBelow(node).Select(part => part.SeenBounds).ToList();
        return parts.Count == 0 ? default : parts.Aggregate((all, one) => all.Joined(one));
    }

    static Steps Hop(Node who, float height) => IObject.Tween(Stage.TickSeconds / Seconds, progress =>
    {
        who.Flourish.Move.Y = 4 * progress * (1 - progress) * height;
        who.Flourish.Turn = MathF.Sin(progress * MathF.Tau) * Degrees;
    });
}
