/*
 * Tests the haunted cellar's monster machine, sweets, cauldron and magic pond, and the thread that
 * leads up to the parlour. Each test opens its own town, either the whole cellar or a small room
 * built from a JSON fragment holding just what it needs, and disposes it through `using`. Feed and
 * FeedTwoAtOnce put sweets into the machine one after another or with two fingers, and Skin reads
 * a person's body colour as text. Many tests restart in the middle of an action, because what is
 * half done has to come out right afterwards too.
 */
using Wuvi.Characters;
using Wuvi.Worlds.Haunted;

namespace Wuvi.Tests.Play.Worlds.Haunted;

public class CellarTests
{
    /// <summary>
    /// A fragment without outer braces, which Fixtures.OpenRoom takes as the contents of a room.
    /// ana is there for the test in which a left-over sweet gets eaten.
    /// </summary>
    const string Machine = """
        "fixed": [{ "is": "haunted/monster-machine", "at": [700, 905] }, { "is": "haunted/candy-chest", "at": [1500, 905] }],
        "people": [{ "is": "people/ana", "at": [200, 1100] }]
        """;

    /// <summary>
    /// The empty first entry lets a flavour number index straight into Jars: flavour 3 is
    /// candy-snow from jar3. Code that goes through the sweets must skip it with `Jars[1..]`.
    /// </summary>
    static readonly string[] Jars = ["", "candy-fire", "candy-flash", "candy-snow"], Layers = ["spout", "water", "near"];

    [Fact]
    public void Two_flavours_in_any_order_make_their_monster()
    {
        using var town = Fixtures.OpenRoom(Machine).Wait(2);
        // Three flavours make six pairs when order does not count. The seventh, "21", repeats "12"
        // the other way round and must give the same monster-duet.
        foreach (var (flavours, monster) in new[]
        {
            ("12", "monster-duet"), ("31", "monster-stilts"), ("23", "monster-yawn"), ("11", "monster-hiccup"), ("22", "monster-hedgehog"),
            ("33", "monster-party"), ("21", "monster-duet"),
        })
        {
            // Monsters stay in the room from round to round, so the count is compared with the one
            // before. When "21" comes, one duet from "12" is there already and two are expected.
            int before = town.HowMany(monster);
            // Subtracting '0' turns the digit into its number: '3' - '0' is 3.
            Feed(town, flavours[0] - '0');
            Feed(town, flavours[1] - '0');
            town.Wait(5);
            Assert.Equal(before + 1, town.HowMany(monster));
            town.Expect($"newest {monster}").OnTheFloor();
        }
        Assert.Equal(0, Jars[1..].Sum(town.HowMany));

        int guests = town.HowMany("monster-party");
        // Two taps on jar3 lay out the two sweets that FeedTwoAtOnce needs. As "33" has been fed
        // once already, the count must rise by exactly one.
        town.Tap("candy-chest/jar3").Wait(1).Tap("candy-chest/jar3").Wait(1);
        FeedTwoAtOnce(town, "candy-snow");
        Assert.Equal(guests + 1, town.HowMany("monster-party"));
    }

    [Fact]
    public void A_sweet_waits_for_the_second_until_tomorrow_and_a_third_stays_in_the_funnel()
    {
        using var town = Fixtures.OpenRoom(Machine).Wait(2);
        Feed(town, 3);
        town.Restart().Wait(1);
        // Both must survive the restart: the sweet itself and the machine's count of it. If one
        // were lost, the next sweet would make no monster or the wrong one.
        Assert.Equal((1, 1), (town.HowMany("candy-snow"), town.Find<MonsterFunnel>("monster-machine").candyCounter));
        town.Tap("candy-chest/jar1").Wait(1).Tap("candy-chest/jar1").Wait(1);
        FeedTwoAtOnce(town, "candy-fire");
        // The waiting candy-snow (3) joins one candy-fire (1) to make monster-stilts, as "31" does
        // above. The other candy-fire comes third and is neither used up nor lost.
        Assert.Equal((1, 1, 0), (town.HowMany("monster-stilts"), town.HowMany("candy-fire"), town.HowMany("candy-snow")));
        town.Drag("candy-fire").ToAFreeSpot().Expect("candy-fire").OnTheFloor();
        town.Drag("candy-fire").HoldOver("ana/Mouth_Script", 0.5f).LetGo().Wait(1).Expect("candy-fire").IsGone();
    }

