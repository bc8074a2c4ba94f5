/*
 * Checks the catalogue of things to wear, mostly on small ones written as JSON in the test. Open
 * puts the settings into a template, instantiates it in a workshop and calls Init, which has to
 * come before any list is read. InitiateWearableList then picks the page that begins at
 * startIndex, and InstantiateCategoryObjects makes the buttons for it. One test reads the shared
 * content instead and looks for dead references.
 */
using Wuvi.Characters;
using Wuvi.Creator.Catalogue;

namespace Wuvi.Tests.Play.Creator;

public class CatalogueTests
{
    /// <summary>
    /// The settings are pasted in as raw JSON members, so they must be valid between the braces.
    /// The caller has to dispose of the town.
    /// </summary>
    static (CharacterAssetManager Catalogue, Playtime Town) Open(string settings)
    {
        var content = Fixtures.Content(
            ("test/catalogue.json", $$"""{ "like": "creators/human", "CharacterAssetManager": { {{settings}} } }"""));
        var town = Town.Open(Fixtures.Workshop, content);
        var catalogue = content.FindTemplate("test/catalogue")!.Instantiate(town.Scene.Node).Get<CharacterAssetManager>()!;
        catalogue.Init();
        return (catalogue, town);
    }

    /// <summary>
    /// The colours all differ, #000001 to #000014 for 20, so a page with the wrong choices cannot
    /// pass for the right one.
    /// </summary>
    static string Colours(int count) => string.Join(", ", Enumerable.Range(1, count).Select(number => $"\"#0000{number:X2}\""));

    [Theory]
    [InlineData(0, 0, 9)]
    [InlineData(9, 9, 9)]
    [InlineData(18, 18, 2)]
    [InlineData(27, 20, 0)]
    [InlineData(-9, 0, 9)]
    public void It_is_turned_over_nine_by_nine_and_never_beyond_its_ends(int asked, int first, int count)
    {
        var (catalogue, town) = Open($$""" "assets": [{ "lists": ["skinColorAssets"], "colors": [{{Colours(20)}}] }] """);
        using var _ = town;
        catalogue.startIndex = asked;
        // This call pulls the start into 0 to 20: 27 becomes 20, which leaves an empty page, and
        // -9 becomes 0.
        catalogue.InitiateWearableList("Skin");
        Assert.Equal((first, count, 20), (catalogue.startIndex, catalogue.count, catalogue.totalAssets));
        Assert.Equal(
            catalogue.WorkingList("Skin").Skip(first).Take(count).ToList(), catalogue.wearableLists["Skin"].wearableAssets);
    }

    [Fact]
    public void All_that_it_offers_is_there()
    {
        var content = Playtime.SharedContent;
        var lists = content.FindTemplate("creators/human")!.Get<CharacterAssetManager>()!.assets;
        Assert.All(lists.SelectMany(list => list.drawings), guid => Assert.NotNull(content.FindDrawing(guid)));
        Assert.All(lists.SelectMany(list => list.things), guid => Assert.NotNull(content.FindTemplate(guid)));
    }

    [Fact]
    public void The_new_pack_comes_straight_after_its_own_choices_however_often_it_begins()
    {
        static string Pack(int number, string colour) =>
            $$"""{ "productName": "WuviPack_{{number}}", "assets": [{ "lists": ["hairColorAssets"], "colors": ["{{colour}}"] }] }""";
        var (catalogue, town) = Open($$"""
            "newPack": "WuviPack_2", "assets": [{ "lists": ["hairColorAssets"], "colors": ["#000001"] }],
            "wearablePacks": [{{Pack(1, "#000002")}}, {{Pack(2, "#000003")}}, {{Pack(3, "#000004")}}]
            """);
        using var _ = town;
        // Open has already called Init, so this second call must not add the packs again or move
        // them.
        catalogue.Init();
        // The catalogue's own choice leads, then pack 2 as the new one, then packs 1 and 3 in
        // their order.
        Assert.Equal(["000001FF", "000003FF", "000002FF", "000004FF"],
            catalogue.WorkingList("HairColor").Cast<HairColorAsset>().Select(choice => choice.hairColor.ToHex()));
    }

    [Fact]
    public void A_button_belongs_to_its_choice_only_while_its_page_is_open_and_wearing_nothing_is_a_choice_too()
    {
        var (catalogue, town) = Open(""" "assets": [{ "lists": ["shoesAssets"], "none": true, "things": ["clothes/red-runners"] }] """);
        using var _ = town;
        List<Button> Page()
        {
            catalogue.InitiateWearableList("Shoes");
            catalogue.InstantiateCategoryObjects("Shoes", town.Scene.Node);
            return catalogue.GetWearableCategoryItems("Shoes");
        }
        var first = Page();
        Assert.Equal(
            ["none", "clothes/red-runners"], first.Select(item => catalogue.GetWearableAsset<FootWearAsset>(item, first)!.footWearGuid));
        Assert.Null(catalogue.GetWearableAsset<HairAsset>(first[1], first));
        Page();
        // The page has been built again, so a button of the earlier one finds no choice, even with
        // its own list.
        Assert.Null(catalogue.GetWearableAsset<WearableAsset>(first[1], first));
    }
}
