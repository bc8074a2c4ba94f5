namespace Wuvi.Core.Entities;

// Under a finger. Each pointer hook answers the object that keeps the pointer, or none to pass it on.
public abstract partial class IObject
{
    /// <summary>How far a held object rises above the finger, so that the hand does not hide it.</summary>
    public const float LiftHeight = 1.5f;

    /// <summary>A mouse hides nothing: there only its picture rises, just enough to show that it is held.</summary>
    const float MouseLiftHeight = 0.15f;

    /// <summary>How far a thing must go to be carried: less than that, and a small finger has only strayed.</summary>
    const float LeastWayOfCarrying = 0.3f;

    /// <summary>What is so far above the view's lower edge is in it, however that is rounded.</summary>
    const float InView = 0.1f;

    /// <summary>A holder that has gone farther than that while the finger rested is not followed.</summary>
    const float MostThatHolderMoves = 2;

    /// <summary>How eagerly it follows the finger.</summary>
    public Vector2 speedMultiplier = new(10, 10);

    protected int draggingPointerId = EMPTY;
    protected Vector2 offset, speed, prevPos, currPos, touchPoint;

    TimedTask? elevateTask;
    Vector2 pressPoint;
    float farthestFromPress, heightAtPress;
    Link<IEntity> takenFrom;
    Link<IObject> stoodBehind;
    Vector2 holderAt;
    Vector3? takenAt;
    bool stoodOnFloor;

    /// <summary>Who had it when the finger took it.</summary>
    internal IEntity? TakenFrom => takenFrom;

    /// <summary>A pointer has it, carried or only touched.</summary>
    public bool IsSelected => draggingPointerId != EMPTY;

    /// <summary>From the finger to the place that the object is heading for.</summary>
    public Vector2 DragOffset => offset;

    /// <summary>
    /// Where the pointer is, while that holds it or is letting go of it. None at any other release, such as after a hop back into the room.
    /// </summary>
    public Vector2? HeldAt { get; private set; }

    /// <summary>How much higher it is than the finger has pulled it, which it has risen above.</summary>
    public float AboveFinger => HeldAt is { } finger
        ? Math.Clamp(Position.Y - finger.Y - heightAtPress, 0, Math.Max(0, offset.Y - heightAtPress)) : 0;

    /// <summary>What it works on must not slip away from under it: the room goes along only at the very edge of the view.</summary>
    public virtual bool IsAtWork => hoverInteractor.Value is { } target && HoversByFinger(target);

    /// <summary>A pointer has gone somewhere with it. What is only touched seeks no new holder, and nobody says no to it.</summary>
    public bool IsCarried => HeldAt != null && farthestFromPress > LeastWayOfCarrying;

    /// <summary>Under a finger it is on the level where its foot is, unless that hangs out of the view.</summary>
    protected override float HeightInRoom => HeldAt == null ? base.HeightInRoom
        : Math.Max(Bottom, iSystem.CameraPosition.Y - iSystem.cameraSize.Y / 2 + InView);

    public bool IsOnlyTouched => HeldAt != null && !IsCarried;

