using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// A cupcake with the look that the child has chosen: the first layer of its drawing is the cake, the second its topping.
/// </summary>
public sealed class IOCupcake : IOEatableItem
{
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

    /// <summary>The topping follows it in the file.</summary>
    [Saved("cake")]
    Sprite? CakeLook
    {
        get => Cake.sprite;
        set => Dress(value!, topping: null);
    }

    [Saved("topping", OnlyIfSet = true)]
    Sprite? ToppingLook
    {
        get => Topping.sprite;
        set => Topping.sprite = value;
    }
}
