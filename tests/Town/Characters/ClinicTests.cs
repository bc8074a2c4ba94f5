/*
 * Plays through the doctor's room of the clinic and checks what its wearables and packets do to a
 * character. A test opens the scene with Juna standing either by the tubes or by the plaster
 * shelves, moves things with a simulated finger, and then reads the rig, the node tree or the
 * saved JSON. Helpers look things up by name or type at the moment they are called, so they still
 * work after a restart has rebuilt the scene. The order of steps matters, since a later assertion
 * often rests on the state an earlier drag left behind.
 */
using Wuvi.Characters;
using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Clinic;

namespace Wuvi.Tests.Play.Characters;

public class ClinicTests
{
    const string Clinic = "clinic/doctor";

    /// <summary>
    /// Looks her up afresh on each call, because a restart in the middle of a test would leave an
    /// older reference pointing at a character of the previous session.
    /// </summary>
    static CharacterBehaviour Juna(Playtime town) => town.Find<CharacterBehaviour>("juna");

    /// <summary>Juna stands on the rug, where both tubes reach.</summary>
    static Playtime Open() => Town.Open(Clinic).Drag("juna").To(1530, 1120);

    /// <summary>She stands before the shelves with the plasters.</summary>
    static Playtime OpenAtDesk() => Town.Open(Clinic).Drag("juna").To(2650, 1110);

    /// <summary>
    /// Gives the sprite's name up to its '#' and the alpha of its tint, so "clinic/wraps-pink#2" at
    /// full strength would read as ("clinic/wraps-pink", 1). A bone with no cloth, or with a cloth
    /// that has no sprite, gives (null, 0).
    /// </summary>
    static (string?, float) Wrap(Playtime town, string bone) =>
        Juna(town).Rig[bone].Cloth is { sprite: { } sprite } wrap ? (sprite.Name.Split('#')[0], wrap.tint.A) : (null, 0);

    /// <summary>
    /// Inactive nodes are searched too, so a hidden wearable is still found; none or two of the
    /// type fail the test here.
    /// </summary>
    static T TheOnly<T>(Playtime town) where T : Wearable => Assert.Single(town.Stage.Root.GetAllBelow<T>(includeInactive: true));

    static Wearable OnTube(Playtime town, string home) => home == "drip-stand" ? TheOnly<IOSlineBand>(town) : TheOnly<IOOxygenMask>(town);

    [Fact]
    public void Three_sticky_bandages_stick_and_a_fourth_makes_one_fall()
    {
        using var town = Open();
        // The three are dropped on the same spot one after another, so the numbered holders
        // asserted below follow the order of dropping: heart in 0, star in 1, cross in 2.
        foreach (string look in (string[])["heart", "star", "cross"]) town.Drag("sticky-" + look).To(1530, 960);
        town.Restart();
        Assert.Equal(
            ["stickyBandage0", "stickyBandage1", "stickyBandage2"],
            ((string[])["heart", "star", "cross"]).Select(look => town.Node("sticky-" + look).Parent!.Name));
        town.Drag("sticky-smile").To(1530, 960).Expect("sticky-smile").In("juna");
        // The test leaves open which of the older three has to go: it asks for exactly one unworn
        // sticky bandage and expects that one on the floor.
        town.Expect(Assert.Single(town.Things, thing => thing is StickyBandage { IsWorn: false }).Name).OnTheFloor();
    }

    [Theory]
    [InlineData("LHand_Script", "lHandPlaster")]
    [InlineData("RHand_Script", "rHandPlaster")]
    [InlineData("Mouth_Script", "mouthPlaster")]
    public void A_plaster_shows_itself_after_a_second_is_worn_tomorrow_and_can_be_pulled_off(string part, string bone)
    {
        using var town = OpenAtDesk();
        // The finger stays down here; the plaster is still being carried until LetGo, so what
        // appears first is only a preview.
        var carrying = town.Drag("plaster-pink").Over(town.Find<IEntity>("juna/" + part));
        // Alpha 0.8 marks the preview and 1 the worn plaster, which is how the two are told apart.
        // The preview takes a while to come, hence the waiting, whereas below it must be gone as
        // soon as the finger is elsewhere.
        town.WaitUntil(() => Assert.Equal(("clinic/wraps-pink", 0.8f), Wrap(town, bone)));
        carrying.Over(2250, 600);
        Assert.Equal((null, 0), Wrap(town, bone));
        carrying.Over(town.Find<IEntity>("juna/" + part)).LetGo().Restart();
        // Once worn, the plaster is drawn by the bone's cloth and its own node is invisible;
        // otherwise it would be seen twice.
        Assert.Equal((("clinic/wraps-pink", 1), false), (Wrap(town, bone), town.Node("plaster-pink").Visible));
        // Hair is hidden for the mouth plaster alone; for the two hands this expects false.
        Assert.Equal(bone == "mouthPlaster", Juna(town).Rig["hairWear"].IsHidden);

        town.Drag("plaster-pink").ToAFreeSpot().Wait(1).Expect("plaster-pink").OnTheFloor().Shows("body");
        // The wait before this gives the hair time to come back. Its swell must end at exactly
        // one, or it would keep a wrong size after the plaster has gone.
        Assert.Equal(
            ((null, 0), false, Vector2.One), (Wrap(town, bone), Juna(town).Rig["hairWear"].IsHidden, Juna(town).Rig["hairWear"].Swell));
    }

