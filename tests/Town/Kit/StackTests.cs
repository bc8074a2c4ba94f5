/*
 * Checks that things stand on, hide in and come out of one another: tins that pile up, a stone
 * that a tool breaks, nests, books and a satchel. Rooms come either from a JSON fragment given to
 * Fixtures.OpenRoom or from a scene opened by name. The calls on the town are chained and act in
 * the order written, so a tap or drag early in a chain sets the state that later ones rely on.
 * Restart and a second look then show whether that state was kept.
 */
using Wuvi.Kit.Machines;

namespace Wuvi.Tests.Play.Kit;

public class StackTests
{
    /// <summary>
    /// Only the members of a room, without outer braces, since Fixtures.OpenRoom takes them so. A
    /// thing without an "id" is called by the last part of its "is": "bank/notes" is found as
    /// "notes".
    /// </summary>
    const string Tins = """
        "things": [ { "is": "kit/lunch-tin-bear", "at": [400, 1100] }, { "is": "kit/lunch-tin-frog", "at": [800, 1100] },
                    { "is": "kit/lunch-tin-bird", "at": [1200, 1100] }, { "is": "bank/notes", "at": [1600, 1100] } ]
        """;

    /// <summary>
    /// The pile is built from the top down, bird on frog and then frog on bear, so the second drag
    /// already moves a tin with another in it.
    /// </summary>
    [Fact]
    public void Tins_pile_up_by_size_come_along_with_the_lowest_and_are_found_piled_up()
    {
        using var town = Fixtures.OpenRoom(Tins);
        town.Drag("lunch-tin-bird").Onto("lunch-tin-frog").Expect("lunch-tin-bird").In("lunch-tin-frog");
        town.Drag("lunch-tin-frog").Onto("lunch-tin-bear").Expect("lunch-tin-frog").In("lunch-tin-bear");
        // The notes are no tin, so the bird refuses them with a sound and they end on the floor.
        town.Drag("notes").Onto("lunch-tin-bird").Heard("wrong").Expect("notes").OnTheFloor();
        town.Drag("lunch-tin-bear").ToAFreeSpot().Restart();
        town.Expect("lunch-tin-frog").In("lunch-tin-bear");
        town.Expect("lunch-tin-bird").In("lunch-tin-frog");
        // The bird was never dragged after the bear moved. That it still stands at the bear's X
        // shows that the whole pile went along.
        Assert.Equal(town.Find<IObject>("lunch-tin-bear").Position.X, town.Find<IObject>("lunch-tin-bird").Position.X, 0.05f);

        // The frog goes first and takes the bird with it. Else the bear would be dropped on a tin
        // that it carries itself.
        town.Drag("lunch-tin-frog").ToAFreeSpot().Drag("lunch-tin-bear").Onto("lunch-tin-bird").Expect("lunch-tin-bear").OnTheFloor();
    }

    [Fact]
    public void What_stands_on_a_stone_that_a_tool_breaks_comes_down()
    {
        // The pairs after the room define the two test things by path and JSON. Both name the same
        // stackCategory, which lets the pebble stand on the stone, but only the stone has a
        // petList.
        using var town = Fixtures.OpenRoom(
            """
            "things": [ { "is": "test/stone", "at": [400, 1100] }, { "is": "test/pebble", "at": [900, 1100] },
                        { "is": "workshop/feather", "at": [1400, 1100] } ]
            """,
            ("test/stone.json", """
                { "drawing": "kit/lunch-tin-bear",
                  "IOStack": { "stackCategory": "Tiffin", "isonhoveranimate": true, "petList": ["toys/duck"] } }
                """),
            ("test/pebble.json", """{ "drawing": "kit/lunch-tin-frog", "IOStack": { "stackCategory": "Tiffin" } }"""));
        // The feather has to be held over the stone for a while and then let go before the stone
        // counts as broken.
        town.Drag("pebble").Onto("stone").Drag("feather").HoldOver("stone", 1).LetGo().Expect("stone").IsGone();
        town.Expect("pebble").OnTheFloor();
        // One duck, out of the stone's petList. A second would mean that the stone gave its pet
        // twice.
        Assert.Equal(1, town.HowMany("duck"));
    }

