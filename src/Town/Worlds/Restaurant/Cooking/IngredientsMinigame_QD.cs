namespace Wuvi.Worlds.Restaurant.Cooking;

/// <summary>The place of an ingredient. It shows one of several, depending on the dish.</summary>
public sealed class IngredientsMinigame_QD : IOTapTarget
{
    /// <summary>The ingredients that may be shown here.</summary>
    [Own] public List<FoodMinigame_QD> ingredients = [];

    /// <summary>What the ingredients here are there for.</summary>
    public ingridients_QD Ingridients_QD;

    /// <summary>A light that shines when it is the turn of what is here.</summary>
    [Own] public Node SelectedSprite = null!;

    /// <summary>The number of the one that it shows.</summary>
    public int ingredientCount { get; internal set; }

    public void UpdateIngredient()
    {
        Log.Info($"{ingredientCount}");
        foreach (var (place, ingredient) in ingredients.Index()) ingredient.Node.Show(place == ingredientCount);
    }

    /// <summary>Fingers may take them now.</summary>
    public void Selected() => SetUnlocked(true);

    /// <summary>They stay where they are, but what a finger holds already may still go into the pan.</summary>
    public void Deselect() => SetUnlocked(false);

    void SetUnlocked(bool isUnlocked)
    {
        foreach (var ingredient in ingredients)
            (ingredient.IsUnlocked, ingredient.Node.Flourish.Alpha) = (isUnlocked, isUnlocked ? 1 : 0.45f);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (ingredients.Count == 0) check.Mistake(nameof(ingredients), "it offers nothing");
    }
}
