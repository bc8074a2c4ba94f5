using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// A cupcake with the look that the child has chosen: the first layer of its drawing is the cake, the second its topping.
/// </summary>
public sealed class IOCupcake : IOEatableItem
{
    const string CakeKey = "cake", ToppingKey = "topping";

    /// <summary>The cakes that there are.</summary>
    public List<Sprite> cakes = [];

    /// <summary>What a knife makes of each cake, in the same order.</summary>
    public List<Template> halves = [];

    [field: Own] SpriteRenderer Cake => field ??= Node.Children[0].Get<SpriteRenderer>()!;

    [field: Own] SpriteRenderer Topping => field ??= Node.Children[1].Get<SpriteRenderer>()!;

    /// <summary>Without a topping it has none.</summary>
    public void Dress(Sprite cake, Sprite? topping)
    {
        (Cake.sprite, Topping.sprite) = (cake, topping);
        cuttedPrefab = halves.ElementAtOrDefault(cakes.FindIndex(known => known.Name == cake.Name)) ?? cuttedPrefab;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?[CakeKey] = Cake.sprite?.Name;
        if (Topping.sprite != null) node?[ToppingKey] = Topping.sprite.Name;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (AssetLoader.instance.LoadAssetByGUID<Sprite>(node.Text(CakeKey)) is { } cake)
            Dress(cake, AssetLoader.instance.LoadAssetByGUID<Sprite>(node.Text(ToppingKey)));
    }
}
