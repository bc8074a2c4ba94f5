/*
 * Plays short scenes with things that turn into other things, and checks what lies where
 * afterwards. Each test builds a room from a fragment of scene JSON, drags or throws things away,
 * then lets time pass or restarts the town. A combination gives its ingredients back after a
 * while, whereas a merge uses them up for good.
 */
namespace Wuvi.Tests.Play;

public class RecipeTests
{
    /// <summary>
    /// This is a fragment without outer braces, so whatever a test appends has to begin with a
    /// comma.
    /// </summary>
    const string Table = """ "fixed": [{ "is": "apartment/table", "at": [1000, 1104] }] """;

    /// <summary>
    /// The recipe names bread as interactee and cheese as interactor; the two rows show that it
    /// works whichever of them is dropped.
    /// </summary>
    [Theory]
    [InlineData("bread", "cheese")]
    [InlineData("cheese", "bread")]
    public void Two_things_combine_either_way_round_and_come_back_later(string dropped, string lying)
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "food/bread", "at": [400, 1050] }, { "is": "food/cheese", "at": [800, 1050] }],
            "IComboSystem": { "combinations": [{ "interactee": "food/bread", "interactor": "food/cheese", "preparedObj": "food/pizza" }] }
            """);
        town.Drag(dropped).Onto(lying).Expect("pizza").OnTheFloor();
        Assert.True(town.Find<IObject>(dropped).Position.Y < -50);
        town.Wait(8).Expect("bread").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void What_is_used_up_and_away_when_the_child_leaves_is_found_where_it_began()
    {
        using var town = Fixtures.OpenRoom(Table + """, "things": [{ "is": "food/apple", "in": "table" }] """);
        town.Scene.Trash.Dump(town.Find<IObject>("apple"));
        town.Wait(1).Restart().Expect("apple").On("table");
    }

    [Fact]
    public void Merged_things_are_gone_for_good_and_the_result_takes_their_place()
    {
        using var town = Fixtures.OpenRoom(
            Table + """
                , "things": [{ "is": "food/milk", "in": "table", "IOSimple": { "mergerID": "MILK" } },
                             { "is": "food/banana", "at": [300, 1050], "IOSimple": { "mergerID": "BANANA" } }]
                """,
            ("kit/merges.json",
                """{ "MergerScriptable": { "mergerItems": [{ "A": "MILK", "B": "BANANA", "path": "food/yoghurt.json" }] } }"""));
        town.Drag("banana").Onto("milk").Restart().Expect("yoghurt").On("table");
        // The table is listed as fixed and does not count, so the single thing left is the
        // yoghurt: milk and banana stay gone after the restart.
        Assert.Single(town.Things);
    }
}
