namespace Wuvi.OwnRooms;

/// <summary>Which of the twelve categories the furniture drawer shows. Its tabs bear their names.</summary>
public sealed class SceneCreatorDB(SceneCreatorPalette sceneCreatorPalette)
{
    public const string
        WALLPAPERS = "WALLPAPERS", FLOORPAPERS = "FLOORPAPERS", TABLES = "TABLES", CHAIRS = "CHAIRS", BEDS = "BEDS", CROCKERY = "CROCKERY",
        EATABLES = "EATABLES", TOYS = "TOYS", WALLDECOR = "WALLDECOR", FLOORDECOR = "FLOORDECOR", CLOTHS = "CLOTHS",
        CUPBOARDS = "CUPBOARDS";

    /// <summary>Dragged only while the room is furnished; in play it stands fixed.</summary>
    static readonly string[] furniture = [TABLES, CHAIRS, BEDS, CUPBOARDS, WALLDECOR, FLOORDECOR];

    public static IEnumerable<string> Categories => [.. furniture, WALLPAPERS, FLOORPAPERS, CROCKERY, EATABLES, TOYS, CLOTHS];

    public string CurrentCategory { get; private set; } = "";

    SceneCreatorPaletteData sceneCreatorPaletteData => sceneCreatorPalette.GetISystem()!.creator.sceneCreatorPaletteData;

    public static bool IsFurniture(string category) => furniture.Contains(category);

    /// <summary>Whether that is another category than before.</summary>
    public bool SetCategory(string name)
    {
        if (name == CurrentCategory || !Categories.Contains(name)) return false;
        CurrentCategory = name;
        return true;
    }

    /// <summary>New previews of all that is in the current category; they are still to be loaded.</summary>
    public List<PaletteWrapper>? GetWrappers() => sceneCreatorPaletteData.Under(CurrentCategory) is { } guids
        ? GenerateWrappers(guids.Select(guid => new IEntityContainer(guid, IsFurniture(CurrentCategory))))
        : null;

    List<PaletteWrapper> GenerateWrappers(IEnumerable<IEntityContainer> containers) =>
        [.. containers.Select(container => new PaletteWrapper(sceneCreatorPalette, container))];
}
