using Wuvi.Kit.Food;

namespace Wuvi.Worlds.Restaurant;

/// <summary>A dish of this kitchen. The oven gives it its other look, in which it is eaten; merge recipes know it as meat.</summary>
public sealed class CookedFood_Gk : IOEatableItem
{
    /// <summary>The hidden layer with its look from the oven; a dish that has none only gets hot.</summary>
    [Own] public SpriteRenderer? cooked;

    /// <summary>What a knife makes of it once it has been in the oven.</summary>
    public Template? slice;

    public CookedFood_Gk() => mergerID = MergeID.MEAT;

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

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (IsCooked) node?["cooked"] = true;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        IsCooked = node.Flag("cooked");
    }

    protected override void UseUp()
    {
        IsCooked = false;
        base.UseUp();
    }
}
