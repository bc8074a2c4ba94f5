using Wuvi.Shell.Travel;

namespace Wuvi.Core.Touch;

/// <summary>
/// The room itself, which takes the touches that nothing else wants. It follows a finger, glides on after a fling and stops where
/// the scene ends. It only keeps <see cref="camPosition"/>; the system moves the camera there.
/// </summary>
public partial class IOScrollingObject : IObject
{
    const float Depth = 100, FlingSeconds = 0.1f, LevelSoftness = 0.2f, FlickHeight = 0.2f, FlickSeconds = 0.6f;
    const float FullGlide = 4, SecondsToGlide = 0.8f;
    const int SpeedsRemembered = 5;

    /// <summary>In a scene's file, beside "cameraPosition": left out on the lowest level.</summary>
    internal const string LevelKey = "cameraLevel";

    /// <summary>The view does not move sideways.</summary>
    public bool lockX;

    /// <summary>The view does not move up or down.</summary>
    public bool lockY = true;

    /// <summary>How far a finger must go up or down before the view follows it there.</summary>
    [Span] public float multiLevelScrolThreshold = 1;

    /// <summary>The part of its speed that a fling loses in each tick.</summary>
    public float friction = 0.05f;

    protected Vector2 targetPosition;

    TimedTask? gliding;
    readonly Queue<float> dragVelocities = new(SpeedsRemembered + 1);
    readonly HashSet<int> restingPointers = [];
    int pointerId = EMPTY, multiLevelIndex;
    bool multiLevelScroll, hasMoved;
    Vector2 dragStartTouch, lastTouch, startViewport;
    double pressTime, lastTouchTime;
    float dragVelocity;

    public Vector2 camPosition { get; protected set; }

    public float LeftLimit { get; private set; }

    public float RightLimit { get; private set; }

    public int MultiTrackIndex
    {
        get => multiLevelIndex;
        set => SetMultilevelIndex(value, snap: false);
    }

    float[] multiLevels => iSystem.multilevelCameraTracks;

    /// <summary>The last press on the room caught it in full glide, and was meant for nothing else.</summary>
    public bool WasCaught { get; private set; }

    bool IsHeld => pointerId != EMPTY;

    float RecentSpeed => Stage.Time - lastTouchTime < FlingSeconds && dragVelocities.Count > 0 ? dragVelocities.Average() : 0;

    public override void Init()
    {
        isStatic = true;
        Node.LocalPosition = new(0, 0, Depth);
        camPosition = iSystem.CameraPosition;
        Confine(iSystem.Get<Collider>()!.Bounds);
        SetMultilevelIndex(GetNearestLevelIndex(), snap: true);
        FindParallaxLayers();
    }

    public override void OnRegistered() { }

    public override void OnUnRegistered() { }

    public override IObject? OnPointerDown(Vector2 point, int id)
    {
        if (IsHeld) restingPointers.Add(id);
        else Grip(point, id);
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int id)
    {
        // A wrist that came down first and lies still must not keep the room from the finger that pulls.
        if (!(IsHeld && hasMoved) && restingPointers.Remove(id))
        {
            if (IsHeld) restingPointers.Add(pointerId);
            Grip(point, id);
        }
        if (id != pointerId) return this;

        var draggedDistance = lastTouch - point;
        float sinceLast = (float)(Stage.Time - lastTouchTime);
        dragVelocities.Enqueue(lockX ? 0 : draggedDistance.X / Math.Max(sinceLast, Stage.TickSeconds));
        if (dragVelocities.Count > SpeedsRemembered) dragVelocities.Dequeue();
        multiLevelScroll |= Math.Abs(point.Y - dragStartTouch.Y) > multiLevelScrolThreshold;
        if (lockY || !multiLevelScroll) draggedDistance.Y = 0;
        if (lockX) draggedDistance.X = 0;
        Wobble(draggedDistance.X, sinceLast);

        // Held to the limits at once, so that the room follows the moment the finger turns back.
        var before = targetPosition;
        targetPosition = WithinLimits(targetPosition + draggedDistance);
        (lastTouch, lastTouchTime, hasMoved) = (point + targetPosition - before, Stage.Time, true);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int id)
    {
        restingPointers.Remove(id);
        if (id != pointerId) return this;
        pointerId = EMPTY;
        dragVelocity = RecentSpeed;
        if (lockY) return this;
        float flick = iSystem.Camera.WorldToViewport(point).Y - startViewport.Y;
        bool isFlick = Math.Abs(flick) > FlickHeight && Stage.Time - pressTime < FlickSeconds;
        MultiTrackIndex = isFlick ? multiLevelIndex - Math.Sign(flick) : GetNearestLevelIndex();
        return this;
    }

    public override bool OnTap(Vector2 point, int id)
    {
        iSystem.creator.CloseDrawer();
        iSystem.gameplay.CloseDrawerAndPicker();
        return true;
    }

