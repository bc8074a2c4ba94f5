namespace Wuvi.Core.Holders;

/// <summary>
/// Beside a basket or a bowl whose layer "front" hides what is behind it: what is put in looks out over the front, and a finger on the
/// front takes hold of the basket. Only what cannot be seen at all is touched through it, or nobody would get it out again.
/// </summary>
public sealed class OpaqueFront : Component, IConceals
{
    const float LooksOut = 0.3f, LargestPart = 0.8f, LeastSeen = 0.1f;

    /// <summary>The layer before everything that is in it; without one nothing is hidden.</summary>
    [Own] public SpriteRenderer? front;

    public bool Conceals(IObject thing, Vector2 point) =>
        (front?.HasInkAt(point) == true && IsSeen(thing)) || Node.Parent?.GetAbove<IConceals>()?.Conceals(thing, point) == true;

    /// <summary>The lowest place at that x, in the holder's own space, at which a thing in that size can still be seen.</summary>
    public float LowestPlace(float x, IObject thing, in Matrix3x2 size)
    {
        // As it was made: a can that is opened there lies where it lay. And whoever takes hold of a telephone's receiver does not have the
        // telephone.
        var original = AssetLoader.instance.LoadAssetByGUID<IObject>(thing.PrefabGuid) ?? thing;
        var picture = SpriteRenderer.InkWithin(original.Node, layer => layer.Node.GetAbove<IObject>() == original).Transformed(size);
        return RimAt(x + picture.Centre.X) + Math.Min(LooksOut, picture.Size.Y * LargestPart) - picture.Top;
    }

    bool IsSeen(IObject thing)
    {
        var ink = SpriteRenderer.InkBelow(thing.Node) ?? thing.MainCollider.Bounds;
        var top = Node.ToLocal(new Vector3(ink.Centre.X, ink.Top, 0));
        return top.Y > RimAt(top.X) + LeastSeen;
    }

    /// <summary>How high the front is in that column, all in the holder's own space.</summary>
    float RimAt(float x) => front?.TopInkAt(front.Node.ToLocal(Node.ToWorld(new(x, 0, 0))).X) is { } rim
        ? Node.ToLocal(front.Node.ToWorld(new(0, rim, 0))).Y : float.NegativeInfinity;
}
