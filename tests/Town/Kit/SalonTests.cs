/*
 * Covers the hair salon and the things that change a body: sprays, styling tools, sweets, wands
 * and care products. Most tests open the one big room described in Salon, hold a tool to a person
 * or feed them something, let time pass, and compare colour, hair, size or running clip. Mia is
 * the usual subject, and the small helpers read her present looks. IsAsBorn is the measure for
 * effects that have to vanish completely. TestMudPot at the end gives the digging tool something
 * whose changes can be counted.
 */
using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Magic;
using Wuvi.Kit.Tools;

namespace Wuvi.Tests.Play.Kit;

public class SalonTests
{
    /// <summary>
    /// Eight hex digits, the last two for alpha, because ToHex gives its result in this form.
    /// </summary>
    const string Pink = "FF8FB8FF";

    /// <summary>
    /// The room keeps the tools on separate shelves and the cart, sorted by kind, and places ana in
    /// the chair, while mia and sam stand. Tests rely on this, for instance when a giant has to
    /// stay on the seat.
    /// </summary>
    const string Salon = """
        "fixed": [
          { "id": "sprays", "is": "salon/shelf", "at": [340, 540] }, { "id": "faces", "is": "salon/shelf", "at": [2230, 300] },
          { "id": "care", "is": "salon/shelf", "at": [1680, 560] }, { "id": "wands", "is": "salon/shelf", "at": [1680, 340] },
          { "id": "sweets", "is": "salon/shelf", "at": [2230, 560] }, { "is": "salon/spotlight", "at": [2560, 30], "z": 7 },
          { "is": "salon/cart", "at": [440, 940] }, { "is": "salon/stain", "at": [560, 1040], "z": 5.5 },
          { "id": "blue-stain", "is": "salon/stain", "at": [1080, 1060], "z": 5.5 }
        ],
        "things": [
          { "is": "salon/pink-spray", "in": "sprays", "along": 0.08 }, { "is": "salon/blue-spray", "in": "sprays", "along": 0.25 },
          { "is": "salon/rainbow-spray", "in": "sprays", "along": 0.75 }, { "is": "salon/water-spray", "in": "sprays", "along": 0.92 },
          { "is": "salon/toy-nose", "in": "faces", "along": 0.38 }, { "is": "salon/skin-samples", "in": "faces", "along": 0.88 },
          { "is": "salon/scissors", "in": "cart/top", "along": 0.25 }, { "is": "salon/comb", "in": "cart/top", "along": 0.75 },
          { "is": "salon/curler", "in": "cart/low", "along": 0.5 }, { "is": "salon/dryer", "in": "care", "along": 0.12 },
          { "is": "salon/powder-puff", "in": "care", "along": 0.38 }, { "is": "magic/frog-wand", "in": "wands", "along": 0.12 },
          { "is": "magic/star-wand", "in": "wands", "along": 0.38 }, { "is": "magic/tiger-wand", "in": "wands", "along": 0.62 },
          { "is": "magic/big-head-sweet", "in": "sweets", "along": 0.1 }, { "is": "magic/giant-sweet", "in": "sweets", "along": 0.3 },
          { "is": "magic/long-legs-sweet", "in": "sweets", "along": 0.5 }, { "is": "magic/healing-sweet", "in": "sweets", "along": 0.9 },
          { "is": "salon/chair", "at": [800, 960] }, { "is": "salon/mop", "at": [110, 950] }
        ],
        "people": [
          { "is": "people/ana", "in": "chair" }, { "is": "people/mia", "at": [1510, 1110] }, { "is": "people/sam", "at": [1780, 1090] }
        ]
        """;

    /// <summary>
    /// Looked up again at each call, so the helpers built on it stay right after a restart or a
    /// return to the room.
    /// </summary>
    static CharacterBehaviour Mia(Playtime town) => town.Find<CharacterBehaviour>("mia");

    static string HairColour(Playtime town) => Mia(town).skinData.hairHandler.GetHairColor().ToHex();

    /// <summary>
    /// Null means that no hair is drawn, which the styling test takes as bald.
    /// </summary>
    static string? HairStyle(Playtime town) => Mia(town).Rig["hairWear"].Skin.sprite?.Name;

