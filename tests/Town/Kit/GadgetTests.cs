/*
 * Plays household gadgets by simulated finger gestures and checks what is then seen, heard and
 * found in the room. Each test opens a town of its own, from the shared living room or from a few
 * lines of JSON, and disposes it at the end. The gestures are chained, so a step starts from what
 * the step before it left behind and their order matters. A restart, or leaving and returning, in
 * the middle of a chain checks that the state was saved and not just shown. OpenHand is an entity
 * for the heavy shopping test, which brings it in through a JSON drawing.
 */
using Wuvi.Kit.Gadgets;

namespace Wuvi.Tests.Play.Kit;

public class TelevisionTests
{
    [Fact]
    public void Each_tap_on_the_remote_shows_the_next_channel_with_its_own_sound_until_the_set_is_off()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Expect("tv").Shows("whale");
        town.Tap("remote").Expect("tv").Shows("train").Hides("whale");
        Assert.Contains("tv-train", town.Ear.Loops);
        Assert.DoesNotContain("sea", town.Ear.Loops);
        // The set goes whale, train, off, so the second tap must leave state 0 with neither
        // picture nor loop.
        town.Tap("remote").Expect("tv").InState(0).Hides("train");
        Assert.DoesNotContain("tv-train", town.Ear.Loops);
        // Tapping the set itself also moves on: from off the remote brings the ducks, as the next
        // test shows, and the tap on the set then brings the rocket.
        town.Tap("remote").Tap("tv").Expect("tv").Shows("rocket");
    }

    [Fact]
    public void Tomorrow_the_channel_is_still_on_and_the_remote_still_works()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // The remote is laid on the sofa before the restart, so it comes back from a holder and
        // must still find the set.
        town.Tap("remote").Drag("remote").Onto("sofa/middle").Restart().Expect("tv").Shows("train");
        // From the train the first tap switches off and the second brings the ducks, which shows
        // that the place in the sequence was saved too.
        town.Tap("remote").Tap("remote").Expect("tv").Shows("ducks");
    }

    [Fact]
    public void A_remote_is_carried_in_silence_and_clicks_at_a_tap_even_where_there_is_no_set()
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "kit/remote", "at": [500, 1050] }] """);
        town.Wait(2).Drag("remote").ToAFreeSpot();
        // The whole list is compared, so a sound at picking up, while carrying or during the wait
        // before would fail here.
        Assert.Equal(["release"], town.Ear.Heard);
        Assert.Contains("button", town.Tap("remote").Ear.Heard);
    }

    [Fact]
    public void What_is_let_go_before_the_screen_lands_at_the_sets_feet_and_stays_there()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // Layout y grows downwards: let go at 600 in the air, the ball comes to rest at 924 with x
        // unchanged, and is checked after the return so that the saved place counts.
        town.Drag("paper-ball").To(1640, 600).LeaveAndReturn().Expect("paper-ball").At(1640, 924);
    }
}

public class DustbinTests
{
    /// <summary>
    /// A swallowed thing stays in the scene and can still be found, but it is put under the ground.
    /// World y grows upwards, so its upper edge is then below the lower edge of the ground.
    /// </summary>
    static bool IsGone(Playtime town, string thing) => town.Find<IObject>(thing).Top < town.Scene.mainGround.Bottom;

    [Fact]
    public void With_the_lid_on_nothing_goes_in_and_with_the_lid_off_it_is_gone_in_a_puff_and_comes_back()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Drag("apple-core").Onto("dustbin").Expect("apple-core").OnTheFloor().IsWithinReach();
        // The lid must be laid aside first, since the same throw was refused a line earlier with
        // the lid on.
        town.Drag("dustbin-lid").To(600, 990).Drag("apple-core").Onto("dustbin");
        Assert.True(IsGone(town, "apple-core"));
        Assert.Contains("trash", town.Ear.Heard);
        // The puff is looked at straight after the throw, before the wait below gives it time to
        // fade.
        Assert.NotEqual(0, town.Find<Particles>("dustbin").Count);
        // The expectation throws until it holds, so the wait repeats it until the core is back on
        // the floor.
        town.WaitUntil(() => town.Expect("apple-core").OnTheFloor().IsWithinReach());
    }

    [Fact]
    public void The_bin_is_found_open_or_shut_as_it_was_left_and_nothing_is_lost_in_it()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // The lid is not touched after the return, so the ball goes in only if the bin was
        // restored open.
        town.Drag("dustbin-lid").To(600, 990).LeaveAndReturn().Drag("paper-ball").Onto("dustbin");
        Assert.True(IsGone(town, "paper-ball"));
        // The lid goes back on while the ball is still inside, and the restart must bring back
        // both: the lid on the bin and the ball where a finger can take it.
        town.Drag("dustbin-lid").Onto("dustbin").Restart().Expect("dustbin-lid").In("dustbin");
        town.Drag("paper-ball").Onto("dustbin").Expect("paper-ball").IsWithinReach();
    }

    [Fact]
    public void What_was_found_lying_against_the_bin_is_not_swallowed_again_whenever_it_comes_back()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // With the lid on, the ball comes to lie against the bin and is saved there. Thrown in
        // after the restart, it must not return to that spot and be swallowed again.
        town.Drag("paper-ball").Onto("dustbin").Restart().Drag("dustbin-lid").To(600, 990).Drag("paper-ball").Onto("dustbin");
        town.WaitUntil(() => town.Expect("paper-ball").IsWithinReach());
    }

    /// <summary>The bin ends at 576, and the ball is 70 wide.</summary>
    [Theory]
    [InlineData(600, true, false), InlineData(560, true, true), InlineData(600, false, true)]
    public void What_a_child_puts_down_beside_the_bin_stays_there(int x, bool byHand, bool isSwallowed)
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "kit/dustbin", "at": [500, 1120] }], "things": [{ "is": "living/paper-ball", "at": [900, 1050] }]
            """).UseMouse();
        var ball = town.Find<IObject>("paper-ball");
        if (byHand) town.Drag("paper-ball").To(x, 1060);
        else
        {
            // This puts the ball there without a drag and reports the release directly, as when
            // something other than a finger lets it go.
            ball.Node.Position = new(SceneLayout.ToWorld(new(x, 1060)), 0);
            ball.OnReleased();
        }
        // At 600 the ball reaches from 565 to 635, overlapping the bin by 11 with its middle
        // outside; at 560 its middle is inside. Put down by hand it is swallowed at 560 but not at
        // 600, while without a hand the overlap at 600 is enough.
        Assert.Equal(isSwallowed, IsGone(town.Settle(), "paper-ball"));
    }

    [Fact]
    public void Clothes_are_not_thrown_away_and_are_not_left_in_the_air()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "kit/dustbin", "at": [500, 1120] }], "things": [{ "is": "kit/apron", "at": [900, 1050] }]
            """);
        // With the bin in its release filter the apron can be offered to it, so staying out is the
        // bin's answer and not the result of never being asked.
        town.Find<IObject>("apron").onReleaseFilter.AddInteractors(ID.DUSTBIN);
        town.Drag("apron").To(500, 1060).Expect("apron").OnTheFloor();
    }
}

public class GiftTests
{
    static readonly string[] Presents = ["bunny", "dinosaur", "rocket"];

    /// <summary>
    /// Assert.Single returns the one match and fails on none or on several, so every call also
    /// checks that exactly one present exists.
    /// </summary>
    static string PresentIn(Playtime town) => Assert.Single(town.Things, thing => Presents.Contains(thing.Name)).Name;

    [Theory]
    [InlineData("coffee-table")]
    [InlineData("sofa/middle")]
    [InlineData("bookcase/low")]
    public void One_present_takes_the_boxs_place_and_is_there_tomorrow(string holder)
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // C# runs the drag and the tap before it evaluates the argument, so PresentIn already
        // looks at the town with the box opened.
        town.Drag("gift-box").Onto(holder).Tap("gift-box").Expect(PresentIn(town)).In(holder);
        town.Restart().Expect(PresentIn(town)).In(holder);
        Assert.DoesNotContain(town.Things, thing => thing.Name == "gift-box");
    }

    [Fact]
    public void Neither_a_second_tap_nor_closing_the_window_in_the_puff_gives_a_second_present()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // The point is worked out once, because the box may be gone after the first press and
        // could not be looked up for the second.
        var box = town.TryReach(town.Find<IObject>("gift-box"), toCarry: false)!.Value;
        // No time passes between the two taps and the save, so what is written is the state in the
        // middle of the change.
        town.Hand.Press(box).Lift().Hand.Press(box).Lift().Scene.Save();
        town.KillAndRestart().Expect(PresentIn(town)).OnTheFloor();
        Assert.DoesNotContain(town.Things, thing => thing.Name == "gift-box");
    }
}

public class CharacterStandTests
{
    /// <summary>
    /// The caller owns the town and has to dispose it.
    /// </summary>
    static Playtime OpenWithTwoPeople()
    {
        var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "kit/character-stand", "at": [600, 1040] }], "things": [{ "is": "food/apple", "at": [1100, 1100] }],
            "people": [{ "is": "people/ana", "at": [1400, 1100] }, { "is": "people/mia", "at": [1750, 1100] }]
            """);
        // The release filters are widened so that the stand is considered when one of these is let
        // go over it.
        foreach (string name in (string[])["ana", "mia", "apple"])
            town.Find<IObject>(name).onReleaseFilter.AddInteractors(ID.CHARACTER_SPAWNER);
        return town;
    }

    [Fact]
    public void It_takes_one_person_at_a_time_and_calls_for_the_creator_when_she_has_arrived()
    {
        using var town = OpenWithTwoPeople();
        List<string> takenIn = [];
        town.Find<IECharacterSpawner>("character-stand").OnCharacterTakenIn += person => takenIn.Add(person.Name);
        town.Drag("apple").ToAFreeSpot().Expect("apple").OnTheFloor();
        town.Drag("ana").To(560, 950).Expect("ana").In("character-stand");
        town.Drag("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
        // Ana has to leave before Mia can be taken in, as the line above shows.
        town.Drag("ana").ToAFreeSpot().Drag("mia").To(600, 950).Expect("mia").In("character-stand");
        // The exact list shows one call for each arrival, in order, and none for Mia's first
        // attempt while the place was taken.
        Assert.Equal(["ana", "mia"], takenIn);
    }

    [Fact]
    public void Whoever_stands_there_steps_aside_for_the_one_who_comes_out_of_the_creator()
    {
        using var town = OpenWithTwoPeople();
        // SetCharacter puts Mia in without a drag while Ana still occupies the stand, so the stand
        // itself must make room.
        town.Drag("ana").To(600, 950).Find<IECharacterSpawner>("character-stand").SetCharacter(town.Find<IObject>("mia"));
        town.Settle().Expect("mia").In("character-stand");
        town.Expect("ana").OnTheFloor();
        // The distance is in world units and taken without sign, so she may step to either side
        // but neither stay in the way nor go far off.
        Assert.InRange(Math.Abs(town.Node("ana").Position.X - town.Node("mia").Position.X), 2.9f, 3.7f);
    }
}

