namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>
/// The picture of a dish that can be chosen, as it is served. Each ingredient's place then shows what belongs into that dish.
/// </summary>
public sealed class MainItemMinigame_QD : IOTapTarget
{
    /// <summary>With more in the pan than this, the dish is settled.</summary>
    const int MostBeforeItIsSettled = 2;

    /// <summary>What marks the chosen dish, one for each.</summary>
    [Own] public List<Node> selectedSprite = [];

    /// <summary>The places of the ingredients, in their order.</summary>
    [Own] public List<IngredientsMinigame_QD> itemIngridients = [];

    /// <summary>The pan in which it is cooked.</summary>
    [Own] public CookingPan_QD pan = null!;

    /// <summary>Its number, from 0 to 3. The third is a soup.</summary>
    public int MainItem;

    /// <summary>Its place among the others.</summary>
    public int sorting;

    /// <summary>It is the dish that will be served.</summary>
    public bool selected { get; private set; }

    /// <summary>
    /// Another dish can be chosen until the pan is half full. Once something is in it, the ingredients stay those of the first one.
    /// </summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (pan.Count > MostBeforeItIsSettled)
        {
            if (!selected) Node.SayNo();
            return selected;
        }
        Squash(2);
        PlaySound("option-change");
        if (pan.Count == 0) Choose();
        else Select();
        return true;
    }

    /// <summary>It is cooked next, from its first ingredient on.</summary>
    public void Choose()
    {
        foreach (var other in pan.mainItems) other.ResetItem();
        Select();
        UpdateItem();
        NextItem(0);
    }

    /// <summary>Every place shows its ingredient for this dish.</summary>
    public void UpdateItem()
    {
        foreach (var row in itemIngridients)
            if (AlternativeFor(row.Ingridients_QD) is { } alternative) WaitForUpdate(row, alternative);
    }

    /// <summary>Now it is the turn of the ingredient with that place, and of no other. Past the last one all are locked.</summary>
    public void NextItem(int step)
    {
        Log.Info($"{step}");
        foreach (var (place, row) in itemIngridients.Index())
        {
            row.SelectedSprite.Show(place == step);
            if (place == step) row.Selected();
            else row.Deselect();
        }
    }

    public void WaitForUpdate(IngredientsMinigame_QD row, int value)
    {
        row.ingredientCount = value;
        row.UpdateIngredient();
        Log.Info($"Mainitem{value} {row.Name}");
    }

    /// <summary>It is no longer chosen.</summary>
    public void ResetItem()
    {
        selected = false;
        selectedSprite.ElementAtOrDefault(MainItem)?.Show(false);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (MainItem >= selectedSprite.Count) check.Mistake(nameof(selectedSprite), "it needs a mark for each dish");
    }

    void Select()
    {
        foreach (var item in pan.mainItems) item.selected = item == this;
        selectedSprite.ShowOnly(MainItem);
    }

    int? AlternativeFor(ingridients_QD kind) => kind switch
    {
        ingridients_QD.mainitem => MainItem switch { 1 => 1, 3 => 2, _ => 0 },
        ingridients_QD.vegy => MainItem,
        ingridients_QD.other => MainItem == 1 ? 1 : 0,
        _ => null,
    };
}

/// <summary>What an ingredient is there for.</summary>
public enum ingridients_QD { vegy, mainitem, other, water, masala, egg }
