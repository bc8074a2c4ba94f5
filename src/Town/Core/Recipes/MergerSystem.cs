namespace Wuvi.Core.Recipes;

/// <summary>Any two things with these merge ids make the template at <see cref="path"/>.</summary>
[Settings]
public sealed class MergeItems
{
    /// <summary>The two ingredients.</summary>
    public MergeID A, B;

    /// <summary>The result's file, such as "food/burger.json".</summary>
    public string path = "";
}

/// <summary>The merges of the whole town, kept in the template "kit/merges".</summary>
public sealed class MergerScriptable : Component
{
    /// <summary>The first that matches counts.</summary>
    public List<MergeItems> mergerItems = [];
}

/// <summary>Carries out the town's merges in one scene.</summary>
public sealed class MergerSystem : Component
{
    /// <summary>The result, which stands where the entity that was dropped on stood; both ingredients are gone.</summary>
    public IEntity? OnMergerSystem(IEntity interactee, IEntity interactor)
    {
        if (!interactor.IsAtHand()) return null;
        var pair = (interactee.MergeId, interactor.MergeId);
        var recipes = AssetLoader.instance.mergerScriptableObject?.mergerItems;
        if (recipes?.Find(recipe => pair == (recipe.A, recipe.B) || pair == (recipe.B, recipe.A)) is not { } found) return null;
        if (AssetLoader.instance.LoadAssetByPath<IEntity>(found.path) is not { } template)
        {
            Log.Error(found.path);
            return null;
        }
        return Making.Make(template, interactee, interactor, ingredient =>
        {
            ingredient.GetISystem()!.Ledger.UsedUp(ingredient);
            ingredient.SetParent(null);
            ingredient.Node.SetActive(false);
        });
    }
}