    /// <summary>The system calls it after all objects have had their step.</summary>
    public override void IUpdate()
    {
        bool isPulled = IsHeld && hasMoved;
        if (lockX) dragVelocity = 0;
        if (!isPulled)
        {
            FollowHeldThing();
            targetPosition.X += dragVelocity * Stage.TickSeconds;
            dragVelocity = Math.Abs(dragVelocity) < 0.01f ? 0 : dragVelocity * (1 - Math.Clamp(friction, 0, 1));
        }
        var free = targetPosition;
        targetPosition = WithinLimits(free);
        if (targetPosition.X != free.X) dragVelocity = 0;
        camPosition = new(
            lockX ? camPosition.X : targetPosition.X,
            lockY ? camPosition.Y : float.Lerp(camPosition.Y, targetPosition.Y, isPulled ? 1 : LevelSoftness));
        MoveParallaxLayers();
    }

    /// <summary>From now on the view stays within this part of the scene; it jumps there if it must.</summary>
    public void Confine(Bounds part)
    {
        MainCollider.shape = Shape.Box(part);
        float halfView = Math.Min(iSystem.cameraSize.X, Width) / 2;
        (LeftLimit, RightLimit) = (Left + halfView, Math.Max(Left + halfView, Right - halfView));
        JumpTo(camPosition.X);
    }

    public void ChangeCameraPosition(Vector2 position) => targetPosition.X = WithinLimits(position).X;

    /// <summary>Brings a place to the middle of the view, as far as the room reaches. A finger that takes the room keeps it.</summary>
    public void GlideTo(float x) => RunAnew(ref gliding, Gliding(x));

    /// <summary>The room slips under a finger that rests on it, or that finger's next move would tear the view back.</summary>
    public void HorizontalScrollIncrement(float dx)
    {
        float before = targetPosition.X;
        targetPosition.X = WithinLimits(targetPosition + Vector2.UnitX * dx).X;
        lastTouch.X += targetPosition.X - before;
    }

    public void SetMultilevelIndex(int index, bool snap)
    {
        multiLevelIndex = Math.Clamp(index, 0, multiLevels.Length - 1);
        targetPosition.Y = multiLevels[multiLevelIndex];
        if (snap) camPosition = camPosition.SetY(targetPosition.Y);
    }

    public bool HasLevel(int index) => index >= 0 && index < multiLevels.Length;

    public int GetNearestLevelIndex() => LevelAt(iSystem.CameraPosition.Y);

    public int LevelAt(float y) => multiLevels.Index().MinBy(level => Math.Abs(level.Item - y)).Index;

    /// <summary>Where the camera was when the scene was left: in this run, or else as its file tells.</summary>
    public void InitializeCameraPosition(JsonNode configuration, JsonNode sceneFile)
    {
        var (x, level) = Town.Current.CameraPositions.GetValueOrDefault(MemoryKey(configuration),
            (sceneFile.Number("cameraPosition") ?? 0, (int)(sceneFile.Number(LevelKey) ?? 0)));
        if (x != 0 && !lockX) JumpTo(x);
        if (!lockY) SetMultilevelIndex(level, snap: true);
    }

    public void SaveCameraPosition(JsonNode configuration) =>
        Town.Current.CameraPositions[MemoryKey(configuration)] = (camPosition.X, multiLevelIndex);

    /// <summary>The view is there at once.</summary>
    public void JumpTo(float x) => camPosition = targetPosition = WithinLimits(camPosition.SetX(x));

    /// <summary>A screen, such as the street, is the same place from wherever the child comes to it.</summary>
    string MemoryKey(JsonNode configuration) => iSystem.Layout?.Name + configuration.GetWorldName()
        + (iSystem.Layout is { IsScreen: true } ? "" : configuration.GetSceneIDName());

    Vector2 WithinLimits(Vector2 place) => Vector2.Clamp(place, new(LeftLimit, multiLevels[0]), new(RightLimit, multiLevels[^1]));

    Steps Gliding(float x)
    {
        float from = camPosition.X;
        yield return Wait.For(Tween(Stage.TickSeconds / SecondsToGlide,
            progress => ChangeCameraPosition(camPosition.SetX(Easing.EaseInOutCubic(from, x, progress)))));
    }

    void Grip(Vector2 point, int id)
    {
        gliding?.Stop();
        WasCaught = Math.Abs(dragVelocity) > FullGlide;
        (pointerId, multiLevelScroll, hasMoved, dragVelocity) = (id, false, false, 0);
        dragStartTouch = lastTouch = point;
        pressTime = lastTouchTime = Stage.Time;
        startViewport = iSystem.Camera.WorldToViewport(point);
        targetPosition = camPosition;
        dragVelocities.Clear();
    }
}
