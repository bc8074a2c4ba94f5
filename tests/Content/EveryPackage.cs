/*
 * Reads each package's templates and scenes through the shared content library and then fails on
 * any sound listed there as unknown, and checks that whatever the palette of the own rooms lists
 * can be found in the same library.
 */
using Wuvi.OwnRooms;

namespace Wuvi.Tests.Content;

/// <summary>What no play is sure to come upon.</summary>
public class EveryPackage
{
    static ContentLibrary Content => Playtime.SharedContent;

    /// <summary>
    /// A package with assets of several kinds still makes only one test case.
    /// </summary>
    public static TheoryData<string> Packages =>
        [.. Enum.GetValues<AssetKind>().SelectMany(Content.Files.All).Select(asset => asset.Package).Distinct()];

    [SideBySide]
    [MemberData(nameof(Packages))]
    public void Names_only_sounds_that_exist(string package)
    {
        // A person brings the clips that the packages have for people. A base without a drawing is read with those that are like it.
        Assert.All(Content.FindTemplate("people/ana")!.Root.GetBelow<Figure>()!.skeleton.Mistakes, Assert.Fail);
        var bases = Fixtures.Bases;
        // What is found here and below is dropped: the reading has to come before the unknown
        // sounds are asked for.
        foreach (var asset in Content.Files.All(AssetKind.Template).Where(asset => asset.Package == package))
            if (!bases.Contains(asset.Guid) || Content.FindDrawing(asset.Guid) != null) Content.FindTemplate(asset.Guid);
        foreach (var scene in Content.Files.All(AssetKind.Scene).Where(asset => asset.Package == package))
            SceneLayout.Read(Content, scene.Guid);

        var faults = Content.Sounds.Unknown.Where(mistake => !mistake.StartsWith("test/")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Each string from the query is one fault, so an empty query passes. Furniture needs only a
    /// template, while anything else must also give an IObject.
    /// </summary>
    [Fact, Trait("Package", "any")]
    public void Offers_the_own_rooms_only_what_exists_and_can_be_taken_out() => Assert.All(
        from category in SceneCreatorDB.Categories
        from guid in SceneCreatorPaletteData.Gathered(Content).Under(category)!
        let isFurniture = SceneCreatorDB.IsFurniture(category)
        where Content.FindTemplate(guid) is not { } item || (!isFurniture && item.Get<IObject>() == null)
        select $"a furniture.json lists \"{guid}\" for {category}, and there is no such {(isFurniture ? "template" : "object")}",
        Assert.Fail);
}
