using Wuvi.Kit.Ways;

namespace Wuvi.Kit.Shopping;

/// <summary>A cart that turns to face the way it is pushed, and rattles. What is in its baskets goes along.</summary>
public sealed class IOSimpleTrolley : IObject, IWheeled
{
    /// <summary>Heard while it is pushed.</summary>
    public AudioObject movingSound = new();

    /// <summary>For a child that rides along.</summary>
    [Own] public IOChair? seat;

    [Own] AudioSource source = null!;
    Heading heading;

    /// <summary>It is drawn facing left. Whatever it was put onto may have turned it round.</summary>
    bool isPointingRight => LocalScale.X < 0;

    /// <summary>Its own, also in a shut cupboard, and not those of a shut box that rides on it.</summary>
    IEnumerable<IOBasket> Baskets => Node.GetAllBelow<IOBasket>(includeInactive: true)
        .Where(basket => basket.PrefabGuid == "" && basket.Node.Parent!.GetAbove<IObject>() == this);

    public override void Init()
    {
        id = ID.SIMPLETROLLEY;
        onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.BOUNDARIES, ID.GAP);
        source = Node.Add<AudioSource>();
        seat?.SetParent(this, seat.Node.Parent);
    }

    public override void OnChildRemoved(IEntity child) => child.Node.LocalTurn = 0;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        heading = new(Position.X, isPointingRight);
        return base.OnPointerDown(point, pointerId);
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (IsSelected && !source.IsPlaying) PlayMovingSound();
        return base.OnPointerDrag(point, pointerId);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) source.Stop();
        return base.OnPointerUp(point, pointerId);
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (IsCarried) MoveTrolley(heading.IsRightAt(position.X));
        return base.OnPositionUpdate(position);
    }

    /// <summary>Faces right or left, at its full size: a shelf that it has just left may still be turning it back.</summary>
    public void MoveTrolley(bool dir)
    {
        var facing = new Vector2(dir ? -1 : 1, 1);
        if (LocalScale != facing) LocalScale = facing;
    }

    public void PlayMovingSound() => movingSound.PlayOn(source, iSystem.Audio);

    [Saved("right")]
    bool IsPointingRight
    {
        get => isPointingRight;
        set => MoveTrolley(value);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = new JsonArray([.. Baskets.Select(basket => basket.ToJSONSafely()).OfType<JsonNode>()]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        seat?.SetISystem(iSystem);
        base.FromJSON(node);
        foreach (var saved in node.Items("children"))
            Baskets.FirstOrDefault(basket => basket.Name == saved.Text("name"))?.FromJSON(saved);
    }
}
