namespace Wuvi.Core.Touch;

public enum TouchStatus { Down, Dragged, Up }

/// <summary>
/// Offers a scene's pointer events to the objects under them, remembers who owns each pointer, and tells taps from drags.
/// </summary>
public class IInputSystem(InteractiveSystem iSystem)
{
    const float TapSeconds = 0.25f, TapSquaredWay = 10;

    /// <summary>
    /// On something fixed, a press this slow that has gone and scrolled the room no further than this is a tap too. A longer way is a pull,
    /// also at the room's end, where nothing scrolls, and on something as long as a train.
    /// </summary>
    const float SlowTapSeconds = 1, SlowTapWay = 1, SlowTapScroll = 0.25f;

    /// <summary>
    /// A way this long, and this much steeper than level, is no try to look around: however slow, it pulls a lever down or a gate up.
    /// </summary>
    const float PullWay = 0.25f, PullSteepness = 2;

    /// <summary>
    /// The depth of the wall, behind which is only scenery; and the greatest width of furniture: what is wider is a sea or a night.
    /// </summary>
    const float DepthOfWall = 8, WidestThatGives = 12;

    /// <summary>
    /// So near to its picture a finger is on a thing and not on the next one. People are large: a toy that is seen beside one comes first.
    /// </summary>
    const float BesidePicture = 0.1f;

    /// <summary>The most by which a picture is larger than the area in which a thing is touched: no others are looked at.</summary>
    const float LongestOverhang = 3;

    readonly PointerEvent?[] pointerEvents = new PointerEvent?[10];

    /// <summary>What is known of one pointer since its press.</summary>
    public sealed class PointerEvent(Pointer eventData)
    {
        public Pointer eventData { get; } = eventData;

        public Link<IObject> iObject { get; set; }

        public TouchStatus status { get; set; }

        public Vector2 startWorldPos { get; init; }

        public Vector2 startCameraPos { get; init; }

        public int startFrame { get; init; }

        /// <summary>The squares of its steps on the screen, summed.</summary>
        public float dragDistance { get; set; }
    }

    /// <summary>The event that is being handed out right now.</summary>
    public Pointer? GetCurrentPointerEvent { get; private set; }

    public PointerEvent? LastPointerEvent { get; private set; }

    public int noOFTouches => pointerEvents.Count(record => record is { status: not TouchStatus.Up });

    public PointerEvent? GetPointerEvent(int pointerId) => pointerEvents[SlotOf(pointerId)];

    public IObject? GetPointerEventListener(int pointerId) => GetPointerEvent(pointerId)?.iObject.Value;

    public Pointer? GetPointerEventData(int pointerId) =>
        GetPointerEvent(pointerId)?.eventData is { } data && data.Id == pointerId ? data : null;

    public Vector2? GetCurrentWorldPosition(int pointerId) => GetPointerEventData(pointerId) is { } pointer ? WorldPoint(pointer) : null;

    /// <summary>
    /// What a finger there would meet, nearest first, and last of all the room itself. Of what can be carried it has what it sees: that is met
    /// wherever its picture is, and comes before the others in front of all that is fixed. Beside a bear's head the finger is on the toy that
    /// is seen there, though the bear's box reaches as far.
    /// </summary>
    public virtual IEnumerable<IObject> OverlappingListeners(Vector2 point)
    {
        bool IsLarger(Collider area) => iSystem.GetTouchListener(area) is { } thing && IsSeenBeside(thing, point);
        var met = iSystem.Stage.Colliders.At(point, Layers.Layer_Touchable, IsLarger).Select(iSystem.GetTouchListener).OfType<IObject>()
            .Where(thing => iSystem.Foreground.Value?.Covers(thing, point) != true)
            .Where(thing => thing.Node.Parent!.GetAbove<IConceals>()?.Conceals(thing, point) != true)
            .Where(thing => (thing.Parent as IHidesSitter)?.HidesSitterAt(point) != true).ToList();
        var seen = met.TakeWhile(thing => thing.IsLoose)
            .FirstOrDefault(thing => thing.Node.IsDrawnAt(point, thing.IsCharacter ? 0 : BesidePicture));
        // What somebody wears or holds comes before her all the same.
        if (seen != null && !met[0].Node.IsWithin(seen.Node)) met = [seen, .. met.Where(thing => thing != seen)];
        return met.Append(iSystem.scrollingListner);
    }

    /// <summary>
    /// An open umbrella is larger than the area in which it is touched, and so is somebody with her arms raised. But a finger on a picture's
    /// frame means that, one beside a hat means whoever wears it, and one in the light of a lamp means what is lit.
    /// </summary>
    static bool IsSeenBeside(IObject thing, Vector2 point) => thing.IsLoose
        && Vector2.Distance(thing.TouchCollider.Bounds.Nearest(point), point) < LongestOverhang
        && !(thing.Parent is IObject { TouchCollider: { IsLive: true } area } && area.Reaches(point))
        && (thing.Parent?.id == ID.CHARACTER_HAND || thing.Node.Parent!.GetAbove<IInhabitant>() == null)
        && SpriteRenderer.ShownBelow(thing.Node).Any(part => part.tint.A > Scenery.Faintest
            && part.HasInkAt(point) && !part.sprite!.IsLight && part.Node.GetAbove<IObject>() == thing);