    /// <summary>
    /// Returns with the tool still held over the hair, so the caller decides when to let go or move
    /// on. Two tools at once need different finger numbers.
    /// </summary>
    static Carrying HoldToHair(Playtime town, string tool, int? finger = null) =>
        town.Drag(tool, finger).Over(town.Find<CharacterHair>("mia"));

    /// <summary>
    /// The sizes, the lift and the alpha are compared exactly, with no tolerance, and the skin
    /// colour against the one in the person's Looks. An effect that stops just short of the normal
    /// value therefore fails. Hair is not part of the comparison.
    /// </summary>
    static bool IsAsBorn(CharacterBehaviour person) => person.Rig.Joints.All(joint => joint.Swell == Vector2.One)
        && (person.Rig.Swell, person.Rig.Lift, person.Rig.Node.Pose.Alpha) == (Vector2.One, 0, 1)
        && person.skinData.bodyColorHandler.bodySkinColor.ToHex() == person.Get<Looks>()!.skin.ToHex();

    [Fact]
    public void A_spray_colours_hair_only_while_it_is_there_the_colour_is_kept_and_water_washes_it_out()
    {
        using var town = Fixtures.OpenRoom(Salon);
        string own = HairColour(town);
        var spray = HoldToHair(town, "pink-spray");
        Assert.Contains("spray-hiss", town.Ear.Loops);
        spray.Over(1400, 400);
        // The spray has been moved off, so this colour must stay as it is. Being neither her own
        // nor full pink, it also shows that the colour changes bit by bit.
        string halfway = HairColour(town);
        town.Wait(2);
        Assert.DoesNotContain("spray-hiss", town.Ear.Loops);
        Assert.Equal(halfway, HairColour(town));
        Assert.DoesNotContain(halfway, (string[])[own, Pink]);

        spray.Over(town.Find<CharacterHair>("mia"));
        town.Wait(2);
        // Two seconds at the hair are enough for the full colour, which must then survive both the
        // let-go and the restart.
        Assert.Equal(Pink, HairColour(spray.LetGo().Restart()));
        HoldToHair(town, "water-spray");
        town.WaitUntil(() => Assert.Equal(own, HairColour(town)));
    }

    [Fact]
    public void The_rainbow_goes_on_by_itself_until_another_spray_is_used()
    {
        using var town = Fixtures.OpenRoom(Salon);
        HoldToHair(town, "rainbow-spray").ToAFreeSpot();
        // The query runs as Distinct asks for elements, so each colour is read 2.8 seconds after
        // the one before. Five different colours in 14 seconds show that the rainbow continues
        // with the can put away.
        Assert.True(Enumerable.Range(0, 5).Select(_ => HairColour(town.Wait(2.8f))).Distinct().Count() == 5);
        var spray = HoldToHair(town, "pink-spray");
        town.Wait(2);
        // Six seconds without any spray would bring another colour if the rainbow were still
        // running.
        Assert.Equal(Pink, HairColour(spray.ToAFreeSpot().Wait(6)));
    }

    [Fact]
    public void Of_two_sprays_on_one_head_the_one_that_stays_goes_on()
    {
        using var town = Fixtures.OpenRoom(Salon);
        town.Drag("mia").ToAFreeSpot();
        var first = HoldToHair(town, "blue-spray", finger: 1);
        HoldToHair(town, "pink-spray", finger: 2);
        // The blue spray came first and leaves first. Its leaving must not stop the pink one,
        // which has to reach its full colour.
        first.Finger.Lift();
        town.WaitUntil(() => Assert.Equal(Pink, HairColour(town)));
    }

