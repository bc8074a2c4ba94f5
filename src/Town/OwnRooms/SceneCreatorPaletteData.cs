namespace Wuvi.OwnRooms;

/// <summary>One thing that the furniture drawer offers, by its template's GUID.</summary>
public sealed record IEntityContainer(string guid, bool isFurniture);

/// <summary>What a package offers in the own rooms' drawer, in its template "furniture": whole GUIDs, a list for each tab.</summary>
public sealed class SceneCreatorPaletteData : Component
{
    public const string FileName = "furniture";

    const string FirstPackage = "own-room";

    /// <summary>Papers for the wall.</summary>
    public List<string> wallpapers = [];

    /// <summary>Papers for the floor.</summary>
    public List<string> floors = [];

    /// <summary>Furniture with a part that has isTable; no other list may have such.</summary>
    public List<string> tables = [];

    /// <summary>Furniture to sit on.</summary>
    public List<string> chairs = [];

    /// <summary>Furniture to lie in.</summary>
    public List<string> beds = [];

    /// <summary>Plates, cups and pots.</summary>
    public List<string> crockery = [];

    /// <summary>The food that the drawer offers.</summary>
    public List<string> eatables = [];

    /// <summary>Things to carry that fit none of the other lists.</summary>
    public List<string> toys = [];

    /// <summary>Furniture that stays on the wall.</summary>
    public List<string> wallDecor = [];

    /// <summary>Furniture that fits none of the other lists.</summary>
    public List<string> floorDecor = [];

    /// <summary>The clothes that the drawer offers.</summary>
    public List<string> cloths = [];

    /// <summary>Furniture to put things into.</summary>
    public List<string> cupboards = [];

    /// <summary>What all packages offer, the own room's first.</summary>
    public static SceneCreatorPaletteData Gathered(ContentLibrary content)
    {
        var all = new SceneCreatorPaletteData();
        foreach (var package in content.Gather<SceneCreatorPaletteData>(FileName)
            .OrderBy(list => list.Origin!.Entry.Package != FirstPackage))
            foreach (string category in SceneCreatorDB.Categories)
                all.Under(category)!.AddRange(package.Under(category)!.Except(all.Under(category)!));
        return all;
    }

    /// <summary>None for a name that is no category.</summary>
    public List<string>? Under(string category) => category switch
    {
        SceneCreatorDB.WALLPAPERS => wallpapers,
        SceneCreatorDB.FLOORPAPERS => floors,
        SceneCreatorDB.TABLES => tables,
        SceneCreatorDB.CHAIRS => chairs,
        SceneCreatorDB.BEDS => beds,
        SceneCreatorDB.CROCKERY => crockery,
        SceneCreatorDB.EATABLES => eatables,
        SceneCreatorDB.TOYS => toys,
        SceneCreatorDB.WALLDECOR => wallDecor,
        SceneCreatorDB.FLOORDECOR => floorDecor,
        SceneCreatorDB.CLOTHS => cloths,
        SceneCreatorDB.CUPBOARDS => cupboards,
        _ => null,
    };
}
