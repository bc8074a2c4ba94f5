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
    [Own] CharacterPaletteData[] data = [];
    int currentIndex;

    public CharacterType currentType { get; private set; }

    /// <summary>Its people come first in every tab.</summary>
    public CharacterPaletteData CurrentWorld => data[currentIndex];

    public void LoadTabs(CharacterPaletteData[] worlds, bool isInCreator)
    {
        data = worlds;
        if (!isInCreator) allCustomCharacters.Add(Silhouette);
        for (int slot = 0; slot < Slots; slot++) allCustomCharacters.Add(SlotPrefix + slot);
        // A draft that a power cut has left beside them is nobody.
        foreach (var world in worlds)
            customGUIDs[world.island] =
                [.. StorageManager.FilesIn($"{InSceneFolder}/{world.island}").Where(id => Guid.TryParse(Path.GetFileName(id), out _))];
    }

    public PaletteTab GetTab(TabType types) => new(types switch
    {
        TabType.Created =>
            [.. allCustomCharacters.characters, .. InteractiveSystem.RecentCharacters, .. customGUIDs.Values.SelectMany(ids => ids)],
        TabType.Recent => InteractiveSystem.RecentCharacters,
        _ => data.Prepend(CurrentWorld).SelectMany(world => world.GuidsOf(types)),
    });

    public PaletteTab GetCustomCharactersTab() => new(allCustomCharacters.characters);

    public void AddCustomCharacterGuid(string slotId) => customGUIDs[CurrentWorld.island].Add(slotId);

    public void ToggleWorld() => currentIndex = (currentIndex + 1) % data.Length;

    /// <summary>A world without people of its own changes nothing.</summary>
    public void SetWorld(IslandNames island)
    {
        if (Array.FindIndex(data, world => world.island == island) is >= 0 and var index) currentIndex = index;
    }

    public IEnumerable<string> GetCharacterGuidsFromIsland(IslandNames island) =>
        Array.Find(data, world => world.island == island)?.GuidsOf(TabType.All) ?? [];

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
