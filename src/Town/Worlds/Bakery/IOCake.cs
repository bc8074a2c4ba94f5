using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Bakery;

/// <summary>A cake that the stations of the cake line decorate. Wherever it goes it keeps its cream and toppings.</summary>
public sealed class IOCake : IOEatableItem
{
    /// <summary>What is on it, and nothing at first.</summary>
    [Own] public SpriteRenderer cream = null!, upperTopping = null!, lowerTopping = null!;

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

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (node != null)
            foreach (var (key, layer) in Layers())
                if (layer.sprite != null) node[key] = layer.sprite.Name;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var (key, layer) in Layers())
            if (AssetLoader.instance.LoadAssetByGUID<Sprite>(node.Text(key)) is { } sprite) layer.sprite = sprite;
    }

    IEnumerable<(string Key, SpriteRenderer Layer)> Layers() =>
        [(nameof(cream), cream), (nameof(upperTopping), upperTopping), (nameof(lowerTopping), lowerTopping)];
}
