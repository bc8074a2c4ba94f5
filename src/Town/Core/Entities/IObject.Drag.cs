namespace Wuvi.Core.Entities;

// Under a finger. Each pointer hook answers the object that keeps the pointer, or none to pass it on.
public abstract partial class IObject
{
    /// <summary>How far a held object rises above the finger, so that the hand does not hide it.</summary>
    public const float LiftHeight = 1.5f;

    /// <summary>How eagerly it follows the finger.</summary>
    public Vector2 speedMultiplier = new(10, 10);

    protected int draggingPointerId = EMPTY;
    protected Vector2 offset, speed, prevPos, currPos, touchPoint;

    TimedTask? elevateTask;

    public bool IsSelected => draggingPointerId != EMPTY;

    /// <summary>From the finger to the place that the object is heading for.</summary>
    public Vector2 DragOffset => offset;

    public virtual IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (IsSelected) return null;
        touchPoint = point;
        prevPos = currPos = Position.AsVector2();
        offset = currPos - point;
        draggingPointerId = pointerId;
        if (!isStatic) OnSelected();
        return this;
    }

    public virtual IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        touchPoint = point;
        if (!isStatic) iSystem.iInputSystem?.AutoScroll();
        return this;
    }

    public virtual IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        draggingPointerId = EMPTY;
        if (isStatic) return this;
        OnReleased();
        pointedAt = null;
        if (!IsMoving) Squash();
        return this;
    }

    /// <summary>It is picked up: it leaves its holder and comes in front of everything.</summary>
    public virtual void OnSelected()
    {
        AnalyticsManager.Event("Object_Selected").About(this).Send();
        moveTask?.Stop();
        IsComingBack = false;
        if (isInsideWater)
        {
            StopFloating();
            return;
        }
        SetParent(null);
        Node.Position = Position.SetZ(InteractiveSystem.DRAG_Z_ORDER);
        elevateTask?.Stop();
        elevateTask = Run(Elevate());
        PlayPickSound();
        Squash(-0.8f);
    }

    /// <summary>The view has moved under the finger: catch up.</summary>
    public virtual void AutoScrolled() => PlaceAt(Vector2.Lerp(Position.AsVector2(), touchPoint + offset, 0.3f), isLocal: false);

    /// <summary>Waits first, so that a tap does not lift.</summary>
    public Steps Elevate()
    {
        yield return Wait.Seconds(0.2f);
        if (!IsSelected) yield break;
        float from = offset.Y;
        yield return Wait.For(Tween(0.1f, progress => offset.Y = Easing.EaseOutCirc(from, from + LiftHeight, progress)));
    }

    /// <summary>The gap is measured from where it was a tick earlier: that gives the soft start and the gentle arrival.</summary>
    void FollowPointer()
    {
        touchPoint = iSystem.iInputSystem?.GetCurrentWorldPosition(draggingPointerId) ?? touchPoint;
        pointedAt = touchPoint.Y < Bottom ? touchPoint : null;
        currPos = touchPoint + offset;
        speed = currPos - prevPos;
        prevPos = Position.AsVector2();
        PlaceAt(prevPos + speed * speedMultiplier * Stage.TickSeconds, isLocal: false);
    }
}
