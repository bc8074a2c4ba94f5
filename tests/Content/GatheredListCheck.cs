/*
 * Checks the lists that packages contribute to the town: merges, gifts, palettes, tables of texts
 * and the storeys of scenes. The tests read the shared content as it is and open no town. Lists
 * finds the filled lists of one type across the packages, and Thing checks a GUID and hands it
 * back, so that it can be used inside an expression. Messages begin with the file at fault.
 */
using Wuvi.Palette;
using Wuvi.Shell.Gifts;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Content;

/// <summary>The lists that the town gathers from the packages.</summary>
[Trait("Package", "any")]
public class GatheredListCheck
{
    static ContentLibrary Content => Playtime.SharedContent;

    /// <summary>
    /// A list is recognised by its key in the JSON, wherever it stands, and must then be at the
    /// root of its package under the fixed name.
    /// </summary>
    [Theory]
    [InlineData(nameof(CharacterPaletteData), CharacterPaletteData.FileName)]
    [InlineData(nameof(MergerScriptable), MergerScriptable.FileName)]
    [InlineData(nameof(RewardList), RewardList.FileName)]
    public void A_list_stands_in_the_file_in_which_it_is_looked_for(string list, string file) =>
        Assert.All(Content.Files.All(AssetKind.Template).Where(asset => asset.ReadJson()[list] != null),
            asset => Assert.Equal($"{asset.Package}/{file}.json", asset.Path));

    [Fact]
    public void Every_merge_names_things_that_exist_and_a_pair_that_no_other_merge_has()
    {
        HashSet<string> pairs = [];
        foreach (var (file, list) in Lists<MergerScriptable>(MergerScriptable.FileName))
            foreach (var merge in list.mergerItems)
            {
                Assert.True(ContentFiles.Identify(merge.path) != null, $"{file}: \"{merge.path}\" is no file such as \"food/burger.json\"");
                Thing(file, ContentFiles.Identify(merge.path)!.Value.Guid);
                // The two ingredients are sorted, so a merge of cart with wheel and one of wheel
                // with cart give the same text and count as a duplicate, even across packages.
                string pair = string.Join(" + ", ((string[])[Ingredient(merge.A, merge.guidA), Ingredient(merge.B, merge.guidB)]).Order());
                Assert.True(pairs.Add(pair), $"{file}: there is a merge of {pair} already");

                // The id counts only when it is set and the guid is empty; in all other cases the
                // guid must name a thing.
                string Ingredient(MergeID id, string guid) => id != MergeID.DEFAULT && guid == "" ? $"{id}" : Thing(file, guid);
            }
    }

    [Fact]
    public void Every_gift_exists()
    {
        foreach (var (file, list) in Lists<RewardList>(RewardList.FileName))
            foreach (string guid in list.rewardItemsGUIDs.Concat(list.weeklyRewardGUIDs)) Thing(file, guid);
    }

    [Fact]
    public void Every_table_of_texts_has_its_heading_which_is_skipped() => Assert.All(Content.Files.All(AssetKind.Texts),
        table => Assert.True(table.ReadText().StartsWith("Key~"), $"{table.Path}:1: begin with the two lines of shell/town.texts.csv"));

    [Fact]
    public void Every_storey_belongs_to_a_world_and_to_one_scene()
    {
        // World and storey are taken together: two worlds may both have a storey 0, but one world
        // may not have it twice. Scenes without a storey are passed over and need no world.
        HashSet<(IslandNames, float)> taken = [];
        foreach (var scene in Content.Files.All(AssetKind.Scene).Select(file => file.ReadJson()))
        {
            if (scene["storey"] is not { } storey) continue;
            var world = GameSceneDataScriptable.WorldOf(scene);
            if (world == IslandNames.None) throw storey.Mistake("a \"storey\" needs a \"world\"");
            if (!taken.Add((world, storey.Number))) throw storey.Mistake($"another scene of {world} has this storey");
        }
    }

    static IEnumerable<(string File, T List)> Lists<T>(string name) where T : class =>
        from file in Content.Files.InEveryPackage(AssetKind.Template, name)
        let list = Content.FindTemplate(file.Guid)!.Get<T>()
        where list != null
        select (file.Path, list);

    /// <summary>
    /// Comparing with the prefabGuid of the template found, and not just looking for null, also
    /// turns down a name that leads to a template whose own GUID is written differently.
    /// </summary>
    static string Thing(string file, string guid)
    {
        Assert.True(Content.FindTemplate(guid)?.Get<IEntity>()?.prefabGuid == guid, $"{file}: \"{guid}\" is not the whole GUID of a thing");
        return guid;
    }
}