    [Theory]
    [InlineData("scissors")]
    [InlineData("comb")]
    [InlineData("curler")]
    public void A_styling_tool_goes_through_its_styles_back_to_ones_own_and_never_leaves_anybody_bald(string tool)
    {
        using var town = Fixtures.OpenRoom(Salon);
        string? own = HairStyle(town);
        // A mere touch does not count: the tool leaves at once, and three seconds later the hair
        // is still her own.
        HoldToHair(town, tool).ToAFreeSpot().Wait(3);
        Assert.Equal(own, HairStyle(town));

        var styler = HoldToHair(town, tool);
        // A style is noted every 1.2 seconds until her own returns, or after 30 at the latest, so
        // a cycle that never closes fails instead of hanging. Her own hair counts among the ten
        // different styles asked for.
        List<string?> seen = [];
        while (seen.Count < 30 && !seen.Contains(own)) seen.Add(HairStyle(town.Wait(1.2f)));
        Assert.DoesNotContain(null, seen);
        Assert.Contains(own, seen);
        Assert.True(seen.Distinct().Count() >= 10);
        // The tool is still at the hair after the full round, so one more wait brings the next
        // style, which is kept when she is let go.
        town.Wait(1.2f);
        string? chosen = HairStyle(styler.LetGo());
        Assert.NotEqual(own, chosen);
        Assert.Equal(chosen, HairStyle(town.Restart()));
    }

    [Theory]
    [InlineData("time")]
    [InlineData("sweet")]
    [InlineData("leaving")]
    public void Whatever_is_swallowed_and_however_fast_the_body_comes_back(string cure)
    {
        using var town = Fixtures.OpenRoom(Salon);
        var sweet = town.Find<IOWeirdMedicine>("giant-sweet");
        // The first sweet goes in by hand, to prove that an effect really takes hold: the head has
        // to reach one and a half times its size.
        town.Drag("big-head-sweet").Onto("mia/Mouth_Script").WaitUntil(() => Assert.Equal(new Vector2(1.5f), Mia(town).Rig["head"].Swell));
        // A colour has no time limit.
        foreach (var effect in Enum.GetValues<WeirdEffect>().Where(effect => cure == "sweet" || !$"{effect}".Contains("Color")))
        {
            // One sweet plays all the effects by changing its key before it is swallowed again,
            // and only seven ticks lie between them, so they overlap. Colour effects are left out
            // unless the healing sweet is the cure.
            sweet.keyValue = effect;
            sweet.TabletEffect(Mia(town), true);
            town.Tick(7);
        }
        // The cures are waiting 123 seconds, eating the healing sweet, or, for any other word,
        // leaving the room and returning. The discard is there because a switch expression cannot
        // stand alone as a statement.
        _ = cure switch
        {
            "time" => town.Wait(123),
            "sweet" => town.Wait(1).Drag("healing-sweet").Onto("mia/Mouth_Script").Wait(6),
            _ => town.LeaveAndReturn(),
        };
        Assert.True(IsAsBorn(Mia(town)));
    }

    [Fact]
    public void Long_legs_end_on_the_floor_and_a_giant_sits_on_the_seat()
    {
        using var town = Fixtures.OpenRoom(Salon);
        float Seat() => town.Node("ana/hips").Position.Y;
        // Both heights are taken before the sweets, as they are what the changed bodies are
        // compared with.
        float seat = Seat(), head = town.Node("mia/head").Position.Y;
        town.Drag("giant-sweet").Onto("ana/Mouth_Script").Drag("long-legs-sweet").Onto("mia/Mouth_Script").Wait(1);
        // A giant grows around the hips: these may move by at most 0.1, or ana would float above
        // the chair or sink into it.
        Assert.Equal(seat, Seat(), 0.1f);
        // The longer legs must push the head up rather than the feet down, so the sole stays at
        // her lower edge and the head rises by more than 0.25.
        Assert.Equal(Mia(town).Bottom, Mia(town).Rig["RFoot"].Skin.Bounds.Bottom, 0.08f);
        Assert.True(town.Node("mia/head").Position.Y > head + 0.25f);
    }