    [Fact]
    public void A_head_bandage_that_is_snatched_off_at_once_leaves_the_hair()
    {
        using var town = OpenAtDesk();
        // Only six ticks pass between letting go and pulling off again, so the plaster is taken
        // away while putting it on may still be under way. The hair is judged a second later, when
        // a late step of that would have shown itself.
        town.Drag("plaster-blue").Over(town.Find<IEntity>("juna/Mouth_Script")).Finger.Lift().Tick(6).Expect("plaster-blue").In("juna");
        town.Drag("plaster-blue").ToAFreeSpot().Wait(1);
        Assert.False(Juna(town).Rig["hairWear"].IsHidden);
    }

    [Fact]
    public void The_big_bandage_shows_all_wraps_is_never_worn_and_leaves_a_worn_plaster_as_it_was()
    {
        // The pink plaster is put on first so that the preview has something to cover and must
        // give back.
        using var town = OpenAtDesk().Drag("plaster-pink").Onto("juna/LHand_Script");
        var carrying = town.Drag("big-bandage").Over(Juna(town));
        string[] places = ["lHandPlaster", "rHandPlaster", "mouthPlaster"];
        // All three places turn white, the left hand included, although it already wears pink.
        town.WaitUntil(() => Assert.All(places, bone => Assert.Equal(("clinic/wraps-white", 0.8f), Wrap(town, bone))));
        carrying.LetGo().Expect("big-bandage").OnTheFloor();
        // The left hand is back to pink at full alpha and the mouth is bare, so the preview
        // restores what was there and does not simply clear it.
        Assert.Equal((("clinic/wraps-pink", 1), (null, 0)), (Wrap(town, "lHandPlaster"), Wrap(town, "mouthPlaster")));
    }

    [Fact]
    public void The_drip_runs_only_while_the_band_is_worn_goes_on_with_a_fresh_pack_and_has_no_band_without_one()
    {
        using var town = Open();
        float Level(string pack) => town.Find<IOSalinePack>(pack).saline.fill;
        Assert.Equal(1, Level("pack-blue"));
        town.Drag("drip-stand/bands").Onto("juna").Wait(5);
        // From a full pack, a loss of 0.15 to 0.3 in five seconds is 0.03 to 0.06 a second,
        // leaving aside the time the drag itself takes.
        Assert.InRange(Level("pack-blue"), 0.7f, 0.85f);
        Assert.Contains("drip", town.Ear.Heard);

        town.Drag("pack-pink").Onto("drip-stand").Expect("pack-blue").OnTheFloor();
        // Read after the blue pack has fallen, so that anything it lost from here on would show as
        // a difference.
        float left = Level("pack-blue");
        // Long enough to empty a pack at the slowest rate accepted above: 1 / 0.03 is about 33
        // seconds. Pink must be dry by then, while blue on the floor keeps its level.
        town.Wait(60);
        Assert.Equal((left, false), (Level("pack-blue"), town.Find<IOSalinePack>("pack-pink").HasLiquid));

        // Taking the pack away also takes the band off Juna and makes it unavailable until a pack
        // hangs there again.
        town.Drag("pack-pink").ToAFreeSpot().Expect("drip-stand").Hides("chamber");
        Assert.Equal((false, false), (TheOnly<IOSlineBand>(town).IsWorn, TheOnly<IOSlineBand>(town).IsLive));
        town.Restart().Drag("pack-pink").Onto("drip-stand").Drag("drip-stand/bands").Onto("juna");
        Assert.True(TheOnly<IOSlineBand>(town).IsWorn);
    }

    [Theory]
    [InlineData("drip-stand")]
    [InlineData("oxygen-machine")]
    public void What_hangs_on_a_tube_goes_no_further_than_that_and_flies_home_from_the_floor_and_from_one_who_leaves(string home)
    {
        using var town = Open();
        // The resting place has to be read before the first drag, as both flights home are
        // measured against it.
        var (thing, rest) = (OnTube(town, home), OnTube(town, home).Position);
        // A spot beyond the tube's reach, which lies to the right for the drip stand and to the
        // left for the oxygen machine.
        float farAway = home == "drip-stand" ? 1900 : 150;
        var carrying = town.Drag(thing).Over(farAway, 1100);
        // The finger goes on to the far point, but the thing stops between 4 and 8.5 world units
        // from its rest: the lower bound shows that it follows at all, the upper one that the tube
        // holds it.
        Assert.InRange(Math.Abs(thing.Position.X - rest.X), 4, 8.5f);
        carrying.LetGo().Wait(1);
        Assert.Equal(0, Vector3.Distance(rest, thing.Position), 0.001f);

        town.Drag(thing).Onto("juna");
        Assert.True(thing.IsWorn);
        // This time the wearer walks off with it, and passing the tube's reach must send it home
        // just as letting go did.
        town.Drag("juna").To(farAway, 1130).Wait(1);
        Assert.Equal(0, Vector3.Distance(rest, thing.Position), 0.001f);
    }