    [Fact]
    public void A_sweet_that_has_spent_the_night_in_the_machine_comes_back_before_it()
    {
        using var town = Town.Open("haunted/cellar").Wait(2.5f);
        town.Drag("candy-fire").Onto("monster-machine").Wait(2).LeaveAndReturn().Drag("candy-snow").Onto("monster-machine")
            .WaitUntil(() => town.Expect("candy-fire").OnTheFloor());
        Assert.Equal(1, town.HowMany("monster-stilts"));
    }

    [Fact]
    public void What_pot_and_machine_give_back_lies_side_by_side_before_them()
    {
        using var town = Town.Open("haunted/cellar").Wait(2.5f);
        town.Drag("ghost-sweet").Onto("monster-machine").Wait(1).Heard("wrong").Heard("machine-hungry")
            .Drag("giant-sweet").Onto("monster-machine").Wait(1);
        town.Drag("potion-moon").Onto("cauldron").Wait(1).Drag("potion-slime").Onto("cauldron").Wait(1);
        foreach (var (one, other) in new[] { ("ghost-sweet", "giant-sweet"), ("potion-moon", "potion-slime") })
        {
            town.Expect(one).OnTheFloor();
            town.Expect(other).OnTheFloor();
            var (first, second) = (town.Find<IObject>(one), town.Find<IObject>(other));
            // The distance is measured against the first thing's width: with a width of 1 it must
            // lie between 0.5 and 2. That rules out one lying on the other as well as one thrown
            // far away.
            Assert.InRange(Math.Abs(first.Position.X - second.Position.X), first.Width / 2, 2 * first.Width);
        }
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(1.2f)]
    [InlineData(2.6f)]
    public void Whenever_the_game_ends_two_sweets_make_one_monster(float seconds)
    {
        using var town = Fixtures.OpenRoom(Machine).Wait(2).Tap("candy-chest/jar1").Wait(1).Tap("candy-chest/jar1").Wait(1);
        // The case's seconds replace the usual 7, so the game ends at different points while the
        // machine is at work.
        FeedTwoAtOnce(town, "candy-fire", seconds);
        // Saving by hand catches exactly this half-done moment. After the kill the machine has to
        // finish from it, with no sweet left over and no second monster.
        town.Scene.Save();
        town.KillAndRestart().Wait(6);
        Assert.Equal((1, 0), (town.HowMany("monster-hiccup"), town.HowMany("candy-fire")));
        town.Expect("monster-hiccup").OnTheFloor();
    }

