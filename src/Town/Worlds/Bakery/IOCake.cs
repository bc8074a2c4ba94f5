using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Bakery;

/// <summary>A cake that the stations of the cake line decorate. Wherever it goes it keeps its cream and toppings.</summary>
public sealed class IOCake : IOEatableItem
{
    /// <summary>What is on it, and nothing at first.</summary>
    [Own] public SpriteRenderer cream = null!, upperTopping = null!, lowerTopping = null!;

    public override void Init()
    {
        base.Init();
        id = ID.CAKE;
        onReleaseFilter.AddInteractors(ID.CAKEWRAPPER);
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
