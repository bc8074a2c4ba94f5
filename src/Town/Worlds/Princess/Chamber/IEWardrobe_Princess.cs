using Wuvi.Characters.Wearables;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Services;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>
/// A clothes rack, longer than what is seen of it. Between the gowns a finger pulls the whole row sideways, and can fling it;
/// a finger that begins on a gown takes that one along. What is dropped on it hangs between its neighbours.
/// </summary>
public sealed class IEWardrobe_Princess : IObject, IConceals, IHandsOver
{
    /// <summary>Flung, it heads for this many times its last step, and glides this part of the rest in every tick.</summary>
    const float Fling = 5, Glide = 0.1f;

    const float NearlyThere = 0.005f;

    /// <summary>A finger that has rested so many seconds flings nothing any more.</summary>
    const float FlingFadesIn = 0.08f;

    /// <summary>How wide the ribbon's loops are at most, and how far they reach down behind what hangs in them.</summary>
    const float Loop = 0.24f, Knot = 0.16f;

    /// <summary>The strip that moves, with its place in the middle of the rack. Things hang under it.</summary>
    [Own] public Node contents = null!;

    /// <summary>How far it is from one thing in the rack to the next.</summary>
    [Span] public float offsetBetweenObjects = 3;

    /// <summary>How far above the strip's own place the things' lower edges are.</summary>
    [Span] public float verticalAlignment;

    /// <summary>Only what is within it is seen of the things.</summary>
    [Own] public SpriteMask? window;

    /// <summary>What has no coat hanger of its own hangs on this ribbon, which runs along behind the rail.</summary>
    [Own] public LineRenderer? ribbon;

    [Own] MaskedParts? masked;

    Link<IObject> dragObject;
    int dragPointerId = EMPTY;
    float targetX, grip, lastTouchX, currentTouchX, secondsStill;
    float leftLimit, rightLimit, leftLimitSoft, rightLimitSoft;

    /// <summary>What hangs there, from left to right.</summary>
    public Links<IObject> list { get; } = new();

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override bool IsAtRest => base.IsAtRest && dragPointerId == EMPTY && Math.Abs(WayLeft) < NearlyThere;

    /// <summary>How far the strip still has to glide.</summary>
    float WayLeft => Math.Clamp(targetX, leftLimitSoft, rightLimitSoft) - contents.LocalPosition.X;

    /// <summary>How much of the row the child sees.</summary>
    float Seen => Math.Min(iSystem.cameraSize.X, Width);

    static LerpFunction direct => new(Easing.Linear, 1);

    static LerpFunction bounceBack => new(Easing.EaseOutCubic, 0.05f);

    public override void Init()
    {
        (id, isStatic) = (ID.CLOTH_WARDROBE, true);
        if (window != null) masked = new(window, part => part.IsWithin(contents));
        if (ribbon != null) masked?.Cover(ribbon.Node);
    }

    /// <summary>What is longer than the gowns would stick out above the rail.</summary>
    public override bool Suits(IObject thing) => thing is Outfit || thing.Height <= -verticalAlignment;

    public override bool Accepts(IObject thing) => true;

    public override void IUpdate()
    {
        base.IUpdate();
        masked?.Update();
        TieUp();
        bool isPulled = dragPointerId != EMPTY;
        secondsStill += Stage.TickSeconds;
        if (!isPulled) targetX = Math.Clamp(targetX, leftLimitSoft, rightLimitSoft);
        float x = contents.LocalPosition.X, way = targetX - x;
        if (way != 0) Slide(Math.Clamp(isPulled || Math.Abs(way) < NearlyThere ? targetX : x + way * Glide, leftLimit, rightLimit));
    }

    /// <summary>What hangs there has no say of its own about fingers.</summary>
    public bool Conceals(IObject thing, Vector2 point) => thing.Node.IsWithin(contents);

