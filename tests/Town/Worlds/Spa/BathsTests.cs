/*
 * Plays the baths of the spa and checks how water, steam, oils, paint and small things act on
 * whoever or whatever is put there. Nearly all tests open the same place through Open and dispose
 * of it with using, so they share no state; the small static helpers read one value each from the
 * running town. What must last is checked by a restart, either against the whole story taken
 * before it or against single values such as a tint, a sprite or a rate.
 */
using Wuvi.Characters;

namespace Wuvi.Tests.Play.Worlds.Spa;

public class BathsTests
{
    /// <summary>
    /// Lets the span SoundManager.SilentStart go by first, since tests listen for sounds such as
    /// the splash right after their first action.
    /// </summary>
    static Playtime Open() => Town.Open("spa/baths").Wait(SoundManager.SilentStart);

    /// <summary>
    /// One part answers for both legs. It is looked up at each call, so the answer also holds after
    /// a restart.
    /// </summary>
    static bool HasLegs(Playtime town, string name) => !town.Find<CharacterBehaviour>(name).Rig["RULeg"].IsHidden;

    static float Steam(Playtime town) => town.Node("stove/steam").Get<Particles>()!.rate;

    static string Clip(Playtime town, string name) => town.Find<Animator>(name).CurrentClip!;

    /// <summary>Between its highest and its lowest place in the water.</summary>
    static float Bobbing(Playtime town, string name)
    {
        // Each reading first moves the town on by a tick. The array fixes the 400 readings; a lazy
        // sequence would run once for Max and again for Min, and compare two different stretches
        // of time. Callers find the town 400 ticks further on.
        float[] heights = [.. Enumerable.Range(0, 400).Select(_ => town.Tick().Node(name).Flourish.Move.Y)];
        return heights.Max() - heights.Min();
    }

    [Theory]
    [InlineData(2300)]
    [InlineData(1840)]
    [InlineData(2780)]
    public void Whoever_is_put_into_the_pool_stands_in_the_water_without_legs_and_is_still_there_tomorrow(float x)
    {
        using var town = Open();
        town.Drag("olive").To(x, 900).Heard("splash").Expect("olive").In("pool");
        Assert.False(HasLegs(town, "olive"));
        var story = town.Story();
        // The story is taken before the restart and compared straight after it. The legs are asked
        // about again below, since they must be hidden anew when the figure is loaded in the
        // water.
        town.Restart().AssertStoryIs(story);
        town.Wait(1).Expect("olive").In("pool");
        Assert.False(HasLegs(town, "olive"));
        town.Drag("olive").To(3300, 1110).Expect("olive").OnTheFloor();
        Assert.True(HasLegs(town, "olive"));
        // In the water a figure is shifted by Flourish.Move. If that were left over, she would be
        // drawn away from the place where she stands.
        Assert.Equal(Vector2.Zero, town.Node("olive").Flourish.Move);
    }

    [Fact]
    public void Whoever_falls_into_the_pool_goes_under_feet_first_and_has_legs_until_then()
    {
        using var town = Open();
        var foot = town.Find<CharacterBehaviour>("olive").Rig["RFoot"].Skin;
        town.Drag("olive").Over(2300, 500).Finger.Lift().Tick(3);
        // Goes tick by tick while she is more than 0.2 above her place in the water. The foot has
        // a water line during the whole fall, so it can be cut off at the surface while the legs
        // still show.
        for (; town.Node("olive").Flourish.Move.Y > 0.2f; town.Tick()) Assert.True(HasLegs(town, "olive") && foot.WaterLine != null);
        Assert.False(HasLegs(town.Tick(3), "olive"));
    }

    [Theory]
    [InlineData("momo", "tub")]
    [InlineData("momo", "pool")]
    [InlineData("bo", "tub")]
    public void Babies_bathe_with_their_faces_above_the_water_and_are_still_there_tomorrow(string baby, string water)
    {
        using var town = Open();
        town.Look(3500).Invite("people/" + baby).Drag(baby).Onto(water).Restart().Wait(6).Expect(baby).In(water);
        var rig = town.Find<CharacterBehaviour>(baby).Rig;
        // Heights grow upwards, so the lower edge of each part must lie above its water line. A
        // part without a water line fails too, as a comparison with null is false.
        Assert.All(["mouth", "leftEyeBall", "rightEyeBall"], part => Assert.True(rig[part].Skin.Bounds.Bottom > rig[part].Skin.WaterLine));
    }

    [Theory]
    [InlineData("poppy")]
    [InlineData("gus")]
    public void A_swim_ring_swims_around_its_wearer_at_the_surface_and_tomorrow_too(string name)
    {
        using var town = Open();
        town.Drag("swim-ring").Onto(name).Restart().Wait(2).Expect("swim-ring").In(name);
        var (ring, picture) = (town.Find<IObject>("swim-ring"), town.Node("swim-ring/front").Get<SpriteRenderer>()!);
        // The shift is counted in the wearer's scale, so it is converted before it is added to a
        // place in the scene: a shift of 0.2 on a wearer scaled to 0.5 lifts the ring by 0.1.
        float rise = ring.Node.Flourish.Move.Y * ring.Node.Parent!.Scale.Y;
        Assert.Equal(picture.WaterLine!.Value, ring.Position.Y + ring.WaterHeightOffset + rise, 0.05f);
        town.Drag("swim-ring").ToAFreeSpot();
        Assert.Equal((null, Vector2.Zero), (picture.WaterLine, ring.Node.Flourish.Move));
    }

