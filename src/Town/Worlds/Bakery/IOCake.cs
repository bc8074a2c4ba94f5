using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Bakery;

/// <summary>A cake, whole or cut, with what the stations of the cake line have put on it. Wherever it goes it keeps that.</summary>
public abstract class DecoratedCake : IOEatableItem
{
    /// <summary>What is on it, and nothing at first.</summary>
    [Own] public SpriteRenderer cream = null!, upperTopping = null!, lowerTopping = null!;

    /// <summary>What is on it, by the names under which it is saved.</summary>
    public IEnumerable<(string Key, SpriteRenderer Layer)> Layers =>
        [(nameof(cream), cream), (nameof(upperTopping), upperTopping), (nameof(lowerTopping), lowerTopping)];

    /// <summary>Candles that burn, and how they look when a tap has blown them out. The next lights them again.</summary>
    public Sprite burning = null!, blownOut = null!;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        bool isBurning = upperTopping.sprite?.Name == burning.Name;
        if (!isBurning && upperTopping.sprite?.Name != blownOut.Name) return base.OnTap(point, pointerId);
        upperTopping.sprite = isBurning ? blownOut : burning;
        iSystem.Audio.PlayOneShot(isBurning ? "poof" : "water color change chime");
        Squash();
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (node != null)
            foreach (var (key, layer) in Layers)
                if (layer.sprite != null) node[key] = layer.sprite.Name;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var (key, layer) in Layers)
            if (AssetLoader.instance.LoadAssetByGUID<Sprite>(node.Text(key)) is { } sprite) layer.sprite = sprite;
    }

    /// <summary>What is left of it, and its slices, have the same cream and toppings.</summary>
    protected override void PassOnLook(IOEatable piece)
    {
        base.PassOnLook(piece);
        if (piece is not DecoratedCake rest) return;
        foreach (var (layer, before) in rest.Layers.Zip(Layers)) layer.Layer.sprite = rest.Fit(before.Layer.sprite);
    }

    /// <summary>How that decoration looks on this.</summary>
    protected virtual Sprite? Fit(Sprite? decoration) => decoration;
}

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

/// <summary>What a knife makes of an <see cref="IOCake"/>.</summary>
public sealed class IOCakeSlices : DecoratedCake
{
    /// <summary>All that can be on a whole cake.</summary>
    public List<Sprite> onCake = [];

    /// <summary>How all that can be on a whole cake looks on slices, in the same order.</summary>
    public List<Sprite> onSlices = [];

    protected override Sprite? Fit(Sprite? decoration)
    {
        int look = onCake.FindIndex(sprite => sprite.Name == decoration?.Name);
        return look < 0 ? decoration : onSlices[look];
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (onCake.Count != onSlices.Count) check.Mistake(nameof(onSlices), "it needs a picture for each that can be on a cake");
    }
}
