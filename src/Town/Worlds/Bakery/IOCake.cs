namespace Wuvi.Worlds.Bakery;

/// <summary>A whole cake, which the stations of the cake line decorate.</summary>
public sealed class IOCake : DecoratedCake
{
    bool isWorkedOn;
    int waitingFinger = EMPTY;
    Vector2 waitingAt;

    public override void Init()
    {
        base.Init();
        id = ID.CAKE;
        onReleaseFilter.AddInteractors(ID.CAKEWRAPPER);
    }

    /// <summary>A machine begins to work on it: until <see cref="EndWork"/> nobody can take it away.</summary>
    public void BeginWork()
    {
        isWorkedOn = true;
        ToggleAllColliders(false);
        // A finger on it would else slide the room.
        TouchCollider.Enabled = true;
    }

    /// <summary>A finger that has waited on it takes it now, or what it has come into.</summary>
    public void EndWork(IObject? wrapping = null)
    {
        isWorkedOn = false;
        ToggleAllColliders(true);
        if (waitingFinger == EMPTY) return;
        int finger = waitingFinger;
        waitingFinger = EMPTY;
        iSystem.iInputSystem?.GetPointerEvent(finger)?.iObject = (wrapping ?? this).OnPointerDown(waitingAt, finger);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (!isWorkedOn) return base.OnPointerDown(point, pointerId);
        if (waitingFinger == EMPTY) (waitingFinger, waitingAt) = (pointerId, point);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId) => isWorkedOn ? this : base.OnPointerDrag(point, pointerId);

    /// <summary>Whoever does not wait is told that it is not ready.</summary>
    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (!isWorkedOn) return base.OnPointerUp(point, pointerId);
        if (pointerId == waitingFinger) waitingFinger = EMPTY;
        ShowRefusal();
        return this;
    }
}
