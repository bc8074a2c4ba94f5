namespace Wuvi.Core.Extensions;

public static class Collider2DExtension
{
    public static void CopyFrom(this Collider destination, Collider source) => destination.shape = source.shape;

    /// <summary>By their upright boxes; touching edges count.</summary>
    public static bool IsOverlapping(this Collider a, Collider b) => a.Bounds.Touches(b.Bounds);

    /// <summary>Gives the collider that size about its node; where no size is given, tells the size that it has.</summary>
    public static void Resize(this Collider collider, ref float width, ref float height)
    {
        if (width > 0 && height > 0) collider.shape = Shape.Box(Vector2.Zero, new(width, height));
        else (width, height) = (collider.shape.Size.X, collider.shape.Size.Y);
    }
}