    [Fact]
    public void A_giant_answers_a_tap_on_the_face_or_an_arm_and_is_taken_by_it()
    {
        using var town = Fixtures.OpenRoom(Salon);
        town.Drag("ana").ToAFreeSpot().Drag("giant-sweet").Onto("ana/Mouth_Script").Wait(3);
        var ana = town.Find<CharacterBehaviour>("ana");
        // The bone's place is turned into view coordinates at each call, because the body moves
        // between the presses.
        Vector2 At(string bone) => town.Scene.Camera.ToView(ana.Rig[bone].Node.Position.AsVector2());
        foreach (string bone in (string[])["mouth", "RLHand", "LLHand"])
        {
            town.Hand.Press(At(bone)).Lift();
            // HideUI has to return true after each press, which counts as the answer to the tap;
            // the bone's name tells which one failed.
            Assert.True(ana.Picker!.HideUI(), bone);
        }
        var before = At("mouth");
        town.Hand.Press(before).Slide(-200, -100).Rest(1);
        // The mouth should follow the slide of the finger, but the body may swing, so a distance
        // of up to 160 from the expected point is allowed.
        Assert.InRange(Vector2.Distance(before + new Vector2(-200, -100), At("mouth")), 0, 160);
        Assert.True(ana.IsSelected);
    }

    [Fact]
    public void A_wand_works_while_it_is_held_also_tomorrow_and_the_other_hands_wand_takes_over()
    {
        using var town = Fixtures.OpenRoom(Salon);
        // Waits six seconds before reading, so that a change of colour has time to finish.
        string Skin() => town.Wait(6).Find<CharacterBehaviour>("mia").skinData.bodyColorHandler.bodySkinColor.ToHex();
        // The frog wand stays in the left hand while the star wand comes and goes in the right, so
        // the colour expected next belongs to the frog wand.
        town.Drag("frog-wand").Onto("mia/LHand_Script").Drag("star-wand").Onto("mia/RHand_Script").Drag("star-wand").ToAFreeSpot();
        Assert.Equal("9BD67AFF", Skin());
        town.Drag("tiger-wand").Onto("mia/RHand_Script").Restart();
        // The tiger wand was taken last, and its stripes must be on the head again after the
        // restart, although the frog wand is still held.
        Assert.Equal("magic/stripes", Mia(town).Rig["head"].Skin.Pattern?.Name);
        town.Drag("tiger-wand").ToAFreeSpot().Drag("frog-wand").ToAFreeSpot().LeaveAndReturn();
        Assert.Null(Mia(town).Rig["head"].Skin.Pattern);
        Assert.True(IsAsBorn(Mia(town)));
    }

    /// <summary>
    /// The hands are swapped between the two cases, so the result has to depend on which wand was
    /// taken last and not on which hand holds it.
    /// </summary>
    [Theory]
    [InlineData("LHand_Script", "RHand_Script")]
    [InlineData("RHand_Script", "LHand_Script")]
    public void Who_holds_two_wands_is_found_in_the_colour_of_the_last(string first, string last)
    {
        using var town = Fixtures.OpenRoom(Salon);
        town.Drag("frog-wand").Onto($"mia/{first}").Drag("star-wand").Onto($"mia/{last}");
        // The story is taken only after six seconds, when the second wand's effect has settled,
        // and the restarted town gets the same time before it is compared.
        var story = town.Wait(6).Story();
        town.Restart().Wait(6).AssertStoryIs(story);
    }

    [Theory]
    [InlineData("dryer", "Hair_Script", true)]
    [InlineData("dryer", "RHand_Script", false)]
    [InlineData("powder-puff", "Mouth_Script", true)]
    [InlineData("powder-puff", "Hair_Script", false)]
    public void A_product_works_only_where_it_belongs_and_stops_when_it_is_let_go(string product, string part, bool works)
    {
        using var town = Fixtures.OpenRoom(Salon);
        // With a finger, what that is on would count too.
        var carrying = town.UseMouse().Drag(product).Over(town.Find<IEntity>("sam/" + part));
        // One comparison serves both kinds of case: the clip must run where the product belongs
        // and must not run elsewhere.
        Assert.Equal(works, town.Find<Animator>(product).CurrentClip == "anim1");
        carrying.LetGo();
        Assert.NotEqual("anim1", town.Find<Animator>(product).CurrentClip);
        Assert.Empty(town.Ear.Loops);
    }

