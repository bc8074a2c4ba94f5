/*
 * Tests what becomes of things that are put together: combinations, whose ingredients are used up
 * and return later, and merges, whose ingredients are gone for good. Most rooms are written as
 * JSON with their own recipes, and others are the town's own. A test drags one thing onto another,
 * waits or restarts, and then looks for the result, its place and the number of things. The
 * restarts matter, because what is away for a while and what is gone differ in what the saved room
 * brings back.
 */
namespace Wuvi.Tests.Play.Core;

public class RecipeTests
{
    /// <summary>
    /// Only a fragment of a room without a comma at its end, so a test that adds things has to
    /// begin its own part with one.
    /// </summary>
    const string Table = """ "fixed": [{ "is": "apartment/table", "at": [1000, 1104] }] """;

    [Theory]
    [InlineData("bread", "cheese")]
    [InlineData("cheese", "bread")]
    public void Two_things_combine_either_way_round_and_come_back_later(string dropped, string lying)
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "food/bread", "at": [400, 1050] }, { "is": "food/cheese", "at": [800, 1050] }],
            "IComboSystem": { "combinations": [{ "interactee": "food/bread", "interactor": "food/cheese", "preparedObj": "food/pizza" }] }
            """);
        // The dish takes the place of what lay there and not of what was dropped: 400 if the bread
        // lay, 800 if it was the cheese.
        town.Drag(dropped).Onto(lying).Expect("pizza").OnTheFloor().At(lying == "bread" ? 400 : 800, 1050);
        // A used-up ingredient can still be found, but far below the room, where the floor at 1050
        // is about -10.5 in world units.
        Assert.True(town.Find<IObject>(dropped).Position.Y < -50);
        town.WaitUntil(() => town.Expect("bread").OnTheFloor().IsWithinReach());
    }

    [Fact]
    public void What_is_used_up_and_away_when_the_child_leaves_is_found_where_it_began()
    {
        using var town = Fixtures.OpenRoom(Table + """, "things": [{ "is": "food/apple", "in": "table" }] """);
        // The restart comes while the apple is still away, so the saved room has to know the place
        // it began at.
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
        // The milk lay on the table, so the yoghurt is expected there and not on the floor where
        // the banana was. One thing after the restart means that neither ingredient was saved.
        town.Drag("banana").Onto("milk").Restart().Expect("yoghurt").On("table");
        Assert.Single(town.Things);
    }

    [Fact]
    public void What_hops_onto_its_counterpart_by_itself_is_merged_with_that_too()
    {
        using var town = Fixtures.OpenRoom(
            """
                "things": [{ "is": "food/milk", "at": [900, 1150], "IOSimple": { "mergerID": "MILK" } },
                           { "is": "food/banana", "at": [300, 1050], "IOSimple": { "mergerID": "BANANA" } }]
                """,
            ("kit/merges.json",
                """{ "MergerScriptable": { "mergerItems": [{ "A": "MILK", "B": "BANANA", "path": "food/yoghurt.json" }] } }"""));
        // Let go below the picture, it has not touched that yet.
        town.Drag("banana").To(900, 1300).Expect("yoghurt").IsWithinReach();
    }

    [Theory]
    [InlineData(Fixtures.Roof, "patty", "bun", "burger", "barbecue/side")]
    [InlineData(Fixtures.Roof, "sausage-cooked", "roll", "hot-dog", "picnic-table")]
    [InlineData(Fixtures.Roof, "milk", "strawberry", "milkshake", "picnic-table")]
    [InlineData(Fixtures.Kitchen, "patty", "bun", "burger", "dresser/shelf")]
    public void A_dish_appears_with_a_puff_where_its_ingredient_lay(string scene, string dropped, string lying, string dish, string place)
    {
        // What is shut is opened first, so that the ingredients can be reached, and the silent
        // start is waited out because a sound is checked below.
        using var town = Script.OpenAll(Town.Open(scene)).Wait(SoundManager.SilentStart);
        int count = town.Things.Count;
        town.Drag(dropped).Onto(lying).Expect(dish).On(place);
        Assert.Contains("ta-da", town.Ear.Heard);
        Assert.Contains(town.Node("fanfare").GetAllBelow<Particles>(), emitter => emitter.Count > 0);

        // By the time the ingredient is back the fanfare has to have removed its node, so that it
        // does not pile up with each dish.
        town.WaitUntil(() => town.Expect(lying).On(place));
        Assert.Null(town.Scene.Node.Find("fanfare"));
        // Both ingredients return and the dish stays, which makes exactly one thing more than
        // before.
        Assert.Equal(count + 1, town.Restart().Things.Count);
    }

    [Fact]
    public void The_room_s_own_dish_comes_back_and_one_that_a_recipe_has_made_does_not()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "food/bun", "at": [400, 1050] }, { "is": "food/patty", "at": [900, 1050] },
                       { "is": "food/burger", "at": [1500, 1050] }],
            "IComboSystem": { "combinations": [{ "interactee": "food/bun", "interactor": "food/patty", "preparedObj": "food/burger" }] }
            """);
        town.Drag("patty").Onto("bun").Restart();
        // The restart leaves the room's own burger and the one just made, and both are then thrown
        // away. Only the first has a place in the room to come back to, so one is left.
        Assert.Equal(2, town.HowMany("burger"));
        // FindAll returns a list of its own, so dumping the burgers does not disturb the loop.
        foreach (var burger in town.Things.FindAll(thing => thing.Name == "burger")) town.Scene.Trash.Dump(burger);
        town.Wait(10).Expect("burger").OnTheFloor();
        Assert.Equal(1, town.HowMany("burger"));
    }

    [Fact]
    public void What_is_made_of_an_ingredient_in_the_moment_of_its_return_does_not_hang_in_the_air()
    {
        using var town = Script.OpenAll(Town.Open(Fixtures.Roof));
        var patty = town.Find<IOSimple>("patty");
        town.Scene.Trash.Dump(patty);
        // StartPosition is in world units and Over takes those of the view, hence the factor. The
        // bun waits above the place where the patty will appear.
        var bun = town.Drag("bun").Over(patty.StartPosition.X * Units.PerWorldUnit, 700);
        // The bun must be dropped in the very moment of the return, before the patty has settled,
        // so nothing else may be waited for in between.
        town.WaitUntil(() => !patty.IsAway, "it is back");
        bun.Over(patty).LetGo().Expect("burger").In("barbecue/left");
    }

    [Fact]
    public void Cheese_makes_the_burger_a_cheeseburger_and_the_plain_one_does_not_come_back()
    {
        using var town = Script.OpenAll(Town.Open(Fixtures.Roof));
        // Eight seconds give the used-up ingredients time to return; the plain burger, itself made
        // by a recipe, must not be among them.
        town.Drag("patty").Onto("bun").Drag("cheese").Onto("burger").Wait(8).Expect("cheeseburger").On("barbecue/side");
        Assert.DoesNotContain(town.Things, thing => thing.Name == "burger");
    }

    [Theory]
    [InlineData("flower-seeds", "seedling", "young-plant", "blooming-plant")]
    [InlineData("carrot-seeds", "carrot-sprout", "young-carrot", "giant-carrot")]
    public void Two_plants_of_a_size_grow_into_the_next_and_seeds_give_new_ones(string seeds, string small, string young, string grown)
    {
        using var town = Town.Open(Fixtures.Roof);
        // Looks afresh at each call and counts only plants in the soil, so a plant that has just
        // grown is found by the next Merge.
        List<IObject> All(string name) => town.Things.FindAll(thing => thing.Name == name && thing.Parent?.Name == "soil");
        Playtime Merge(List<IObject> pair) => town.Drag(pair[0]).Onto(pair[1]);
        Merge(All(small));
        Merge(All(young)).LeaveAndReturn();
        // Two small plants make a young one, which with the young one already there makes one
        // grown plant. Nothing smaller is left in the soil.
        Assert.Equal((0, 0, 1), (All(small).Count, All(young).Count, All(grown).Count));

        // Counted in the whole room this time and not with All, since the new plant comes up in
        // the flowerpot.
        int before = town.Things.Count(thing => thing.Name == small);
        town.Drag(seeds).Onto("flowerpot").Wait(8).Expect(seeds).On("potting-bench/shelf");
        Assert.Equal(before + 1, town.Things.Count(thing => thing.Name == small));
    }

    [Fact]
    public void Ingredients_that_come_back_side_by_side_do_not_cook_on_by_themselves()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "food/bun", "at": [400, 1050] }, { "is": "food/patty", "at": [460, 1060] }],
            "IComboSystem": { "combinations": [{ "interactee": "food/bun", "interactor": "food/patty", "preparedObj": "food/burger" }] }
            """);
        // The two lie only 60 apart and return to those places. In 30 seconds a recipe that
        // started without a finger would have made a second burger.
        town.Drag("patty").Onto("bun").Wait(30);
        Assert.Single(town.Things, thing => thing.Name == "burger");
    }

    [Fact]
    public void A_plant_under_another_finger_is_not_merged_away()
    {
        using var town = Fixtures.OpenRoom(
            """ "things": [{ "is": "garden/seedling", "at": [400, 1050] }, { "id": "b", "is": "garden/seedling", "at": [800, 1050] }] """);
        var (held, other) = (town.Things[0], town.Things[1]);
        // The first plant stays in the hand of finger 1 while finger 2 drops the other on it, and
        // is put down only afterwards.
        var holding = town.Drag(held, finger: 1).Over(600, 600);
        town.Drag(other, finger: 2).Onto(held);
        holding.To(1200, 1050);
        Assert.Equal(["seedling", "seedling"], town.Things.Select(thing => thing.Name));
    }

    [Fact]
    public void What_has_grown_too_large_for_its_basket_is_not_left_in_the_air_and_its_ingredients_stay_gone()
    {
        using var town = Fixtures.OpenRoom(Table + """
            , "things": [{ "is": "garden/bucket", "in": "table" }, { "is": "garden/young-plant", "in": "bucket" },
                         { "id": "b", "is": "garden/young-plant", "at": [300, 1050] }]
            """);
        // The two plants are of the same kind, so they are told apart by their parent: the loose
        // one has none.
        var (loose, potted) = (town.Things.Find(thing => thing.Parent == null)!, town.Find<IOBasket>("bucket").Child.Single());
        town.Drag(loose).Onto(potted).Expect("blooming-plant").On("table");
        // The grown plant and the bucket are all that the saved room holds, so neither young plant
        // returns.
        Assert.Equal(["blooming-plant", "bucket"], town.Restart().Things.Select(thing => thing.Name).Order());
    }

    [Fact]
    public void Things_in_a_tree_that_is_added_during_play_join_the_scene()
    {
        using var town = Fixtures.OpenRoom(Table);
        var tree = new Node("delivery", town.Scene.Node);
        // Copied into the tree without being announced to the scene, so it cannot be picked up
        // yet.
        Copier.Instantiate(town.Stage.Content.FindTemplate("food/apple")!.Root, tree, new(4, -4, -10));
        town.Tick(2);
        Assert.Null(town.TryReach(town.Find<IObject>("apple"), toCarry: true));

        // This component makes the scene take in what is already below the tree; two ticks later
        // the apple can be dragged.
        tree.Add<AssignInteractiveSystem>();
        town.Tick(2).Drag("apple").Onto("table").Expect("apple").On("table");
    }
}