    [Theory]
    [InlineData("drip-stand", "juna")]
    [InlineData("drip-stand", "enno")]
    [InlineData("oxygen-machine", "juna")]
    [InlineData("oxygen-machine", "enno")]
    public void What_hangs_on_a_tube_is_worn_tomorrow_and_stays_behind_when_its_wearer_is_put_away(string home, string patient)
    {
        using var town = Open();
        town.Drag(OnTube(town, home)).Onto(patient).LeaveAndReturn().Restart().Wait(1);
        // Looked up only after the restart, and the thing on the tube likewise, so that both sides
        // of the comparison belong to the same session.
        var wearer = town.Find<CharacterBehaviour>(patient);
        Assert.Equal(wearer, OnTube(town, home).Parent);
        // The wearer's own slots say "none" although the thing is worn. Were it saved with the
        // character as well, putting her in the drawer could take it along or leave two of it.
        Assert.All(["salineBand", "maskWear"], key => Assert.Equal("none", wearer.ToJSON()["wearables"]![key].Text("guid")));

        // Giving it to the other patient proves that it stayed in the room and can still be used.
        town.PutBack(patient).ShutDrawer().Wait(1).Drag(OnTube(town, home)).Onto(patient == "juna" ? "enno" : "juna");
        Assert.True(OnTube(town, home).IsWorn);
    }

    [Fact]
    public void A_mask_sends_the_oxygen_mask_home_and_is_saved_among_the_slots_in_their_order()
    {
        using var town = Open();
        town.Drag("oxygen-machine/mask").Onto("juna").Drag("mask-blue").Onto("juna").Wait(1)
            .Expect("oxygen-machine/mask").In("oxygen-machine");
        town.Restart().Expect("mask-blue").In("juna");
        // A JsonObject is enumerated in the order its keys were added, so joining them checks
        // names and order in one go. Adding or moving a slot changes this string.
        Assert.Equal(
            "headWear eyeWear footWear neckWear salineBand maskWear rHandPlaster lHandPlaster mouthPlaster waistWear "
            + "stickyBandageWear0 stickyBandageWear1 stickyBandageWear2 bodyWear",
            string.Join(' ', Juna(town).ToJSON()["wearables"]!.AsObject().Select(slot => slot.Key)));
    }

    [Fact]
    public void A_packet_opens_once_however_often_it_is_tapped_and_only_a_loose_sheet_goes_back_into_it()
    {
        using var town = OpenAtDesk();
        // Lists whichever of packet and sheet exists; a single name in the result means that the
        // packet has not been doubled.
        string Forms() => string.Join(' ', town.Things.Where(thing => thing.Get<Packaging>() != null).Select(thing => thing.Name));
        town.Look(2300);
        // Worked out once, after the camera has moved, because the second press must land on the
        // same spot even if the packet has already turned into a sheet.
        var place = town.Scene.Camera.ToView(town.Find<IObject>("mask-packet").MainCollider.Bounds.Centre);
        town.Hand.Press(place).Lift().Hand.Press(place).Lift().WaitUntil(() => town.Expect("face-sheet").On("high-shelf"));
        Assert.Equal("face-sheet", Forms());

        // A tap on a worn sheet must not pack it; it stays on her through a change of scene.
        town.Drag("face-sheet").Onto("juna").Tap("face-sheet").Wait(1).LeaveAndReturn().Expect("face-sheet").In("juna");
        town.Drag("face-sheet").ToAFreeSpot().Tap("face-sheet").Wait(1).Expect("mask-packet").OnTheFloor();
        // The other way round, a packet held in a hand does not open when it is tapped.
        town.Drag("mask-packet").Onto("juna/LHand_Script").Tap("mask-packet").Wait(1);
        Assert.Equal("mask-packet", Forms());
    }

    [Fact]
    public void A_sheet_that_is_thrown_away_or_left_on_a_shelf_is_packed_again()
    {
        using var town = Open().Tap("mask-packet").Wait(1);
        // Dumped directly instead of being dragged to a bin. The next tap looks for "mask-packet",
        // so it works only if the sheet has been packed on its way back.
        town.Scene.Trash.Dump(town.Find<IObject>("face-sheet"));
        town.Wait(1).Tap("mask-packet").Wait(1).Drag("face-sheet").Onto("high-shelf").GoBack().GoTo(Clinic)
            .Expect("mask-packet").On("high-shelf");
        Assert.Single(town.Things, thing => thing.Get<Packaging>() != null);
    }
}