    [Fact]
    public void The_mop_rubs_a_stain_away_which_shines_once()
    {
        using var town = Fixtures.OpenRoom(Salon);
        var mop = town.Wait(3).Drag("mop").Over(town.Find<ChangeAlpha>("stain"));
        town.Wait(2);
        // Only the stain under the mop may be clean; the blue one, which it did not touch, shows
        // that mopping does not reach the whole floor.
        Assert.Equal((true, false), (town.Find<ChangeAlpha>("stain").IsClean, town.Find<ChangeAlpha>("blue-stain").IsClean));
        // The mop stays on for two seconds, yet the sound must have come exactly once, not again
        // for a stain that is already gone.
        Assert.Single(town.Ear.Heard, "sparkle");
        Assert.Empty(mop.LetGo().Ear.Loops);
    }

    [Theory]
    [InlineData("toy-nose")]
    [InlineData("skin-samples")]
    public void Pieces_of_a_face_land_at_the_feet(string piece)
    {
        using var town = Fixtures.OpenRoom(Salon);
        town.Drag(piece).Onto("sam/RHand_Script").Expect(piece).OnTheFloor();
    }

    [Fact]
    public void A_sitter_who_is_tapped_says_hello()
    {
        using var town = Fixtures.OpenRoom(Salon);
        Assert.Equal(Emoji.Hi, town.Tap("ana").Find<Emoticons>("ana").Shown);
    }

    [Fact]
    public void A_lamp_lights_up_for_whoever_is_carried_under_it()
    {
        using var town = Fixtures.OpenRoom(Salon);
        var sam = town.Drag("sam").Over(2560, 1000);
        town.Expect("spotlight").Shows("glow");
        // Sam is let go under the lamp without being moved away, so it is the carrying and not the
        // place alone that keeps it lit.
        sam.LetGo().Expect("spotlight").Hides("glow");
    }

    [Fact]
    public void People_shrink_while_they_are_held_into_the_dolls_house_and_grow_when_they_are_carried_on()
    {
        using var town = Town.Open("arcade/big-top");
        var held = town.Drag("fiammetta").Over(1060, 650);
        Assert.Equal(0.4f, town.Wait(0.5f).Find<IObject>("fiammetta").LocalScale.Y, 0.001f);
        // Still held, she is only moved sideways, so full size has to return without a let-go.
        held.Over(1400, 650);
        Assert.Equal(1, town.Wait(0.5f).Find<IObject>("fiammetta").LocalScale.Y, 0.001f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_digging_tool_changes_the_pot_while_it_is_there_and_is_seen_to_work_while_that_is_stuck(bool isStuck)
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "test/pot", "at": [900, 1000] }], "things": [{ "is": "test/trowel", "at": [300, 1050] }]
            """, ("test/pot.json", """{ "drawing": "kit/cup", "TestMudPot": {} }"""),
            ("test/trowel.json",
                """{ "drawing": "kit/spoon", "IOPotteryTools": {}, "ToolAtWork": {}, "clips": { "anim0": {}, "anim1": {} } }"""));
        var pot = town.Find<TestMudPot>("pot");
        // Set before the trowel arrives, so the whole contact happens with the pot either stuck or
        // free.
        pot.IsStatic = isStuck;
        var trowel = town.Drag("trowel").Over(pot);
        Assert.Equal(isStuck, town.Find<Animator>("trowel").CurrentClip == "anim1");
        trowel.ToAFreeSpot();
        // The count is taken right after the trowel has left. It must be above zero whether the
        // pot is stuck or not, and a second later it must be the same, which shows that the
        // digging has stopped.
        int dug = pot.Dug;
        town.Wait(1);
        Assert.Equal((true, dug), (dug > 0, pot.Dug));
    }
}

/// <summary>
/// A pot whose only change is a growing number, so a test can tell whether the base class is
/// running Change at the time.
/// </summary>
public sealed class TestMudPot : IOHoverModify
{
    public int Dug { get; private set; }

    protected override void InitID() => selfID = ID.POT_MUD;

    /// <summary>
    /// Never ends by itself: it goes on for as long as it is resumed. The first step yields with
    /// Dug still 0 and each later one adds 1, so four steps leave it at 3.
    /// </summary>
    protected override Steps Change()
    {
        for (; ; Dug++) yield return Wait.Frame;
    }
}
