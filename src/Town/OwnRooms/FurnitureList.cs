namespace Wuvi.OwnRooms;

/// <summary>What a package offers in the own rooms' drawer, in its template "furniture": whole GUIDs, tab by tab.</summary>
public sealed class FurnitureList : Component
{
    public const string FileName = "furniture";

    const string FirstPackage = "own-room";

    /// <summary>Papers for the wall.</summary>
    public List<string> wallpapers = [];

    /// <summary>Papers for the floor.</summary>
    public List<string> floorPapers = [];

    /// <summary>Furniture with a part that has isTable; no other tab may have such.</summary>
    public List<string> tables = [];

    /// <summary>Furniture to sit on.</summary>
    public List<string> chairs = [];

    /// <summary>Furniture to lie in.</summary>
    public List<string> beds = [];

    /// <summary>Furniture to put things into.</summary>
    public List<string> cupboards = [];

    /// <summary>Furniture that stays on the wall.</summary>
    public List<string> wallDecor = [];

    /// <summary>All other furniture.</summary>
    public List<string> floorDecor = [];

    /// <summary>Things to carry.</summary>
    public List<string> toys = [];

    /// <summary>Food and dishes.</summary>
    public List<string> eatables = [];

    /// <summary>What all packages offer under that tab, the own room's first.</summary>
    public static List<string> Gathered(ContentLibrary content, string tab) =>
    [
        .. content.Gather<FurnitureList>(FileName).OrderBy(list => list.Origin!.Entry.Package != FirstPackage)
            .SelectMany(list => list.Under(tab)).Distinct(),
    ];

    List<string> Under(string tab) => tab switch
    {
        "WALLPAPERS" => wallpapers,
        "FLOORPAPERS" => floorPapers,
        "TABLES" => tables,
        "CHAIRS" => chairs,
        "BEDS" => beds,
        "CUPBOARDS" => cupboards,
        "WALLDECOR" => wallDecor,
        "FLOORDECOR" => floorDecor,
        "TOYS" => toys,
        "EATABLES" => eatables,
        _ => throw new ArgumentException($"there is no list for the tab \"{tab}\""),
    };
}
