using Wuvi.Palette;
using Wuvi.Shell.Gifts;

namespace Wuvi.Tests.Content;

/// <summary>The lists that the town gathers from the packages.</summary>
public class GatheredListCheck
{
    static ContentLibrary Content => Playtime.SharedContent;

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
        var merges = Content.Gather<MergerScriptable>(MergerScriptable.FileName).SelectMany(list => list.mergerItems).ToList();
        Assert.All(merges, merge => GuidOfThing(ContentFiles.Identify(merge.path)?.Guid ?? merge.path));
        Assert.Distinct(merges.Select(merge =>
            string.Join(" + ", ((string[])[Ingredient(merge.A, merge.guidA), Ingredient(merge.B, merge.guidB)]).Order())));

        static string Ingredient(MergeID id, string guid) => id != MergeID.DEFAULT && guid == "" ? $"{id}" : GuidOfThing(guid);

        static string GuidOfThing(string guid)
        {
            Assert.True(Content.FindTemplate(guid)?.Get<IEntity>()?.prefabGuid == guid, $"a merge names \"{guid}\", which is no thing");
            return guid;
        }
    }
}
