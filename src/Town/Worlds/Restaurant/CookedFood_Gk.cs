using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Restaurant;

/// <summary>
/// A dish of this kitchen; merge recipes know it as meat. The oven gives it its other look, in which it is eaten, and a stove serves it in the
/// look of what has been cooked. Both are saved.
/// </summary>
public sealed class CookedFood_Gk : IOEatableItem, IFresh
{
    const string DishKey = "dish";

    /// <summary>The hidden layer with its look from the oven; a dish that has none only gets hot.</summary>
    [Own] public SpriteRenderer? cooked;

    /// <summary>What a knife makes of it once it has been in the oven.</summary>
    public Template? slice;

    /// <summary>All that it can be when a stove serves it.</summary>
    public List<Sprite> dishes = [];

    /// <summary>What a knife makes of each.</summary>
    public List<Template> halves = [];

    public CookedFood_Gk() => mergerID = MergeID.MEAT;

    public bool IsFresh { get; set; }

    /// <summary>It has been in the oven. That is saved, and a fresh one comes back.</summary>
    public bool IsCooked
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            if (cooked != null) (_renderer!.sprite, cooked.sprite) = (cooked.sprite, _renderer.sprite);
            if (slice == null) return;
            cuttedPrefab = value ? slice : null;
            cutable = value;
        }
    }

    public override void Init()
    {
        base.Init();
        cutable = slice == null;
    }

    /// <summary>It becomes that one of its dishes.</summary>
    public void Dress(Sprite dish)
    {
        _renderer!.sprite = dish;
        cuttedPrefab = halves.ElementAtOrDefault(dishes.FindIndex(known => known.Name == dish.Name)) ?? cuttedPrefab;
    }

    public override void OnSelected()
    {
        IsFresh = false;
        base.OnSelected();
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (IsCooked) node?["cooked"] = true;
        if (dishes.Count > 0) node?[DishKey] = _renderer?.sprite?.Name;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        IsCooked = node.Flag("cooked");
        if (dishes.Find(dish => dish.Name == node.Text(DishKey)) is { } saved) Dress(saved);
    }

    protected override void UseUp()
    {
        IsCooked = false;
        base.UseUp();
    }
}