    public virtual IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (IsSelected) return null;
        HeldAt = pressPoint = touchPoint = point;
        farthestFromPress = 0;
        prevPos = currPos = Position.AsVector2();
        offset = currPos - point;
        heightAtPress = offset.Y;
        draggingPointerId = pointerId;
        if (!isStatic) OnSelected();
        return this;
    }

    public virtual IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        NoteFinger(point);
        if (!isStatic) iSystem.iInputSystem?.AutoScroll();
        return this;
    }

    public virtual IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != draggingPointerId) return null;
        ComeDownIfOnlyTouched();
        draggingPointerId = EMPTY;
        if (!isStatic) LetGo();
        ForgetPointer();
        return this;
    }

    /// <summary>It is picked up: it leaves its holder and comes in front of everything.</summary>
    public virtual void OnSelected()
    {
        SetNewInteracteeCollider();
        iSystem.Tell(Happening.Selected, this);
        // What is caught on its own way through the room has not come from where that ends.
        var (wasMoving, place) = (IsMoving, Parent == null ? Position : PlaceAtRest);
        moveTask?.Stop();
        IsComingBack = false;
        if (isInsideWater)
        {
            StopFloating();
            return;
        }
        (takenFrom, takenAt, holderAt) = (Parent, place, (Parent ?? this).Node.Position.AsVector2());
        stoodBehind = Parent == null ? null : Node.Parent!.HeldObjects().SkipWhile(other => other != this).ElementAtOrDefault(1);
        stoodOnFloor = Parent == null && !wasMoving && AsLoosePart?.HomeParent == null && OwnFloor.Bears(this);
        var holderSize = Vector2.Abs(Node.Parent!.Scale);
        SetParent(null);
        // Out of a mould that was shrunk into a box a thing has its own size again. Whoever held somebody has seen to that.
        bool wasShrunk = holderSize is { X: > 0, Y: > 0 } && holderSize != Vector2.One;
        if (wasShrunk && this is not IInhabitant && localScaleTask is not { IsRunning: true })
            LocalScaleLerped = LocalScale / holderSize;
        Node.Position = Position.SetZ(InteractiveSystem.DRAG_Z_ORDER);
        RunAnew(ref elevateTask, Elevate());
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
        if (draggingPointerId == Pointer.Mouse) wantedRise = MouseLiftHeight;
        else yield return Wait.For(Tween(0.1f, progress => offset.Y = Easing.EaseOutCirc(from, from + LiftHeight, progress)));
    }

    /// <summary>
    /// Brings down what a finger has only rested on. It has risen above the finger all the same, and must not come to another shelf or hand
    /// by that. A part of a machine may come to the finger, and has a way home of its own.
    /// </summary>
    void ComeDownIfOnlyTouched()
    {
        bool hasRisen = offset.Y > heightAtPress && AsLoosePart?.HomeParent == null;
        if (!hasRisen || IsCarried || takenAt is not { } place) return;
        // At once, so that it is let go where it stood, or was pushed to; only the picture takes its time.
        var pushed = place.AsVector2() + touchPoint - pressPoint;
        rise += Position.Y - pushed.Y;
        // That is no move, on which a jug would pour or a ball fly off.
        Node.Position = new(pushed, Position.Z);
        if (hoverInteractor.Value is { } hovered) OnHoverExit(hovered);
        (pointedAt, hoverInteractor, dragVector) = (null, null, default);
    }

    /// <summary>Forgets the finger, for nothing of this touch may count at a later release.</summary>
    void ForgetPointer()
    {
        elevateTask?.Stop();
        if (hoverInteractor.Value is { } hovered) OnHoverExit(hovered);
        (draggingPointerId, wantedRise) = (EMPTY, 0);
        (HeldAt, pointedAt, hoverInteractor, takenFrom, takenAt) = (null, null, null, null, null);
    }

    /// <summary>
    /// Goes a part of the way to the finger. The gap is measured from where it was a tick earlier: that gives the soft start and the gentle
    /// arrival.
    /// </summary>
    void FollowPointer()
    {
        NoteFinger(iSystem.iInputSystem?.GetCurrentWorldPosition(draggingPointerId) ?? touchPoint);
        pointedAt = touchPoint.Y < Bottom ? touchPoint : null;
        currPos = touchPoint + offset;
        speed = currPos - prevPos;
        prevPos = Position.AsVector2();
        PlaceAt(prevPos + speed * speedMultiplier * Stage.TickSeconds, isLocal: false);
    }

    void NoteFinger(Vector2 point)
    {
        HeldAt = touchPoint = point;
        farthestFromPress = Math.Max(farthestFromPress, Vector2.Distance(point, pressPoint));
    }
}