    public IObject? GetDragObject(Vector2 point) => list.FirstOrDefault(item => item.TouchCollider.Contains(point));

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (dragPointerId != EMPTY) return null;
        (dragPointerId, dragObject) = (pointerId, GetDragObject(point));
        grip = contents.Position.X - point.X;
        targetX = contents.LocalPosition.X;
        currentTouchX = lastTouchX = point.X;
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (pointerId != dragPointerId) return null;
        if (dragObject.Value is { } item)
        {
            Forget();
            new AnalyticsManager.Builder("Cloth_Selected").Add("Name", item.Name).Send();
            RemoveIObject(item);
            UpdatePositions(bounceBack);
            return item.OnPointerDown(point, pointerId);
        }
        (lastTouchX, currentTouchX, secondsStill) = (currentTouchX, point.X, 0);
        targetX = contents.Parent!.ToLocal(contents.Position.SetX(point.X + grip)).X;
        return this;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId != dragPointerId) return null;
        if (secondsStill < FlingFadesIn) targetX += (currentTouchX - lastTouchX) * Fling;
        Forget();
        return this;
    }

    /// <summary>What is tapped there gives a little.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        (GetDragObject(point) ?? this).Squash();
        PlaySound("soft impact");
        return true;
    }

    protected override void Receive(IObject thing)
    {
        thing.SetISystem(iSystem);
        list.Remove(thing);
        float x = thing.Position.X;
        AddIObject(thing, list.TakeWhile(item => item.Position.X <= x).Count());
        UpdatePositions(bounceBack);
        if (iSystem.IsRestoring) return;
        // The row has grown, and goes on until the newcomer is in sight.
        float place = PlaceOf(list.TakeWhile(item => item != thing).Count()), end = (Seen - offsetBetweenObjects) / 2;
        targetX = Math.Clamp(targetX, -end - place, end - place);
    }

    public void AddIObject(IObject item, int index)
    {
        item.SetParent(this, contents);
        item.LocalRotation = 0;
        list.Insert(Math.Clamp(index, 0, list.Count), item);
        (item as Outfit)?.Unfold();
        masked?.Cover(item.Node);
    }

    public void RemoveIObject(IObject item)
    {
        item.SetParent(null);
        item.StopAllCorotineOnObject();
        list.Remove(item);
    }

    /// <summary>Whoever else takes a thing off it leaves no gap either.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child is IObject item && list.Remove(item)) UpdatePositions(bounceBack);
    }

    /// <summary>Lays the row out about the strip's middle. One that is shorter than what is seen of the rack stays in its middle.</summary>
    public void UpdatePositions(LerpFunction? curve = null)
    {
        float half = offsetBetweenObjects * list.Count / 2, seen = Seen / 2;
        (leftLimit, rightLimit) = (-half, half);
        (leftLimitSoft, rightLimitSoft) = (Math.Min(seen - half, 0), Math.Max(half - seen, 0));
        foreach (var (place, item) in list.Index())
        {
            float x = PlaceOf(place), y = verticalAlignment - item.TouchCollider.shape.Bounds.Bottom;
            item.MoveTo(new(x, y, -1), curve ?? direct, isLocal: true);
        }
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        node["children"] = list.ToItems();
        node["x"] = contents.LocalPosition.X;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChildren(node, item => AddIObject(item, list.Count));
        UpdatePositions();
        targetX = Math.Clamp(node.Number("x") ?? 0, leftLimitSoft, rightLimitSoft);
        Slide(targetX);
    }

    void TieUp()
    {
        if (ribbon == null) return;
        ribbon.points.Clear();
        for (int place = 0; place < list.Count; place++)
        {
            if (list[place] is Outfit) continue;
            var box = list[place].MainCollider.shape.Bounds;
            var knot = (list[place].LocalPosition - ribbon.Node.LocalPosition).AsVector2() + new Vector2(box.Centre.X, box.Top - Knot);
            Vector2 rail = new(knot.X, 0), side = new(Math.Min(box.Size.X, Loop) / 2, 0);
            ribbon.points.AddRange(rail, knot - side, knot + side, rail);
        }
    }

    /// <summary>From the strip's middle.</summary>
    float PlaceOf(int index) => offsetBetweenObjects * (index + 0.5f - list.Count / 2f);

    void Forget() => (dragPointerId, dragObject) = (EMPTY, null);

    void Slide(float x) => contents.LocalPosition = contents.LocalPosition.SetX(x);
}
