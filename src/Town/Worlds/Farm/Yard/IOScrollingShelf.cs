using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Worlds.Farm.Yard;

/// <summary>
/// A tall shelf without an end: a finger moves its boards up and down, or flicks them. Those that leave it at the top come back at the
/// bottom. Until the first touch it sinks by itself.
/// </summary>
public sealed class IOScrollingShelf : IObject, IRunsUntilStopped
{
    const float SecondsToWait = 2, SinksPerSecond = 1, SecondsOfAFlick = 0.075f, LeastSpeed = 0.002f, LeastMove = 0.00001f;
    const float SecondsToFlickAgain = 0.6f, SlowEnoughToCatch = 0.03f;
    const string ContentPlace = "contenlocalPos", BoardPlace = "localPos", Boards = "children", Touched = "touched";

    /// <summary>The node that moves, with all boards under it.</summary>
    [Own] public Node transformToMove = null!;

    /// <summary>The boards.</summary>
    [Own] public List<ShelfBoard> shelves = [];

    /// <summary>The part of a flick's speed that is lost at every tick.</summary>
    public float friction = 0.03f;

    /// <summary>The speed of a flick.</summary>
    [Span] public float moveSpeed = 0.3f;

    /// <summary>Through it the boards are seen: it cuts off what is above and below.</summary>
    [Own] public SpriteMask window = null!;

    /// <summary>
    /// In front of the boards: while they spin, and for a moment after a finger has left them, the next flick catches nothing there.
    /// </summary>
    [Own] public ShelfEdge glass = null!;

    [Own] MaskedParts masked = null!;
    Vector2 lastTouch, moveDir;
    int lastTouchTime;
    float velocity, idleTime, secondsToFlickAgain;

    /// <summary>What can be seen of the boards, in the world.</summary>
    public Bounds Opening => window.Get<Collider>()!.Bounds;

    /// <summary>A finger has moved it, or has put something there, and it no longer sinks. It does not begin again tomorrow.</summary>
    public bool isTouched { get; private set; }

    /// <summary>The child is leaving.</summary>
    public bool stopMoving { get; private set; }

    public override bool SavesItsParts => true;

    public override void Init()
    {
        isStatic = true;
        masked = new(window, node => node.IsWithin(transformToMove));
        masked.Cover(transformToMove);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        lastTouch = point;
        (velocity, isTouched) = (0, true);
        return base.OnPointerDown(point, pointerId);
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        moveDir = point - lastTouch;
        Move(moveDir.Y);
        (lastTouch, lastTouchTime) = (point, Stage.Frame);
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        secondsToFlickAgain = SecondsToFlickAgain;
        bool isFlick = (Stage.Frame - lastTouchTime) * Stage.TickSeconds < SecondsOfAFlick && moveDir.Length() > LeastMove;
        velocity = isFlick ? Vector2.Normalize(moveDir).Y * moveSpeed : 0;
        return this;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        masked.Update();
        secondsToFlickAgain -= Stage.TickSeconds;
        glass.TouchCollider.Enabled = secondsToFlickAgain > 0 || Math.Abs(velocity) > SlowEnoughToCatch;
        if (stopMoving) return;
        idleTime += Stage.TickSeconds;
        if (idleTime > SecondsToWait && !isTouched && !IsSelected) Move(-SinksPerSecond * Stage.TickSeconds);
        if (velocity == 0) return;
        Move(velocity);
        velocity *= 1 - friction;
        if (Math.Abs(velocity) < LeastSpeed) velocity = 0;
    }

    public override bool OnBackButton()
    {
        Stop();
        stopMoving = true;
        return false;
    }

    public void Stop() => (isTouched, velocity) = (true, 0);

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (node == null) return null;
        node[ContentPlace] = Json.Vector(transformToMove.LocalPosition);
        if (isTouched) node[Touched] = true;
        node[Boards] = new JsonArray([.. shelves.Select(board =>
        {
            var item = board.ToJSONSafely();
            item?[BoardPlace] = Json.Vector(board.Node.LocalPosition);
            return item;
        })]);
        return node;
    }

    /// <summary>Each saved board is the one that stands at its place in the list, so there are never more.</summary>
    public override void FromJSON(JsonNode? node)
    {
        isTouched = node.Flag(Touched);
        if (node.Vector(ContentPlace) is { } content) transformToMove.LocalPosition = content;
        if (node.Entry(Boards) is not JsonArray saved) return;
        foreach (var (board, item) in shelves.Zip(saved))
        {
            if (item.Vector(BoardPlace) is { } place) board.Node.LocalPosition = place;
            board.SetISystem(iSystem);
            Log.Guard(board, board => board.FromJSON(item));
        }
    }

    internal void Take(IObject thing)
    {
        masked.Cover(thing.Node);
        NoteTouch();
    }

    /// <summary>A child has put something there, or has taken it.</summary>
    internal void NoteTouch() => isTouched |= iSystem.IsReady;

    void Move(float up) => transformToMove.LocalPosition += new Vector3(0, up, 0);
}