    [Fact]
    public void The_water_lifts_most_in_the_middle_and_for_everybody_as_high_as_for_the_newest()
    {
        using var town = Open();
        town.Drag("duck").To(1790, 900).Drag("beach-ball").To(2560, 900);
        float middle = Bobbing(town, "beach-ball");
        // The duck floats near the rim and the ball in the middle. If the ball swings by 0.06, the
        // duck must stay between 0.001 and 0.02, so it moves, but little; once olive has come in,
        // the ball must exceed 0.12.
        Assert.InRange(Bobbing(town, "duck"), 0.001f, middle / 3);
        town.Drag("olive").To(2780, 900);
        Assert.True(Bobbing(town, "beach-ball") > middle * 2);
    }

    [Fact]
    public void What_is_still_growing_when_it_falls_into_the_pool_lies_as_deep_in_it_as_tomorrow()
    {
        using var town = Open();
        var ball = town.Find<IObject>("beach-ball");
        var carrying = town.Drag(ball).Over(2560, 900);
        (ball.LocalScale, ball.LocalScaleLerped) = (new(0.4f), Vector2.One);
        // The ball is let go at 0.4 of its size, with full size as its goal. The story is taken at
        // once, so a depth reckoned from the small size would differ from the one after the
        // restart.
        var story = carrying.LetGo().Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void What_does_not_fit_between_the_rims_lands_before_the_pool_and_what_stands_there_stays_dry()
    {
        using var town = Open();
        // 1640 is further left than the 1790 and 1840 at which other tests put a duck and a figure
        // into the water; here the ring ends up on the floor, still within reach.
        town.Drag("swim-ring").To(1640, 900).Expect("swim-ring").OnTheFloor().IsWithinReach();
        town.Drag("olive").To(2300, 1060).Expect("olive").OnTheFloor();
    }

    [Fact]
    public void A_tap_and_the_blind_put_the_steam_out_and_more_of_it_comes_and_goes()
    {
        using var town = Open();
        // The rate before anything is touched is the measure for the rest: the steam must grow to
        // more than twice as much, and the bucket must bring it back to exactly this.
        float calm = Steam(town);
        town.Tap("stove").Wait(1);
        Assert.Equal(0, Steam(town));
        town.Restart();
        Assert.Equal(0, Steam(town));
        town.Tap("stove").WaitUntil(() => Steam(town) > calm * 2, "the steam has grown");
        town.Drag("spa-bucket").HoldOver("stove", 3).To(1440, 1100);
        Assert.Equal(calm, Steam(town));
        town.Tap("window/blind").Wait(1);
        Assert.Equal(0, Steam(town));
        town.Tap("window/capybara").Wait(2).Heard("giggle");
        town.Tap("stove").WaitUntil(() => Assert.Equal(0, Steam(town)));
    }

    [Theory]
    [InlineData("soap", true)]
    [InlineData("oil-rose", false)]
    [InlineData("jug", false)]
    [InlineData("red-swimsuit", false)]
    public void On_the_hot_stones_a_toy_is_gone_until_it_comes_back_but_no_oil_and_no_clothes(string thing, bool burns)
    {
        using var town = Open();
        town.Drag(thing).Onto("stove").Heard("sizzle", times: burns ? 1 : 0);
        // Only what burns needs the 8 seconds to come back. The others must be within reach at
        // once, and the count of 0 proves that they never sizzled.
        if (burns) town.Wait(8);
        town.Expect(thing).IsWithinReach();
    }

    [Fact]
    public void Oil_colours_the_steam_at_once_and_the_tub_a_little_later_and_for_good()
    {
        using var town = Open();
        Tint Water() => town.Node("tub/water").Get<SpriteRenderer>()!.tint;
        var before = Water();
        var oil = town.Drag("oil-rose").HoldOver("tub", 1);
        // While the bottle is held over the tub the water keeps its colour. It starts to change
        // after the oil has been taken away, is redder 3 seconds later, and then stays as it is.
        Assert.Equal(before, Water());
        oil.ToAFreeSpot().Heard("chime");
        var early = Water();
        town.Wait(3);
        var late = Water();
        Assert.True(late.R > early.R);
        Assert.Equal(late, town.Wait(2).Node("tub/water").Get<SpriteRenderer>()!.tint);
        string kept = late.ToHex();
        // Compared as hex text, so only a difference that this form can show counts as a change.
        Assert.Equal(kept, town.Restart().Node("tub/water").Get<SpriteRenderer>()!.tint.ToHex());

        town.Drag("oil-lemon").HoldOver("stove", 2);
        town.Expect("oil-lemon").Plays("anim1");
        var steam = town.Node("stove/steam").Get<Particles>()!.tint;
        // Only the colour is prescribed. The steam's own A is put into the expected tint, so its
        // transparency cannot fail the test.
        Assert.Equal(Tint.Parse("#FFD45E")!.Value with { A = steam.A }, steam);
    }

    [Theory]
    [InlineData(4458, 933)]
    [InlineData(2890, 900)]
    public void A_jug_that_is_let_go_while_it_pours_finds_a_place_where_it_can_stand_upright(float x, float y)
    {
        using var town = Open();
        town.Drag("jug").To(x, y).Expect("jug").OnTheFloor().IsWithinReach();
        // Where the jug lands is left open, as long as it is on the floor and within reach; its
        // rotation must be exactly 0.
        Assert.Equal(0, town.Find<IObject>("jug").LocalRotation);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void In_an_aquarium_only_fish_swim()
    {
        // A room with nothing but an aquarium and one bottle, which starts well to the side of it,
        // so the drop alone decides where the bottle ends up.
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "living/aquarium", "at": [1000, 910] }], "things": [{ "is": "spa/oil-leaf", "at": [300, 1100] }]
            """);
        town.Drag("oil-leaf").Onto("aquarium").Expect("oil-leaf").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void The_thermometer_knows_how_warm_somebody_is_the_brush_foams_on_them_and_the_bottle_is_drunk_from()
    {
        using var town = Open();
        var fish = town.Drag("fish-thermometer").HoldOver("olive", 0.3f);
        // The number may differ by a few degrees, so four readings are allowed. The blank at the
        // end belongs to the text and must be matched.
        Assert.Contains(town.Find<Label>("fish-thermometer/number").text, (string[])["95 ", "96 ", "97 ", "98 "]);
        fish.ToAFreeSpot().Expect("fish-thermometer/number").Reads("0 ");

        Assert.False(town.Node("body-brush/foam").ActiveInTree);
        var brush = town.Drag("body-brush").HoldOver("olive", 0.3f);
        Assert.True(town.Node("body-brush/foam").ActiveInTree);
        Assert.Contains("scrub", town.Ear.Loops);
        brush.ToAFreeSpot();
        Assert.False(town.Node("body-brush/foam").ActiveInTree);

        var bottle = town.Drag("water-bottle").HoldOver("olive/Mouth_Script", 0.3f);
        town.Heard("drink").Expect("water-bottle").Plays("anim1");
        bottle.ToAFreeSpot().Expect("water-bottle").Plays("anim0");
    }

    [Fact]
    public void The_car_has_the_new_colour_even_if_the_can_was_there_for_a_moment_only_and_keeps_it()
    {
        using var town = Open();
        Sprite Shown(string part) => town.Node($"car/{part}").Get<SpriteRenderer>()!.sprite!;
        // The can is there for 0.2 seconds only and then put away, so the change has to finish
        // without it during the 0.6 seconds that follow.
        town.Drag("paint-flowers").HoldOver("car/body", 0.2f).ToAFreeSpot().Wait(0.6f);
        Assert.Equal(Shown("flowers"), Shown("body"));
        town.Restart();
        Assert.Equal(Shown("flowers"), Shown("body"));
    }

    [Fact]
    public void The_little_fish_nibble_at_whoever_sits_there()
    {
        using var town = Open();
        town.Expect("olive").In("foot-chair");
        town.Expect("foot-chair/fish").Plays("anim1");
        // olive sits there from the beginning, so gus is turned away to the floor. The fish must
        // go on nibbling, as the seat has not become free.
        town.Drag("gus").Onto("foot-chair").Expect("gus").OnTheFloor();
        town.Expect("foot-chair/fish").Plays("anim1");
        town.Drag("olive").ToAFreeSpot().Expect("foot-chair/fish").Plays("anim0");
    }

    [Fact]
    public void Whoever_is_on_the_stone_poses_with_the_panda_and_dances_with_it_at_a_tap()
    {
        using var town = Open();
        town.Drag("olive").Onto("posing-stone").Drag("remy").Onto("posing-stone").Expect("remy").OnTheFloor();
        town.Expect("olive").In("posing-stone");
        town.Drag("olive").ToAFreeSpot().Drag("olive").To(4320, 740).Wait(0.3f);
        Assert.StartsWith("spa/", Clip(town, "olive"));
        // The two clips are compared with each other, since any clip under spa/ will do as a pose.
        // After the tap both must have reached the same named dance.
        Assert.Equal(Clip(town, "olive"), Clip(town, "panda/Rig"));
        town.Tap("panda").Wait(6);
        Assert.Equal(("dance-act_3", "dance-act_3"), (Clip(town, "olive"), Clip(town, "panda/Rig")));
        town.Drag("olive").ToAFreeSpot().Wait(1);
        Assert.Equal("Idle", Clip(town, "panda/Rig"));
    }
}
