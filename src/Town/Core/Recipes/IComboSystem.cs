namespace Wuvi.Core.Recipes;

/// <summary>Two particular things that make a third, whichever is dropped on which.</summary>
[Settings]
public sealed class IComboSetup
{
    /// <summary>The two ingredients.</summary>
    public Template interactee = null!, interactor = null!;

    /// <summary>What the two ingredients make.</summary>
    public Template preparedObj = null!;

    public bool Matches(IEntity a, IEntity b) => (a.PrefabGuid, b.PrefabGuid) == (interactee.Guid, interactor.Guid)
        || (b.PrefabGuid, a.PrefabGuid) == (interactee.Guid, interactor.Guid);
}

/// <summary>The combinations of one scene.</summary>
public sealed class IComboSystem : Component, IHasNeeds
{
    /// <summary>The first that matches counts.</summary>
    public List<IComboSetup> combinations = [];

    public void AddTo(Needs needs)
    {
        if (combinations.Count > 0) needs.AddByGuid(Fanfare.TemplateGuid);
    }

    public bool Knows(IEntity a, IEntity b) => combinations.Exists(recipe => recipe.Matches(a, b));

    /// <summary>
    /// Whether the one would combine with the other just now. Ingredients come back and drop by themselves: were that to count, two that
    /// began side by side would combine for ever.
    /// </summary>
    public bool Combines(IEntity interactee, IEntity interactor) =>
        interactee is IObject { HeldAt: not null } && Knows(interactee, interactor) && interactor.IsAtHand();

    /// <summary>The result takes the place of the entity that was dropped on; both ingredients go to the trash.</summary>
    public bool HandleCombination(IEntity interactee, IEntity interactor)
    {
        if (!Combines(interactee, interactor)) return false;
        var (found, system) = (combinations.Find(recipe => recipe.Matches(interactee, interactor))!, interactor.GetISystem()!);
        var made = Making.Make(found.preparedObj.Get<IObject>()!, interactee, interactor, ingredient =>
        {
            if (ingredient is IObject thing) system.Trash.Dump(thing);
        });
        // Its ingredients come back, so it does not.
        (made as IOSimple)?.MarkAsMade();
        return true;
    }
}
