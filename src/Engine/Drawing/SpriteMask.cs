namespace Wuvi.Engine.Drawing;

/// <summary>Cuts the renderers that name it to its node's shape, which must be convex. It costs no draw call.</summary>
[NeedsCollider]
public sealed class SpriteMask : Component
{
    public bool Shows(Vector2 point) => Get<Collider>()!.Contains(point);

    internal void Cut(Picture picture)
    {
        var outline = Get<Collider>()!.shape.Outline;
        var world = Node.DrawnInWorld;
        bool insideIsLeft = Outlines.Side(outline[0], outline[1], outline[2]) * world.GetDeterminant() > 0;
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = Vector2.Transform(outline[i], world), b = Vector2.Transform(outline[(i + 1) % outline.Length], world);
            if (insideIsLeft) picture.KeepLeftOf(a, b);
            else picture.KeepLeftOf(b, a);
        }
    }
}