    public IObject? OnPointerDown(Pointer pointer)
    {
        // The mouse and the first finger share a slot: whatever the one holds is let go before the other takes over.
        Release(GetPointerEvent(pointer.Id));
        var record = LastPointerEvent = pointerEvents[SlotOf(pointer.Id)] = new PointerEvent(pointer)
        {
            startWorldPos = WorldPoint(pointer),
            startCameraPos = iSystem.CameraPosition,
            startFrame = iSystem.Stage.Frame,
        };
        return record.iObject = Offer(pointer, null, static (thing, point, id) => thing.OnPointerDown(point, id));
    }

    public IObject? OnDrag(Pointer pointer)
    {
        if (Continue(pointer, TouchStatus.Dragged) is not { } record) return null;
        return record.iObject = Offer(pointer, record.iObject, static (thing, point, id) => thing.OnPointerDrag(point, id));
    }

    public IObject? OnPointerUp(Pointer pointer) => End(pointer, mayTap: !pointer.IsCancelled);

    /// <summary>Lets go of everything that is held, without a tap.</summary>
    public void ReleaseAllPointers() => Array.ForEach(pointerEvents, Release);

    /// <summary>A dragged object calls this from its drag hook, so that the room scrolls when the finger nears the edge.</summary>
    public void AutoScroll()
    {
        if (GetCurrentPointerEvent is { } pointer) iSystem.scrollingListner.AutoScroll(OffsetFromCentre(pointer), pointer.Id);
    }

    /// <summary>From -0.5 to 0.5 across the view.</summary>
    public static Vector2 OffsetFromCentre(Pointer pointer) => Camera.ViewToViewport(pointer.Position) - new Vector2(0.5f);

    static int SlotOf(int pointerId) => Math.Clamp(pointerId, 0, 9);

    Vector2 WorldPoint(Pointer pointer) => iSystem.Camera.ViewToWorld(pointer.Position);

    void Release(PointerEvent? record)
    {
        if (record != null) End(record.eventData, mayTap: false);
    }

    PointerEvent? Continue(Pointer pointer, TouchStatus status)
    {
        if (GetPointerEvent(pointer.Id) is not { status: not TouchStatus.Up } record || record.eventData != pointer) return null;
        record.status = status;
        record.dragDistance += pointer.Delta.LengthSquared();
        return LastPointerEvent = record;
    }

    IObject? End(Pointer pointer, bool mayTap)
    {
        if (Continue(pointer, TouchStatus.Up) is not { } record) return null;
        var owner = record.iObject.Value;
        record.iObject = null;
        var handler = Offer(pointer, owner, static (thing, point, id) => thing.OnPointerUp(point, id));
        if (mayTap) OnTap(record, owner is { IsStatic: false } ? owner : null);
        return handler;
    }

    /// <summary>To the owner first, then to whatever is under the pointer, until one answers.</summary>
    IObject? Offer(Pointer pointer, IObject? owner, Func<IObject, Vector2, int, IObject?> hook)
    {
        var point = WorldPoint(pointer);
        GetCurrentPointerEvent = pointer;
        try
        {
            return (owner == null ? null : hook(owner, point, pointer.Id))
                ?? OverlappingListeners(point).Select(thing => hook(thing, point, pointer.Id)).FirstOrDefault(taker => taker != null);
        }
        finally
        {
            GetCurrentPointerEvent = null;
        }
    }

    void OnTap(PointerEvent record, IObject? carried)
    {
        float seconds = (iSystem.Stage.Frame - record.startFrame) / (float)Stage.TicksPerSecond;
        var candidates = OverlappingListeners(record.startWorldPos);
        if (seconds >= TapSeconds || record.dragDistance >= TapSquaredWay)
        {
            if (carried != null || Vector2.Distance(iSystem.CameraPosition, record.startCameraPos) > SlowTapScroll) return;
            var end = WorldPoint(record.eventData);
            var way = end - record.startWorldPos;
            bool isPull = Math.Abs(way.Y) > Math.Max(PullWay, PullSteepness * Math.Abs(way.X));
            if (!isPull && (seconds > SlowTapSeconds || way.Length() > SlowTapWay)) return;
            candidates = candidates.Where(thing => thing.IsStatic && thing != iSystem.scrollingListner && thing.TouchCollider.Reaches(end));
        }
        // What the finger has had is asked first, though it may not be under that any more: it still comes to rest, or dances.
        else if (carried is { IsLive: true } && !candidates.Contains(carried)) candidates = candidates.Prepend(carried);
        var touched = OverlappingListeners(record.startWorldPos).FirstOrDefault();
        var tapped = candidates.FirstOrDefault(thing => thing.OnTap(record.startWorldPos, record.eventData.Id));
        if (tapped != null) iSystem.Tell(Happening.Tapped, tapped);
        if ((tapped == null || tapped == iSystem.scrollingListner) && touched is { IsStatic: true }) LetFurnitureGive(record.startWorldPos);
    }

    /// <summary>Whatever can be touched answers: a piece of furniture that does nothing for a tap gives a little, and is heard.</summary>
    void LetFurnitureGive(Vector2 point)
    {
        if (iSystem.Foreground.Value != null || iSystem.IsCreateMode) return;
        var spot = new Bounds(point, point);
        var pieces = iSystem.Node.All<IOWrapper>().Where(piece => piece.Width < WidestThatGives)
            .Select(piece => (piece, depth: piece.FrontOver(spot))).Where(seen => seen.depth < DepthOfWall);
        if (pieces.OrderBy(seen => seen.depth).Select(seen => seen.piece).FirstOrDefault() is not { } nearest) return;
        nearest.Squash();
        nearest.PlaySound("tap");
    }
}
