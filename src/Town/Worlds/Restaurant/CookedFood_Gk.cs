using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// A dish of this kitchen; merge recipes know it as meat. The oven gives it its other look, and a stove serves it in the look of what has
/// been cooked. Both are saved.
/// </summary>
public sealed class CookedFood_Gk : CookableFood
{
    /// <summary>All that it can be when a stove serves it.</summary>
    public List<Sprite> dishes = [];

    /// <summary>What a knife makes of each dish, in the same order.</summary>
    public List<Template> halves = [];

    public CookedFood_Gk() => mergerID = MergeID.MEAT;

    /// <summary>It becomes that one of its dishes.</summary>
    public void Dress(Sprite dish)
    {
        _renderer!.sprite = dish;
        cuttedPrefab = halves.ElementAtOrDefault(dishes.FindIndex(known => known.Name == dish.Name)) ?? cuttedPrefab;
    }

    [Saved("dish", OnlyIfSet = true)]
    string? Dish
    {
        get => dishes.Count > 0 ? _renderer?.sprite?.Name : null;
        set
        {
            if (dishes.Find(dish => dish.Name == value) is { } saved) Dress(saved);
        }
    }
}
