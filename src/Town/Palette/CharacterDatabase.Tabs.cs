using Wuvi.Shell.Travel;

namespace Wuvi.Palette;

public enum CharacterType { ADULT, KID, BABY, PET }

// The lists that the drawer shows: of the worlds, of those that the child has created, and of those that it played with last.
public sealed partial class CharacterDatabase
{
    public const string CUSTOM_CHARACTERS_TAB_FILE = "FavouritesTab.json";

    /// <summary>Nobody: the empty figure that leads into the creator.</summary>
    public const string Silhouette = "CharacterBehaviour/SILHOUETTE";

    const string SlotPrefix = "CharacterBehaviour/SLOT_", InSceneFolder = "CharacterBehaviour/InSceneCreator";
    const int Slots = 3;

    readonly SavedFile favouritesFile = new(CUSTOM_CHARACTERS_TAB_FILE);
    readonly PaletteTab allCustomCharacters = new([]);
    readonly OrderedDictionary<IslandNames, List<string>> customGUIDs = [];
    [Own] readonly List<CharacterPaletteData> data = [];
    int currentIndex;

    public CharacterType currentType { get; private set; }

    /// <summary>Its people come first in every tab, if it has any of its own.</summary>
    public CharacterPaletteData CurrentWorld => data[currentIndex];

    /// <summary>All but the last two, which only gather people.</summary>
    IEnumerable<CharacterPaletteData> OwnLists => data.SkipLast(2);

    public void LoadTabs(CharacterPaletteData[] worlds, bool isInCreator)
    {
        if (!isInCreator) allCustomCharacters.Add(Silhouette);
        for (int slot = 0; slot < Slots; slot++) allCustomCharacters.Add(SlotPrefix + slot);
        // A draft that a power cut has left beside them is nobody.
        foreach (var world in Enum.GetValues<IslandNames>())
            customGUIDs[world] =
                [.. StorageManager.FilesIn($"{InSceneFolder}/{world}").Where(id => Guid.TryParse(Path.GetFileName(id), out _))];

        data.AddRange(worlds);
        data.AddRange([new() { island = IslandNames.CharacterCreator }, new() { island = IslandNames.Recent_Characters }]);
    }

    public PaletteTab GetTab(TabType types) => new(types switch
    {
        TabType.Created =>
        [
            .. GetCharacterGuidsFromIsland(IslandNames.CharacterCreator), .. GetCharacterGuidsFromIsland(IslandNames.Recent_Characters),
            .. customGUIDs.Values.SelectMany(ids => ids),
        ],
        TabType.Recent => GetCharacterGuidsFromIsland(IslandNames.Recent_Characters),
        _ => OwnLists.OrderBy(world => world != CurrentWorld).SelectMany(world => world.GuidsOf(types)),
    });

    public PaletteTab GetCustomCharactersTab() => new(allCustomCharacters.characters);

    /// <summary>The GUID for somebody who is made in a room, and lives in its world from then on.</summary>
    public static string NewGuidIn(IslandNames world) => $"{InSceneFolder}/{world}/{Guid.NewGuid()}";

    /// <summary>All who were made in the rooms of that world.</summary>
    public IReadOnlyList<string> MadeIn(IslandNames world) => customGUIDs[world];

    /// <summary>The id tells the world in which she was made, whichever the drawer shows first.</summary>
    public void AddCustomCharacterGuid(string slotId) =>
        customGUIDs[Enum.TryParse(slotId.Split('/').ElementAtOrDefault(2), out IslandNames world) ? world : IslandNames.None].Add(slotId);

    /// <summary>To the next world with people of its own.</summary>
    public void ToggleWorld()
    {
        List<CharacterPaletteData> worlds = [.. OwnLists];
        if (worlds.Count > 0) currentIndex = data.IndexOf(worlds[(worlds.IndexOf(CurrentWorld) + 1) % worlds.Count]);
    }

    public Template? GetCurrentWorldIconAnimation() => CurrentWorld.worldIconAnimation;

    /// <summary>A world without people changes nothing.</summary>
    public void SetWorld(IslandNames island)
    {
        if (data.FindIndex(world => world.island == island) is >= 0 and var index) currentIndex = index;
    }

    /// <summary>Whom the child has created, and with whom it has played last, changes as it plays.</summary>
    public IEnumerable<string> GetCharacterGuidsFromIsland(IslandNames island) => island switch
    {
        IslandNames.CharacterCreator => allCustomCharacters.characters,
        IslandNames.Recent_Characters => InteractiveSystem.RecentCharacters,
        _ => data.Find(world => world.island == island)?.GuidsOf(TabType.All) ?? [],
    };

    public void SetCharacterType(CharacterType type) => currentType = type;

    /// <summary>Between adults and kids; false for any other type.</summary>
    public bool ToggleCharacterType()
    {
        if (currentType is not (CharacterType.ADULT or CharacterType.KID)) return false;
        currentType = currentType == CharacterType.ADULT ? CharacterType.KID : CharacterType.ADULT;
        return true;
    }

    JsonArray Favourites => new([.. allCustomCharacters.characters.Select(id => JsonValue.Create(id))]);
}
