namespace Wuvi.Kit.Holders;

/// <summary>
/// Beside a basket or a bowl: a finger on its front takes hold of it, and not of what lies behind that. What hardly looks out over the front
/// can be touched through it, or nobody would get it out again.
/// </summary>
public sealed class OpaqueFront : Component, IConceals
{
    const float LooksOut = 0.12f;

    /// <summary>The layer before everything that is in it; without one nothing is hidden.</summary>
    [Own] public SpriteRenderer? front;

    public bool Conceals(IObject thing, Vector2 point) => IsBehindFront(thing, point) || Node.Parent?.GetAbove<IConceals>()?.Conceals(thing, point) == true;

    bool IsBehindFront(IObject thing, Vector2 point) =>
        front?.HasInkAt(point) == true && thing.TouchCollider.Bounds.Top > front.SeenBounds.Top + LooksOut;
}
