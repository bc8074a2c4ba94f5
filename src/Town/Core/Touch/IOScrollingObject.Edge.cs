namespace Wuvi.Core.Touch;

// Moving by itself: after a thing that is carried to the edge, and in pans.
public partial class IOScrollingObject
{
    /// <summary>At the view's very edge, and where the scrolling begins.</summary>
    const float EdgeScrollPerTick = 0.15f, GentleScrollPerTick = 0.015f;

    const float FullScrollFrom = 0.48f, PanSmoothSeconds = 0.3f, LiftSeconds = 1.5f;

    /// <summary>How far to the side a finger slips that only means to lift.</summary>
    const float LiftSlack = 0.4f;

    /// <summary>How far from the view's middle a finger must be for the room to scroll; 0.5 is the edge.</summary>
    public float autoScrollThreshold = 0.4f;

    /// <summary>Seconds that a finger must stay at the upper or lower edge before the view changes its level.</summary>
    public float autoMultiLevelScrollingTime = 1;

    int autoScrollPointerId = EMPTY, ticksAtUpperOrLowerEdge, lastEdgeScroll, awayFromEdgeSince = EMPTY;
    TimedTask? pan;

    /// <summary>True when the finger is near enough to an edge.</summary>
    public virtual bool AutoScroll(Vector2 offsetFromCentre, int id)
    {
        bool isAtWork = iSystem.iInputSystem?.GetPointerEventListener(id) is { IsAtWork: true };
        bool sideways = Math.Abs(offsetFromCentre.X) >= (isAtWork ? FullScrollFrom : autoScrollThreshold);
        bool upOrDown = Math.Abs(offsetFromCentre.Y) >= autoScrollThreshold;
        // A moving finger asks twice in a tick.
        bool isFirst = lastEdgeScroll != Stage.Frame;
        lastEdgeScroll = Stage.Frame;
        if (sideways && isFirst && !IsJustLifted(offsetFromCentre.X, id)) HorizontalScrollIncrement(EdgeSpeed(offsetFromCentre.X));
        if (!IsBroughtToUpperOrLowerEdge(offsetFromCentre.Y, id)) ticksAtUpperOrLowerEdge = 0;
        else if (isFirst) ticksAtUpperOrLowerEdge++;
        if (ticksAtUpperOrLowerEdge >= Stage.TicksIn(autoMultiLevelScrollingTime))
        {
            MultiTrackIndex += Math.Sign(offsetFromCentre.Y);
            ticksAtUpperOrLowerEdge = 0;
        }
        if (sideways || upOrDown) autoScrollPointerId = id;
        return sideways || upOrDown;
    }

    /// <summary>
    /// Whether a thing is brought to an edge on purpose. The floor reaches down to the lower edge, so only its last strip counts there; and
    /// what was picked up at an edge must have left it once.
    /// </summary>
    bool IsBroughtToUpperOrLowerEdge(float offset, int id)
    {
        if (lockY || iSystem.iInputSystem?.GetPointerEvent(id) is not { } press) return false;
        bool isThere = offset >= autoScrollThreshold || offset <= -FullScrollFrom;
        if (!isThere) awayFromEdgeSince = press.startFrame;
        return isThere && awayFromEdgeSince == press.startFrame;
    }

    /// <summary>
    /// Whether a thing has only just been picked up near the side, or pulled straight out of a drawer there: then the room stays.
    /// </summary>
    bool IsJustLifted(float offset, int id)
    {
        if (iSystem.iInputSystem?.GetPointerEvent(id) is not { } press || Stage.Frame - press.startFrame > Stage.TicksIn(LiftSeconds))
            return false;
        float wayOut = offset * iSystem.cameraSize.X - (press.startWorldPos - press.startCameraPos).X;
        return wayOut * Math.Sign(offset) < LiftSlack;
    }

    /// <summary>
    /// How fast the room scrolls: slowly near the side, so that it is still there for whoever puts something down, and fast at the very
    /// edge.
    /// </summary>
    float EdgeSpeed(float offset)
    {
        float depth = Math.Clamp((Math.Abs(offset) - autoScrollThreshold) / (FullScrollFrom - autoScrollThreshold), 0, 1);
        return float.Lerp(GentleScrollPerTick, EdgeScrollPerTick, depth * depth) * Math.Sign(offset);
    }

    /// <summary>Glides from one x to another, slowing down; a finger on the room ends it.</summary>
    public void StartPanning(float start, float end)
    {
        StopPanning();
        end = Math.Clamp(end, LeftLimit, RightLimit);
        pan = Run(Tween(0.01f, progress =>
        {
            if (IsHeld) StopPanning();
            else targetPosition.X = Easing.EaseOutQuad(start, end, progress);
        }));
    }

    public void StopPanning() => pan?.Stop();

    /// <summary>A second of critically damped movement that begins at the given speed.</summary>
    public Steps PanCameraSmoothly(float start, float end, float velocity)
    {
        const float stiffness = 2 / PanSmoothSeconds;
        JumpTo(start);
        end = Math.Clamp(end, LeftLimit, RightLimit);
        float gap = camPosition.X - end;
        return Tween(Stage.TickSeconds, t => targetPosition.X = end + (gap + (velocity + stiffness * gap) * t) * MathF.Exp(-stiffness * t));
    }

    /// <summary>A finger that rests at the edge sends no events, so the scrolling is kept up from here.</summary>
    void FollowHeldThing()
    {
        if (autoScrollPointerId == EMPTY || iSystem.iInputSystem is not { } router) return;
        if (router.GetPointerEventListener(autoScrollPointerId) is { IsStatic: false } held
            && router.GetPointerEventData(autoScrollPointerId) is { } pointer
            && AutoScroll(IInputSystem.OffsetFromCentre(pointer), pointer.Id) && held.id != ID.CHARACTER_PALETTE)
            held.OnPointerDrag(iSystem.Camera.ViewToWorld(pointer.Position), pointer.Id)?.AutoScrolled();
        else (autoScrollPointerId, ticksAtUpperOrLowerEdge) = (EMPTY, 0);
    }
}
