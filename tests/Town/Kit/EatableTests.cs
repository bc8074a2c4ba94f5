/*
 * Cuts, cooks, combines and feeds food, and checks which pieces vanish for good and which come
 * back to where they lay. Food made from other food, such as tomato-cut, is used up when eaten,
 * while the food that the room began with returns after a while. Table is the room shared by
 * several tests; the others bring their own definitions so that the recipe or baked look is known.
 * Restarts are placed in the middle of these changes, where a piece could be lost or doubled.
 */
using Wuvi.Kit.Food;

namespace Wuvi.Tests.Play.Kit;

public class EatableTests
{
    const string Table = """
        "fixed": [ { "is": "apartment/table", "at": [800, 1100] } ], "people": [ { "is": "people/mia", "at": [1500, 1120] } ],
        "things": [ { "is": "food/tomato", "in": "table", "along": 0.2 }, { "is": "food/egg", "in": "table", "along": 0.7 } ]
        """;

    static IOEatableAdvanced Food(Playtime town, string name) => town.Find<IOEatableAdvanced>(name);

    [Fact]
    public void Cut_food_lies_where_the_whole_lay_and_is_eaten_for_good_while_the_whole_comes_back()
    {
        using var town = Fixtures.OpenRoom(Table);
        // The place is noted first, because cutting takes the whole tomato away from it.
        var place = Food(town, "tomato").Position;
        Food(town, "tomato").ProcessCutting();
        town.Wait(0.1f).Expect("tomato-cut").On("table");
        Assert.Equal(place.X, Food(town, "tomato-cut").Position.X, 0.01f);
        town.WaitUntil(() => town.Expect("tomato").On("table"));
        // Eight seconds are given for eating. The cut tomato must be gone after that, whereas the
        // whole one, eaten next, must return to the table.
        town.Restart().Drag("tomato-cut").Onto("mia/Mouth_Script").Wait(8).Expect("tomato-cut").IsGone();
        town.Drag("tomato").Onto("mia/Mouth_Script").WaitUntil(() => town.Expect("tomato").On("table"));
    }

    [Fact]
    public void Food_that_comes_back_is_seen_coming()
    {
        using var town = Fixtures.OpenRoom(Table);
        Food(town, "tomato").ProcessCutting();
        town.Wait(0.1f).WaitUntil(() => town.Expect("tomato").On("table"));
        // WaitUntil stops as soon as the tomato is on the table, when it may be at most half
        // visible. Half a second later the fade must have finished.
        Assert.InRange(Food(town, "tomato").Node.Flourish.Alpha, 0, 0.5f);
        town.Wait(0.5f);
        Assert.Equal(1, Food(town, "tomato").Node.Flourish.Alpha);
    }

    /// <summary>
    /// Cooking takes 2 seconds. Closed after 0.5, the egg is found raw; closed after 2.5, the fried
    /// egg lies on the table and a new raw egg has come as well. Either way there is one raw egg.
    /// </summary>
    [Theory]
    [InlineData(0.5f, "egg")]
    [InlineData(2.5f, "fried-egg")]
    public void Food_that_cooks_when_the_town_closes_is_there_once(float seconds, string expected)
    {
        using var town = Fixtures.OpenRoom(Table);
        var egg = Food(town, "egg");
        egg.PrepareEatable(2);
        town.Wait(seconds);
        // The raw egg is hidden while it cooks and shows again once the fried one has been made.
        Assert.Equal(seconds > 2, egg.Node.Visible);
        town.Restart().Expect(expected).On("table").IsWithinReach();
        Assert.Equal(1, town.HowMany("egg"));
    }

    [Fact]
    public void Two_foods_that_know_the_same_dish_make_it_and_others_lie_side_by_side()
    {
        using var town = Fixtures.OpenRoom(
            """
            "fixed": [ { "is": "apartment/table", "at": [800, 1100] } ],
            "things": [ { "is": "test/ham", "in": "table", "along": 0.5 }, { "is": "test/roll", "at": [1300, 1100] },
                        { "is": "food/tomato", "at": [1500, 1100] } ]
            """,
            ("test/ham.json", """{ "drawing": "food/patty", "IOEatableItem": { "processedEatable": ["food/cake", "food/burger"] } }"""),
            ("test/roll.json", """{ "drawing": "food/roll", "IOEatableItem": { "processedEatable": ["food/burger"] } }"""));
        // The tomato shares no dish with the ham, so nothing may be made of them.
        town.Drag("tomato").Onto("ham").Wait(1).Expect("burger").IsGone();
        town.Drag("roll").Onto("ham").Wait(1).Expect("burger").On("table");
        town.Expect("roll").IsWithinReach();
        // Both ingredients return, the ham even to the table where the burger now lies.
        town.WaitUntil(() => town.Expect("ham").On("table"));
    }

    [Fact]
    public void A_baked_or_muddy_fruit_is_so_tomorrow_and_a_fresh_clean_one_comes_back_for_one_that_was_eaten()
    {
        using var town = Fixtures.OpenRoom("""
            "people": [ { "is": "people/mia", "at": [1500, 1120] } ], "things": [ { "is": "test/quince", "at": [500, 1100] } ]
            """, ("test/quince.json", """{ "drawing": "food/peach", "IOFruits": { "cookedFoodSprite": "food/peach-cut#body" } }"""));
        // The sprite's name stands for the look. The fruit is looked up at each call, so this also
        // works after the restart.
        string Look() => town.Find<IOFruits>("quince").GetSprite()!.Name;
        string fresh = Look();
        town.Find<IOFruits>("quince").IsBaked = true;
        town.Find<IOFruits>("quince").GetMuddy(town.Stage.Content.FindSprite("food/mud#body")!);
        Assert.NotEqual(fresh, Look());
        town.Restart();
        Assert.NotEqual(fresh, Look());
        Assert.True(town.Find<IOFruits>("quince").isMuddy);
        // Being eaten is what resets the fruit: the one that returns has neither the baked sprite
        // nor the mud.
        town.Drag("quince").Onto("mia/Mouth_Script").WaitUntil(() => town.Expect("quince").IsWithinReach());
        Assert.Equal(fresh, Look());
        Assert.False(town.Find<IOFruits>("quince").isMuddy);
    }
}