    [Theory]
    [InlineData("beach/cove", "mallet", "rock-pool/stone", "hermit-crab")]
    [InlineData("police/sewer", "grill-hammer", "reed-nest/egg", "little-croc")]
    [InlineData("stone-age/cave", "bone-hammer", "amber-hollow/amber", "amber-beetle")]
    public void Somebody_lives_in_what_lies_beside_the_hammer_and_soon_another_looks_out_there(
        string scene, string hammer, string nest, string pet)
    {
        using var town = Town.Open(scene).Wait(1);
        // The nest must hold exactly one object again while the first pet is already on the floor,
        // so the newcomer is not the same one.
        town.Drag(hammer).HoldOver(nest, 1).LetGo().Heard("rock-crack")
            .WaitUntil(() => Assert.Single(town.Find<IESpawner>(nest).Node.HeldObjects())).Expect(pet).OnTheFloor();
        town.Restart().Expect(pet).IsWithinReach();
    }

    [Fact]
    public void An_open_book_carries_none_and_one_that_carries_stays_shut()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [ { "is": "bedroom/picture-book-moon", "at": [400, 1100] },
                        { "is": "bedroom/picture-book-whale", "at": [900, 1100] } ]
            """);
        town.Tap("picture-book-moon").Restart().Expect("picture-book-moon").Shows("open");
        // The moon is still open from the tap before the restart, so the whale is refused.
        town.Drag("picture-book-whale").Onto("picture-book-moon").Expect("picture-book-whale").OnTheFloor();
        // This second tap shuts the moon, and only then can it take the whale.
        town.Drag("picture-book-whale").ToAFreeSpot().Tap("picture-book-moon");
        // The last tap goes to the moon, which by now carries the whale, so it has to stay shut.
        town.Drag("picture-book-whale").Onto("picture-book-moon").Tap("picture-book-whale").Tap("picture-book-whale").Tap("picture-book-moon");
        town.Expect("picture-book-whale").In("picture-book-moon");
        town.Expect("picture-book-moon").Shows("shut");
    }

    [Fact]
    public void A_tap_on_a_book_is_not_for_whoever_stands_behind_it_too()
    {
        // Ana stands at the book's X and only 5 higher in the drawing, so that one tap could reach
        // both.
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "bedroom/picture-book-moon", "at": [1000, 1100] }], "people": [{ "is": "people/ana", "at": [1000, 1095] }]
            """);
        town.Tap("picture-book-moon").Expect("picture-book-moon").Shows("open");
        Assert.False(town.Scene.gameplay.palette!.animationSelector.selector.IsVisible);
    }

    [Theory]
    [InlineData("laundry-basket", "bear-baby"), InlineData("toy-board", "piggy-bank")]
    public void A_book_that_is_opened_and_shut_among_others_is_not_lost_behind_them(string holder, string other)
    {
        using var town = Town.Open("apartment/bedroom");
        // One tap opens the book and the next shuts it while it lies among others. Both the book
        // and its neighbour must then still be within reach.
        town.Drag("picture-book-flower").Onto(holder).Tap("picture-book-flower").Tap("picture-book-flower");
        town.Expect("picture-book-flower").Shows("shut").IsWithinReach();
        town.Expect(other).IsWithinReach();
    }

    [Theory]
    [InlineData(0)]
    [InlineData(4096)]
    public void A_book_that_opens_at_the_end_of_the_floor_is_seen_whole_and_found_there(int end)
    {
        // The blanks inside the quotes are needed: without them the JSON's own quotes would run
        // into the three that open the literal.
        using var town = Fixtures.OpenRoom(""" "things": [ { "is": "bedroom/picture-book-moon", "at": [400, 1100] } ] """);
        town.Drag("picture-book-moon").To(end, 1100).Tap("picture-book-moon");
        // Taken after the tap, so the restart is compared with the open book at the floor's end.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void What_is_in_a_bag_is_there_when_it_is_opened_again_elsewhere()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [ { "is": "bedroom/satchel", "at": [400, 1100] }, { "is": "food/apple", "at": [900, 1100] } ]
            """);
        // The satchel is still shut here, so the apple falls to the floor. The same drag works
        // after the tap in the next step.
        town.Drag("apple").Onto("satchel/inside").Expect("apple").OnTheFloor();
        town.Tap("satchel").Drag("apple").Onto("satchel/inside").Expect("apple").In("satchel/inside").IsWithinReach();
        town.Tap("satchel").Wait(1).Expect("apple").IsShutAway();
        // Moved while shut and then restarted, so the apple must have kept its place in the
        // satchel through both.
        town.Drag("satchel").ToAFreeSpot().Restart().Expect("apple").IsShutAway();
        town.Tap("satchel").Wait(1).Drag("apple").ToAFreeSpot().Expect("apple").OnTheFloor();
    }
}
