namespace Wuvi.Kit.Water;

/// <summary>
/// A boat that a finger moves over the water, with everybody in it. It cannot be lifted out, and stays where it is let go.
/// </summary>
public abstract class DrivenBoat : IObject
{
    public override bool IsBoat => true;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (IsSelected) return null;
        isStatic = false;
        return base.OnPointerDown(point, pointerId);
    }

    /// <summary>Fixed again before it is let go, and so it falls nowhere.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        isStatic = true;
        return base.OnPointerUp(point, pointerId);
    }
}
