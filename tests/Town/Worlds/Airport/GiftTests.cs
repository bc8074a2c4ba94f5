/*
 * Plays with the things of the airport shop that change what is put to them: wrapping table,
 * surprise box, juice bottles, towels and a slippery tower of suitcases. Most tests open the same
 * small room, built from the Shop text by Open(), so they do not depend on how a whole scene is
 * furnished. One brings a smaller room and one plays the lounge. Restarts in between make sure
 * that contents, colours and piles come from the saved room.
 */
using Wuvi.Kit.Gadgets;

namespace Wuvi.Tests.Play.Worlds.Airport;

public sealed class GiftTests
{
    /// <summary>
    /// The members of a room without the outer braces. A thing stands "at" a point or "in" a
    /// holder, and "along" spreads the bottle and the glass over the bar, so that they do not stand
    /// in each other's place.
    /// </summary>
    const string Shop = """
        "fixed": [{ "is": "airport/gift-table", "at": [500, 905] }, { "is": "airport/case-tower", "at": [1150, 1100] },
                  { "is": "airport/juice-bar", "at": [1700, 905] }],
        "things": [{ "is": "toys/ball", "at": [800, 1100] }, { "is": "toys/duck", "at": [950, 1100] },
                   { "is": "toys/robot", "at": [300, 1110] },
                   { "is": "airport/peep-box", "at": [1380, 1080] }, { "is": "toys/bunny", "in": "peep-box" },
                   { "is": "airport/mango-bottle", "in": "juice-bar/top", "along": 0.2 },
                   { "is": "kit/glass", "in": "juice-bar/top", "along": 0.8 },
                   { "is": "airport/whale-towel", "at": [1500, 1080] }, { "is": "airport/stripe-towel", "at": [1900, 1100] }],
        "people": [{ "is": "people/ana", "at": [130, 1000] }]
        """;

    [Fact]
    public void A_parcel_gives_back_the_very_toy_that_was_wrapped()
    {
        using var town = Open();
        town.Drag("ball").Onto("gift-table/paper").Heard("parcel-wrap", times: 1)
            .Expect("parcel-sweet").In("gift-table/paper").IsWithinReach();

        // The next one takes the next paper, although it was let go a little low, and the first present makes room.
        town.Drag("duck").To(530, 880).Wait(3).Expect("parcel-post").In("gift-table/paper");
        town.Expect("parcel-sweet").OnTheFloor();
        // Each present must hold exactly one toy. The names are sorted because the order of the
        // presents among the things does not matter.
        Assert.Equal(["ball", "duck"], town.Things.OfType<NewGift>().Select(gift => Assert.Single(gift.Packed).Name).Order());

        town.Restart().Tap("parcel-post").Tap("parcel-sweet").Wait(1).Expect("duck").In("gift-table/paper").IsWithinReach();
        // The duck has come out on the wrapping paper itself. After two more seconds it must still
        // be a duck, not a parcel again, which the last line confirms.
        town.Wait(2).Expect("duck").IsWithinReach();
        town.Expect("ball").IsWithinReach();
        Assert.Empty(town.Things.OfType<NewGift>());
    }

    [Fact]
    public void Nobody_is_wrapped_and_nothing_is_lost_when_the_game_is_killed()
    {
        using var town = Open();
        town.Drag("ana").Onto("gift-table/paper").Wait(2).Expect("ana").IsWithinReach();
        // Stopped 0.8 seconds after the drop, when the ball may be half wrapped. One ball
        // afterwards means neither lost nor doubled.
        town.Drag("ball").Onto("gift-table/paper").Wait(0.8f).KillAndRestart().Wait(2);
        Assert.Equal(1, town.HowMany("ball"));
    }

    [Fact]
    public void A_surprise_box_opens_once_and_shows_who_looked_out_of_it()
    {
        using var town = Open();
        // The restart comes before the box is opened, so the bunny has to be inside a box that was
        // loaded.
        town.Drag("peep-box").ToAFreeSpot().Restart();
        Assert.Equal(1, town.HowMany("peep-box"));
        var box = town.Find<IObject>("peep-box");
        // The second tap follows at once, while the box is opening, and must not let out a second
        // bunny.
        town.Tap(box).Tap(box).Wait(1.5f).Expect("peep-box").IsGone();
        town.Expect("bunny").IsWithinReach();
        Assert.Equal(1, town.HowMany("bunny"));
        town.Restart();
        Assert.Equal((1, 0), (town.HowMany("bunny"), town.HowMany("peep-box")));
    }

    [Fact]
    public void A_bottle_leans_in_the_hand_and_fills_the_glass_below_it()
    {
        using var town = Open();
        var held = town.Drag("mango-bottle").HoldOver("glass", 2);
        town.Expect("glass/filler").HasColour("#FFB347");
        held.LetGo();
        town.Wait(1).Restart().Expect("glass/filler").HasColour("#FFB347");
    }

    [Fact]
    public void The_next_bottle_colours_what_the_one_before_has_just_poured()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "airport/juice-bar", "at": [700, 905] }],
            "things": [{ "is": "airport/mango-bottle", "at": [300, 1100] }, { "is": "airport/berry-bottle", "at": [1100, 1100] },
                       { "is": "kit/glass", "in": "juice-bar/top" }]
            """);
        town.Drag("mango-bottle").HoldOver("glass", 0.8f).LetGo();
        town.Expect("glass/filler").HasColour("#FFB347");
        town.Drag("berry-bottle").HoldOver("glass", 5);
        // The glass has to end in exactly the second colour, not in a mix with the mango poured
        // before.
        town.Expect("glass/filler").HasColour("#A97BBE");
    }

    [Fact]
    public void A_towel_unfolds_in_the_hand_and_folds_on_the_pile()
    {
        using var town = Open();
        var held = town.Drag("stripe-towel").Over(1700, 700);
        town.Expect("stripe-towel").Shows("open");
        held.LetGo();
        town.Drag("stripe-towel").Onto("whale-towel").Wait(1).Expect("stripe-towel").Shows("close").In("whale-towel");
        // Only the lower towel is moved, and the folded one must go with it and be saved as lying
        // on it.
        town.Drag("whale-towel").ToAFreeSpot().Restart().Expect("stripe-towel").In("whale-towel");
    }

    [Theory]
    [InlineData(1080, -1), InlineData(1230, 1)]
    public void What_is_dropped_on_the_tower_of_suitcases_slides_off_to_its_own_side(float x, int side)
    {
        using var town = Open();
        town.Drag("robot").To(x, 980).Wait(1).Expect("robot").OnTheFloor();
        var robot = town.Find<IObject>("robot");
        // The tower stands at 1150 in the room text, which is 11.5 in world units. A drop at 1080
        // must end to the left of that (-1) and one at 1230 to the right (1).
        Assert.Equal(side, Math.Sign(robot.Position.X - 11.5f));
        Assert.True(Math.Abs(robot.Position.X - 11.5f) > 0.5f);
    }

    [Fact]
    public void Each_button_below_the_television_has_its_film_and_what_slides_down_the_escalator_lies_before_it()
    {
        using var town = Town.Open("airport/lounge");
        town.Tap("flying-tv/button3").Expect("flying-tv").InState(3);
        town.Tap("flying-tv/button4").Expect("flying-tv").InState(4);
        // The same button again switches its film off, back to state 0.
        town.Tap("flying-tv/button4").Expect("flying-tv").InState(0);
        town.Drag("stripe-towel").To(1010, 860).Expect("stripe-towel").OnTheFloor().IsWithinReach();
    }

    static Playtime Open() => Fixtures.OpenRoom(Shop);
}