/// <summary>
/// Accepts whatever it is offered, so when a thing is not held the refusal must come from elsewhere
/// than this hand.
/// </summary>
public sealed class OpenHand : IEntity
{
    /// <summary>
    /// The id makes it count as a character's hand, which is what the rule about heavy things is
    /// tested against.
    /// </summary>
    public override void Init() => id = ID.CHARACTER_HAND;

    public override bool Accepts(IObject thing) => true;

    /// <summary>
    /// Holding is nothing more than becoming the parent, and the test below reads just that.
    /// </summary>
    protected override void Receive(IObject thing) => thing.SetParent(this);
}

public class HeavyShoppingTests
{
    [Theory]
    [InlineData("kit/potato-sack", false)]
    [InlineData("kit/remote", true)]
    public void No_hand_holds_what_is_heavy(string thing, bool isHeld)
    {
        // With two dollar signs single braces are plain JSON and the doubled ones insert the name.
        // The second argument supplies the drawing that names OpenHand.
        using var town = Fixtures.OpenRoom(
            $$""" "fixed": [{ "is": "test/hand", "at": [500, 600] }], "things": [{ "is": "{{thing}}", "at": [900, 1050] }] """,
            ("test/hand.json", """{ "drawing": "kit/heart", "OpenHand": {} }"""));
        town.Drag(town.Things[0]).Onto("hand");
        Assert.Equal(isHeld, town.Things[0].Parent != null);
    }
}

public class StickyBandageBoxTests
{
    [Fact]
    public void A_tap_turns_the_box_into_a_plaster_that_sticks_and_is_there_tomorrow()
    {
        using var town = Fixtures.OpenRoom("""
            "things": [{ "is": "clinic/sticky-box", "at": [500, 1050] }], "people": [{ "is": "people/ana", "at": [1200, 1050] }]
            """);
        // Counted beforehand, so the checks below speak of one more plaster and not of a fixed
        // number.
        int plasters = town.HowMany("sticky-smile");
        town.Tap("sticky-box").Expect("sticky-box").IsGone();
        Assert.Equal(plasters + 1, town.HowMany("sticky-smile"));
        town.Restart().Expect("sticky-smile").OnTheFloor();
        town.Drag("sticky-smile").Onto("ana").Restart();
        // The plaster on Ana is still counted after the restart: sticking neither loses nor
        // doubles it, and the box does not return.
        Assert.Equal((0, plasters + 1), (town.HowMany("sticky-box"), town.HowMany("sticky-smile")));
    }
}
