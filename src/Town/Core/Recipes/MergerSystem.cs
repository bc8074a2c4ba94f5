namespace Wuvi.Core.Recipes;

/// <summary>Any two things that are these ingredients make the template at <see cref="path"/>.</summary>
[Settings]
public sealed class MergeItems
{
    /// <summary>The two ingredients.</summary>
    public MergeID A, B;

    /// <summary>In place of a merge id, the whole GUID of the one template that is meant.</summary>
    public string guidA = "", guidB = "";

    /// <summary>The result's file, such as "food/burger.json".</summary>
    public string path = "";

    public bool Takes(IEntity a, IEntity b) => Is(a, A, guidA) && Is(b, B, guidB);

    public bool IsPossibleWith(List<IEntity> things) => things.Exists(a => Is(a, A, guidA)) && things.Exists(b => Is(b, B, guidB));

    /// <summary>A template has only the id that content gave it.</summary>
    static bool Is(IEntity thing, MergeID id, string guid) => guid != ""
        ? thing.prefabGuid == guid
        : id != MergeID.DEFAULT && id == (thing is IOSimple { Node.Stage: null } template ? template.mergerID : thing.MergeId);
}

/// <summary>Carries out the town's merges in one scene.</summary>
public sealed class MergerSystem : Component, IHasNeeds
{
    /// <summary>Of all the town's merges, only those whose ingredients are here or can be made here.</summary>
    public void AddTo(Needs needs)
    {
        var things = needs.All<IEntity>();
        foreach (var recipe in AssetLoader.instance.mergerScriptableObject.mergerItems.Where(recipe => recipe.IsPossibleWith(things)))
        {
            needs.Add(AssetLoader.instance.LoadAssetByPath<Template>(recipe.path));
            needs.AddByGuid(Fanfare.TemplateGuid);
        }
    }

    /// <summary>What the two would make just now; none for most. To ask changes nothing.</summary>
    public IEntity? ResultOf(IEntity interactee, IEntity interactor)
    {
        var recipe = AssetLoader.instance.mergerScriptableObject.mergerItems
            .Find(recipe => recipe.Takes(interactee, interactor) || recipe.Takes(interactor, interactee));
        if (recipe == null || !interactor.IsAtHand()) return null;
        var template = AssetLoader.instance.LoadAssetByPath<IEntity>(recipe.path);
        if (template == null) Log.Error($"a {MergerScriptable.FileName}.json makes \"{recipe.path}\", and there is no such file");
        return template;
    }

    /// <summary>The result, which stands where the entity that was dropped on stood; both ingredients are gone.</summary>
    public IEntity? OnMergerSystem(IEntity interactee, IEntity interactor)
    {
        if (ResultOf(interactee, interactor) is not { } template) return null;
        return Making.Make(template, interactee, interactor, ingredient =>
        {
            ingredient.GetISystem()!.Ledger.UsedUp(ingredient);
            ingredient.SetParent(null);
            ingredient.Node.SetActive(false);
        });
    }
}
