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