    [Fact]
    public void A_bottle_that_stands_by_the_pond_is_poured_in_once()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "haunted/magic-pond", "at": [800, 1010] }], "things": [{ "is": "haunted/colour-moon", "at": [800, 1120] }]
            """).Wait(2);
        town.Drag("colour-moon").Over(800, 1000).LetGo().WaitUntil(() => town.Expect("colour-moon").IsWithinReach());
    }

    [Fact]
    public void The_pond_colours_all_who_bathe_and_gives_them_their_own_colour_back()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "haunted/magic-pond", "at": [800, 1010] }],
            "things": [{ "is": "haunted/colour-tomato", "at": [1700, 1100] }],
            "people": [{ "is": "people/ana", "at": [200, 1100] }, { "is": "people/mia", "at": [1600, 1100] }]
            """).Wait(2);
        // These are colour strings, not people, read before anyone bathes so that they can be
        // compared when the two get out.
        var (ana, mia) = (Skin(town, "ana"), Skin(town, "mia"));
        town.Drag("ana").Onto("magic-pond/pond").Heard("wrong", times: 0).Drag("mia").Onto("magic-pond/pond").Wait(8)
            .Heard("wrong", times: 0);
        Assert.Equal(("7CD8C8", "7CD8C8"), (Skin(town, "ana"), Skin(town, "mia")));
        town.Tap("magic-pond/spring").Wait(9).Heard("water-turns", times: 3);
        Assert.Equal(("FFD36B", "FFD36B"), (Skin(town, "ana"), Skin(town, "mia")));

        town.Restart().Expect("ana").In("magic-pond/pond");
        Assert.Equal("FFD36B", Skin(town, "ana"));
        town.Drag("ana").ToAFreeSpot().WaitUntil(() => Assert.Equal((ana, "FFD36B"), (Skin(town, "ana"), Skin(town, "mia"))));

        // A bottle tints the water: for those who get in afterwards.
        town.Drag("colour-tomato").Over(940, 1000).LetGo().WaitUntil(() => town.Expect("colour-tomato").IsWithinReach());
        // mia was already in the water when the bottle tinted it, so she keeps the colour of the
        // last tap. The next line shows that a restart does not recolour her either.
        Assert.Equal("FFD36B", Skin(town, "mia"));
        Assert.Equal("FFD36B", Skin(town.Restart(), "mia"));
        // The tint is read from the water's sprite whenever it is called, so the check below
        // compares ana with the water as it is at that moment.
        string Water() => town.Find<IEMagicalPond>("magic-pond/pond").spriteRenderer.tint.ToHex()[..6];
        town.Drag("mia").ToAFreeSpot().Drag("ana").Onto("magic-pond/pond")
            .WaitUntil(() => Assert.Equal((mia, Water()), (Skin(town, "mia"), Skin(town, "ana"))));
        Assert.NotEqual("FFD36B", Skin(town, "ana"));

        // The water turns slowly, and whoever gets in meanwhile turns with it.
        var late = town.Drag("mia", finger: 1);
        // mia is held over the pond with finger 1 while the spring is tapped, then let go at once.
        // So she gets in while the water is still turning, with ana already in it.
        late.Over(700, 1000);
        town.Tap("magic-pond/spring");
        late.Finger.Lift().WaitUntil(() => Assert.Equal(("8FC4F2", "8FC4F2"), (Skin(town, "ana"), Skin(town, "mia"))));
    }

    [Fact]
    public void Two_whom_the_child_has_made_each_have_their_own_colour_tomorrow()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "haunted/magic-pond", "at": [800, 1010] }, { "is": "creators/look-alike", "at": [2400, 910] }],
            "things": [{ "is": "haunted/colour-tomato", "at": [1500, 1100] }]
            """).Look(2400);
        for (int i = 0; i < 2; i++)
        {
            town.Look(2400).Click("green").Wait(3);
            // Things made later stand later in the list, so Last picks the person made in this
            // round.
            var made = town.Things.OfType<CharacterBehaviour>().Last(someone => someone.CustomizedGuid != "");
            town.Drag(made).Onto("magic-pond/pond").Wait(8);
            // The water is tinted between the two baths, in the first round alone. Without it both
            // would bathe in the same colour and Distinct would count 1 instead of 2.
            if (i == 0) town.Drag("colour-tomato").Over(940, 1000).LetGo().Wait(8);
        }
        // Sorted, because the order in which people are found after a restart is not what is
        // tested.
        string[] Bathers() => [.. town.Things.OfType<CharacterBehaviour>().Where(someone => someone.Parent is IEMagicalPond)
            .Select(someone => someone.skinData.bodyColorHandler.bodySkinColor.ToHex()[..6]).Order()];
        string[] colours = Bathers();
        Assert.Equal(2, colours.Distinct().Count());
        town.Restart();
        Assert.Equal(colours, Bathers());
    }

    [Fact]
    public void Whoever_leaves_while_the_water_turns_finds_it_turned_to_the_newest_colour()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "haunted/magic-pond", "at": [800, 1010] }],
            "things": [{ "is": "haunted/colour-tomato", "at": [1700, 1100] }]
            """).Wait(2);
        // 0.3 seconds is too short for the water to finish turning. What is saved must be the
        // colour it is heading for, or the layers would come back in between two colours.
        town.Tap("magic-pond/spring").Wait(0.3f).Restart();
        foreach (string layer in Layers) town.Expect($"magic-pond/{layer}").HasColour("#FFD36B");
        town.Drag("colour-tomato").Over(800, 1000).LetGo().Wait(0.5f).Restart();
        foreach (string layer in Layers) town.Expect($"magic-pond/{layer}").HasColour("#FF7B6B");
        // A bottle right after a tap: the tap's slower layers must not keep its colour.
        town.Tap("magic-pond/spring").Drag("colour-tomato").Over(800, 1000).LetGo().Wait(6);
        foreach (string layer in Layers) town.Expect($"magic-pond/{layer}").HasColour("#FF7B6B");
    }

    [Fact]
    public void Whoever_the_drawer_fetches_out_of_the_pond_into_another_room_has_their_own_colour()
    {
        using var town = Town.Open("haunted/cellar").Wait(2);
        string own = Skin(town, "vlado");
        // Two restarts, so that his own colour must survive being loaded and saved once more while
        // he is still tinted.
        town.Drag("vlado").Onto("magic-pond/pond").Wait(8).Restart().Restart();
        Assert.Equal("7CD8C8", Skin(town, "vlado"));
        town.GoTo("apartment/kitchen").Take("vlado").ToAFreeSpot().Wait(1);
        Assert.Equal(own, Skin(town, "vlado"));
    }

    [Fact]
    public void Up_the_spiders_thread_and_down_again()
    {
        using var town = Town.Open("haunted/cellar").Wait(2);
        town.Drag("vlado").Onto("thread-foot/track");
        // The journey changes the scene, so its name is polled, and Settle comes before the check
        // that he can be reached in the new room.
        town.WaitUntil(() => town.SceneName == "haunted/parlour", "he is upstairs").Settle().Expect("vlado").IsWithinReach();
        town.Drag("vlado").Onto("spider-thread/track");
        town.WaitUntil(() => town.SceneName == "haunted/cellar", "he is downstairs").Settle().Expect("vlado").IsWithinReach();
    }

    /// <summary>
    /// Six hex digits are kept, so the result compares directly with literals such as "7CD8C8".
    /// </summary>
    static string Skin(Playtime town, string person) =>
        town.Find<CharacterBehaviour>(person).skinData.bodyColorHandler.bodySkinColor.ToHex()[..6];

    /// <summary>
    /// At least two of the sweet must lie ready, so that "newest" and the plain name pick different
    /// ones. Both are over the machine before either finger lifts, which makes them arrive
    /// together. The default of 7 seconds leaves time for the monster to come out.
    /// </summary>
    static void FeedTwoAtOnce(Playtime town, string candy, float seconds = 7)
    {
        var machine = town.Find<MonsterFunnel>("monster-machine");
        var (one, other) = (town.Drag($"newest {candy}", finger: 1), town.Drag(candy, finger: 2));
        one.Over(machine);
        other.Over(machine);
        one.Finger.Lift();
        other.Finger.Lift().Wait(seconds);
    }

    /// <summary>
    /// Takes flavours 1 to 3. The sweet is fetched as "newest" because others of its kind may still
    /// be lying about. The last wait lets the machine take it before the next one comes.
    /// </summary>
    static void Feed(Playtime town, int flavour) =>
        town.Tap($"candy-chest/jar{flavour}").Wait(1).Drag($"newest {Jars[flavour]}").Onto("monster-machine").Wait(1.2f);
}
