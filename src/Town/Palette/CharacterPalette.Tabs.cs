using Wuvi.Shell.Travel;

namespace Wuvi.Palette;

// Which tab is shown. A button that leads to nobody is not there.
public sealed partial class CharacterPalette
{
    /// <summary>The faces that choose a tab.</summary>
    [Own] public CategoryBar bar = null!;

    /// <summary>Lets the next world's people come first.</summary>
    [Own] public Button worldBtn = null!;

    [Own] CharacterPaletteData[] data = [];
    PaletteTab? currentTab;
    TabType currentCharacterCategoryIndex;
    Link<Node> worldIcon;
    bool isInCreator;

    /// <summary>Where the silhouette leads; none while the town has no creator.</summary>
    public static string? CreatorScene => GameManager_2.Instance.GameSceneData.ScenesOf(IslandNames.CharacterCreator).FirstOrDefault();

    /// <summary>Whoever is tapped comes to be dressed.</summary>
    public bool IsCharacterCreatorMode => CharacterCreator is { IsCreatorMode: true };

    /// <summary>The people of a tab who are not in the scene.</summary>
    public IEnumerable<string> Waiting(PaletteTab tab) =>
        tab.characters.Except(CurrentGameSystem.paletteObjects.Select(someone => someone.PreferredGuid));

    public void SetCurrentTab(PaletteTab tab) => content.SetObjects(currentTab = tab);

    public void ToggleCharacters(TabType types)
    {
        if (types != currentCharacterCategoryIndex) ManageCharacters(types);
    }

    public void ManageCharacters(TabType types)
    {
        if (!Offers(types))
        {
            ShowButtons();
            types = TabType.All;
        }
        bar.Choose(currentCharacterCategoryIndex = types);
        if (bar.Chosen is { } button) Log.Info($"Clicked on : {button.Name}");
        SetCurrentTab(database.GetTab(types));
    }

    public IslandNames GetCurrentIslandName() => database.CurrentWorld.island;

    /// <summary>Shows the people whom the child has made; on their stage also those who live there.</summary>
    public void ToggleFavourites()
    {
        database.SetWorld(IslandNames.CharacterCreator);
        var tab = database.GetCustomCharactersTab();
        SetCurrentTab(IsCharacterCreatorMode ? tab : new([.. tab.characters, .. database.CurrentWorld.GuidsOf(TabType.All)]));
    }

    public void ToggleWorld()
    {
        database.ToggleWorld();
        ShowButtons();
        ManageCharacters(currentCharacterCategoryIndex);
    }

    IDressingStage? CharacterCreator => iSystem as IDressingStage;

    bool HasAnybody(PaletteTab? tab) => tab != null && Waiting(tab).Any();

    bool Offers(TabType types) => (types != TabType.Created || CreatorScene != null) && HasAnybody(database.GetTab(types));

    /// <summary>It stays as the child left it, unless nobody is left there. At first it shows those who were played with last.</summary>
    void OfferSomebody()
    {
        ShowButtons();
        if (HasAnybody(currentTab)) return;
        if (isInCreator) ToggleFavourites();
        else ManageCharacters(currentTab != null ? TabType.All : Offers(TabType.Recent) ? TabType.Recent : TabType.TeenMale);
    }

    void WireButtons()
    {
        worldBtn.Clicked += ToggleWorld;
        foreach (var button in bar.Buttons)
        {
            button.sound ??= worldBtn.sound;
            button.Clicked += () => ToggleCharacters(button.types);
        }
    }

    void ShowButtons()
    {
        bar.Node.SetActive(!isInCreator);
        foreach (var button in bar.Buttons) button.Node.SetActive(Offers(button.types));
        worldBtn.Node.SetActive(data.Length > 1 && !isInCreator);
        worldIcon.Value?.Destroy();
        worldIcon = database.GetCurrentWorldIconAnimation()
            ?.Instantiate(worldBtn.Node, worldBtn.Node.Position - Vector3.UnitZ * Units.LayerDepth);
        bar.Scroll(0);
    }
}
