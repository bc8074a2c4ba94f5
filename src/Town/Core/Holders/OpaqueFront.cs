namespace Wuvi.Core.Holders;

/// <summary>
/// Beside a basket or a bowl whose layer "front" hides what is behind it: all that is put in looks out over the front, and a finger on the
/// front takes hold of the basket.
/// </summary>
public sealed class OpaqueFront : Component, IConceals
{
    const float LooksOut = 0.3f, LargestPart = 0.8f;

    /// <summary>The layer before everything that is in it; without one nothing is hidden.</summary>
    [Own] public SpriteRenderer? front;

    public bool Conceals(IObject thing, Vector2 point) =>
        front?.HasInkAt(point) == true || Node.Parent?.GetAbove<IConceals>()?.Conceals(thing, point) == true;

    /// <summary>The lowest foot, in the holder's own space, with which something of that height can still be seen in the column x.</summary>
    public float LowestFoot(float x, float height)
    {
        if (front?.TopInkAt(front.Node.ToLocal(Node.ToWorld(new(x, 0, 0))).X) is not { } rim) return float.MinValue;
        return Node.ToLocal(front.Node.ToWorld(new(0, rim, 0))).Y + Math.Min(LooksOut, height * LargestPart) - height;
    }
}
