namespace Wuvi.Palette;

/// <summary>Makes each person once for a scene, as it was saved last, and saves everybody.</summary>
public sealed partial class CharacterDatabase(InteractiveSystem iSystem)
{
    public const string CHARACTER_DATA_FILE = "CharacterPalette.json";

    readonly SavedFile statesFile = new(CHARACTER_DATA_FILE), tabsFile = new(ISystemTab.SYSTEM_TABS_FILE);
    readonly Dictionary<string, Link<PaletteObject>> allCharacters = [];
    readonly Dictionary<string, string> notedStates = [];
    JsonObject characterStatesData = [];
    bool hasNews;

    /// <summary>The scene's lifts, gates, poles and trains.</summary>
    public IEnumerable<IPortal> Portals => iSystem.Node.All<IPortal>();

    /// <summary>All that people are read from.</summary>
    public static string[] Files => [CHARACTER_DATA_FILE, ISystemTab.SYSTEM_TABS_FILE];

    public void Load()
    {
        characterStatesData = statesFile.Read();
        ISystemTab.Init(tabsFile);
    }

    public void SaveAll((SavedFile, JsonNode) scene)
    {
        List<(SavedFile, JsonNode)> files = [scene, (tabsFile, ISystemTab.SaveAll()), (favouritesFile, Favourites)];
        // It may hold hundreds of people, and most saves come when nobody has moved.
        if (hasNews) files.Add((statesFile, characterStatesData));
        hasNews = false;
        SavedFile.WriteTogether(files);
    }

    /// <summary>Notes what she wears and holds, in memory; <see cref="SaveAll"/> writes it.</summary>
    public void SaveCharacterState(PaletteObject someone)
    {
        var state = someone.ToJSON();
        string text = state?.ToJsonString() ?? "";
        if (notedStates.GetValueOrDefault(someone.PreferredGuid) == text) return;
        (characterStatesData[someone.PreferredGuid], notedStates[someone.PreferredGuid], hasNews) = (state, text, true);
    }

    /// <summary>One that is made anew waits in the buffer: hidden, and not yet known to the scene.</summary>
    public PaletteObject? GetCharacterByGuid(string guid)
    {
        if (FetchCharacterFromCache(guid) is { } known) return known;
        if ((FillIfSlot(guid) ?? AssetLoader.instance.LoadAssetByGUID<PaletteObject>(guid)) is not { } template)
        {
            Log.Warning($"{guid} Not found");
            return null;
        }
        // Whom the child has made is no template, but already somebody.
        var someone = template.CustomizedGuid != ""
            ? template
            : Copier.Instantiate(template.Node, iSystem.Node, default).Get<PaletteObject>()!;
        PutCharacterInCache(guid, someone);
        PutInBuffer(someone, destroy: false);
        Log.Guard(someone, someone => someone.FromJSON(characterStatesData[guid]));
        return someone;
    }

    /// <summary>Fetches somebody, shown and registered under the scene's root.</summary>
    public PaletteObject? Bring(string guid)
    {
        if (GetCharacterByGuid(guid) is not { } someone) return null;
        someone.Node.SetActive(true);
        someone.SetISystem(iSystem);
        return someone;
    }

    public PaletteObject? FetchCharacterFromCache(string guid) => allCharacters.GetValueOrDefault(guid);

    public void PutCharacterInCache(string guid, PaletteObject someone) => allCharacters[guid] = someone;

    public void RemoveCharacterFromCache(string guid) => allCharacters.Remove(guid);

    public void PutInBuffer(PaletteObject someone, bool destroy)
    {
        someone.Node.SetActive(false);
        someone.Node.SetParent(iSystem.Node);
        if (!destroy) return;
        // It is only gone at the end of the tick, and must not be handed out meanwhile.
        RemoveCharacterFromCache(someone.PreferredGuid);
        someone.UnloadObject();
    }
}
