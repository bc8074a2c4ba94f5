using Wuvi.Characters;
using Wuvi.Creator.Catalogue;

namespace Wuvi.Creator;

/// <summary>
/// The chamber: somebody stands in its middle, and each picture that the child taps is worn at once. Pictures come in pages of nine.
/// </summary>
public sealed partial class CharacterCreator : CharacterCreatorBase, ILateUpdates
{
    const string Excited = "Excited Animation";

    static readonly Dictionary<string, string?> reactions = new()
    {
        ["MaleShirt"] = "Looking Shirt", ["MaleTShirt"] = "Looking Shirt", ["MaleFormal"] = "Looking Shirt",
        ["MaleSweatShirt"] = "Looking Shirt", ["MaleSleevelessShirt"] = "Looking Shirt", ["FemaleShirt"] = "Looking Shirt",
        ["MalePant"] = "Looking Pant", ["MaleShorts"] = "Looking Pant", ["MaleCargoShorts"] = "Looking Pant",
        ["FemalePant"] = "Looking Pant",
        ["Shoes"] = "Looking Shoes", ["MaleHair"] = "Looking Hair", ["FemaleHair"] = "Looking Hair", ["Beard"] = "Looking Beard",
        ["EyeWear"] = Excited, ["MaskWear"] = Excited, ["Goggles"] = Excited,
        ["HeadWear"] = Excited, ["Hats"] = Excited, ["Caps"] = Excited, ["Crowns"] = Excited, ["Cape"] = Excited, ["Drape"] = Excited,
        ["Mouth"] = Excited, ["Nose"] = Excited, ["Eyes"] = Excited, ["Eyebrows"] = Excited,
        ["Skin"] = Excited, ["HairColor"] = Excited, ["BeardColor"] = Excited,
    };

    /// <summary>All buttons. They make room while the drawer is open, for then the view sinks.</summary>
    [Own] public Node canvas = null!;

    /// <summary>Turn the pages; each is there only while there is a page that way.</summary>
    [Own] public Button forwardButton = null!, backwardButton = null!;

    /// <summary>The open category.</summary>
    [Own] CreatorCategory categoryObj = null!;

    protected override IReadOnlyDictionary<string, string?> Reactions => reactions;

    CharacterAssetManager Catalogue => (CharacterAssetManager)characterAssetManager;

    public override void Init(InteractiveSystem system)
    {
        base.Init(system);
        // Whoever is dressed is no part of the furniture.
        selectedCharacter.SetParent(system.Node);
        OnCategorySelected(firstCategory);
    }

    public override void OnCategorySelected(CreatorCategory category)
    {
        Catalogue.startIndex = 0;
        categoryObj = category;
        base.OnCategorySelected(category);
        ToggleButtons();
    }

    /// <summary>Whoever taps the hat wants to see hats.</summary>
    public void OnTabOpened(CharacterCreatorCategoryUI tab)
    {
        if (!categoryObj.Node.IsWithin(tab.Node)) OnCategorySelected(tab.Node.GetBelow<CreatorCategory>(includeInactive: true)!);
    }

    public void UpdateAsset(bool isIncrement)
    {
        Catalogue.startIndex += isIncrement ? CharacterAssetManager.PageSize : -CharacterAssetManager.PageSize;
        ShowPage(categoryObj.Name);
        ToggleButtons();
    }

    public void LateUpdate()
    {
        float shown = 1 - (Drawer?.Openness ?? 0);
        canvas.SetActive(shown > 0.5f);
        canvas.Flourish.Alpha = Math.Clamp(2 * shown - 1, 0, 1);
    }

    protected override void ToggleSelectedItemUI(CreatorCategory category)
    {
        if (category == lastSelectedCategoryObject.Value) return;
        var before = lastSelectedCategoryObject.Value?.Node.GetAbove<CharacterCreatorCategoryUI>();
        var now = category.Node.GetAbove<CharacterCreatorCategoryUI>()!;
        if (before != now && before is { isTabOpen: true }) before.TaskOnClick();
        lastSelectedCategoryObject = category;
        lastSelectedCategoryBG.Value?.sprite = Catalogue.unselectedSubCategory;
        before?.mainBG.sprite = Catalogue.unselectedCategory;
        lastSelectedCategoryBG = category.Get<SpriteRenderer>();
        lastSelectedCategoryBG.Value!.sprite = Catalogue.selectedSubCategory;
        now.mainBG.sprite = Catalogue.selectedCategory;
    }

    protected override void OnItemSelected(WearableAsset? asset, Action<Button>? action, Button item)
    {
        iSystem.Audio.PlayOneShot(characterSwitchSound);
        beforeReset = null;
        base.OnItemSelected(asset, action, item);
        // Written with the scene as soon as the finger is gone.
        if (character.Value is { } person) Drawer?.database.SaveCustomCharacter(person);
    }

    void ToggleButtons()
    {
        forwardButton.Node.SetActive(Catalogue.totalAssets - Catalogue.startIndex > CharacterAssetManager.PageSize);
        backwardButton.Node.SetActive(Catalogue.startIndex > 0);
    }
}
