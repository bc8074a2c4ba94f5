/*
 * Plays the river scene with simulated touches and checks where things end up, how the fire and
 * the waterfall behave, and what a restart keeps. xUnit builds a new instance for each test case,
 * so the town opened in the field belongs to one case and Dispose closes it. Within a test the
 * calls are chained on that town and their order matters, because a drag starts from whatever the
 * step before has left behind. The last test sets up a small room of its own instead of using the
 * river.
 */
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;
using Wuvi.Kit.Painting;
using Wuvi.Worlds.StoneAge;

namespace Wuvi.Tests.Play.Worlds.StoneAge;

public sealed class RiverTests : IDisposable
{
    readonly Playtime town = Town.Open("stone-age/river").Wait(2.5f);

    public void Dispose() => town.Dispose();

    /// <summary>
    /// Looked up again at each use, so what is read after Restart is the boat found then, not a
    /// reference taken before.
    /// </summary>
    IOBoat Boat => town.Find<IOBoat>("boat");

    [Fact]
    public void A_pushed_boat_glides_on_with_its_passengers_to_the_end_of_its_track_and_is_found_there()
    {
        town.Look(2760);
        var start = Boat.Position;
        town.Drag(Boat).Over(2900, 500).Finger.Slide(120, 0, 6).Lift();
        // Read directly after the finger has lifted, so the 0.3 asked for below is distance the
        // boat covers with nobody pushing.
        float released = Boat.Position.X;
        town.Settle();
        Assert.True(Boat.Position.X > released + 0.3f, "it stops dead");
        Assert.Equal((start.Y, start.Z), (Boat.Position.Y, Boat.Position.Z));
        town.Expect("amuna").In("boat/seat1");

        // Who is let go on somebody there sits down beside her.
        town.Drag("brokko").Onto("boat/seat1").Expect("brokko").In("boat/seat2");
        // The stone is dropped on seat1 as well, but amuna has that and brokko has seat2, so it
        // ends in seat0. This fills the boat, which the wheel in the next step depends on.
        town.Drag("heavy-stone").Onto("boat/seat1").Expect("heavy-stone").In("boat/seat0");
        // There is no room for this, and so it falls into the river: before the boat, where it can be found.
        town.Drag("stone-wheel").Onto("boat/seat1").Look(2900).Expect("stone-wheel").In("river-water/water").IsWithinReach();

        // The boat has moved since the last push, so the view is set anew before each one, 200
        // drawing units to the right of it. The pushes together must bring it 9 units from its
        // start and not beyond.
        for (int pushes = 0; pushes < 4; pushes++)
            town.Look(SceneLayout.ToDrawing(Boat.Position.AsVector2()).X + 200).Drag(Boat).Finger.Slide(900, 0, 8).Lift().Settle();
        Assert.Equal(start.X + 9, Boat.Position.X, 0.01f);
        // Taken when the boat has settled, so that a boat at rest is compared with the restored
        // one.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        Assert.Equal(start.X + 9, Boat.Position.X, 0.01f);
        town.Expect("amuna").In("boat/seat1");

        // The boat stands at start.X + 9 here. Less than start.X + 8 therefore means that the tap
        // has sent it back by more than a unit.
        town.Tap("boat").Settle();
        Assert.True(Boat.Position.X < start.X + 8, "a tap nudges it, too");
    }

    [Fact]
    public void The_boat_takes_the_colour_of_the_last_painted_one_and_keeps_it()
    {
        // At the first visit there is nothing saved yet, and at a later one there is.
        foreach (string colour in (string[])["#6F97D0", "#F26B5E"])
        {
            town.GoTo("stone-age/cave");
            SceneObjectConnection.Tell(Tint.Parse(colour)!.Value);
            town.GoTo("stone-age/river").Expect("boat/paint").HasColour(colour);
            town.LeaveAndReturn().Expect("boat/paint").HasColour(colour);
            // The river has used up the message by now, so the colour seen after the restart below
            // has to come from what was saved.
            Assert.Null(SceneObjectConnection.Current);
            town.Restart().Expect("boat/paint").HasColour(colour);
        }
    }

    /// <summary>
    /// The foot is a height in the drawing, where a smaller number is higher up. At 905 the egg
    /// still lands on the rock and at 870 it is in the water, so the limit lies somewhere between
    /// the two.
    /// </summary>
    [Theory, InlineData(930, "flat-rock/top"), InlineData(905, "flat-rock/top"), InlineData(870, "river-water/water")]
    public void What_is_let_go_just_above_the_stone_table_does_not_fall_into_the_river_behind_it(int foot, string holder) =>
        town.UseMouse().Drag("speckled-egg").To(1700, foot).Expect("speckled-egg").In(holder);

    [Fact]
    public void A_burning_fire_flares_for_a_log_and_roasts_and_one_that_is_out_does_neither()
    {
        var sparks = town.Find<IEBonFireCook>("campfire").particleEffect;
        town.Look(900).Drag("trout").Over(town.Find<IObject>("campfire/spit")).Finger.Lift().Wait(3);
        // The measure for a quiet fire. A log has to lift the life of the sparks above 1.5 times
        // this, and afterwards it must come back to this same value.
        float calm = sparks.life;
        town.Tap("campfire").Heard("fire-hisses").Expect("campfire").Hides("flames");
        town.Drag("wood-log").Onto("campfire").Expect("wood-log").OnTheFloor();
        town.Wait(5).Expect("trout").In("campfire/spit");
        town.Drag("trout").ToAFreeSpot().Drag("perch").Onto("campfire/spit").Wait(12);
        // The trout had about three seconds over the flames before the tap put them out, and the
        // perch had none. Neither may have turned into its cooked form, however long the waits
        // since then.
        Assert.Equal((0, 0), (town.HowMany("perch-cooked"), town.HowMany("trout-cooked")));

        town.Restart().Expect("campfire").Hides("flames");
        town.Tap("campfire").Expect("campfire").Shows("flames");
        // Fetched a second time, because the effect found at the top belongs to the scene as it
        // was before the restart.
        sparks = town.Find<IEBonFireCook>("campfire").particleEffect;
        town.Drag("wood-log").Over(town.Find<IEBonFireCook>("campfire")).Finger.Lift().Wait(0.5f).Heard("fire-flares");
        Assert.True(sparks.life > 1.5f * calm);
        town.WaitUntil(() => Assert.Equal(calm, sparks.life));
        // The perch has been on the spit since before the restart and roasts now that the fire
        // burns again. The log is not used up by the flare.
        town.Wait(10).Expect("wood-log").OnTheFloor();
        Assert.Equal(1, town.HowMany("perch-cooked"));
    }

    [Fact]
    public void A_roasted_fish_does_not_burn_because_it_is_tapped_nor_tomorrow()
    {
        town.Drag("trout").Onto("campfire/spit").Wait(15).WaitUntil(() => town.Expect("trout-cooked").In("campfire/spit"));
        // The restart stands in the loop's increment, so the second pass taps a fish that was
        // loaded from the save. Brown has to stay white both times.
        for (int day = 0; day < 2; day++, town.Restart())
            Assert.Equal(Tint.White, town.Tap("trout-cooked").Wait(8).Find<IOEatableItem>("trout-cooked").Brown);
    }

    [Fact]
    public void What_falls_into_the_flames_gets_onto_the_skewer_or_lies_before_the_fire()
    {
        // A mouse holds things lower than a finger does.
        town.UseMouse().Look(900).Drag("trout").To(450, 960).Expect("trout").In("campfire/spit");
        var cup = town.Find<IObject>("stone-cup");
        // Dropped at the same point as the trout. A cup has no place on the skewer, so it is
        // enough that a hand can still pick it up.
        town.Drag(cup).To(450, 960);
        Assert.NotNull(town.TryReach(cup, toCarry: true));
    }

    [Fact]
    public void A_cup_gets_full_under_the_running_waterfall_and_is_drunk_empty()
    {
        var cup = town.Find<IOGlassStoneAge>("stone-cup");
        // The waterfall is running when the scene opens. This tap stops it, so three seconds
        // beneath it leave the cup empty; the next tap starts it again, and then merely sweeping
        // through is still too short to fill anything.
        town.Tap("waterfall").Drag(cup).HoldOver("waterfall", 3).To(1250, 1000);
        Assert.Equal(0, cup.fillerGlass.fill);
        town.Tap("waterfall").Drag(cup).SweepAcross("waterfall").To(1800, 1120).Wait(2);
        Assert.Equal(0, cup.fillerGlass.fill);
        town.Drag(cup).HoldOver("waterfall", 3).To(1250, 1000);

        // Searched for by being filled, not by name. Single also proves that exactly one full cup
        // came through the restart, and it returns the one that belongs to the reopened scene.
        cup = Assert.Single(town.Restart().Things.OfType<IOGlassStoneAge>(), other => other.isFilled);
        Assert.Equal(Tint.Parse("#8FD4EE"), cup.fillerGlass.tint);
        town.Drag(cup).HoldOver("brokko/Mouth_Script", 4).LetGo();
        Assert.Equal(0, cup.fillerGlass.fill);
    }

    [Theory, InlineData("kit/glass"), InlineData("stone-age/stone-cup")]
    public void Whatever_was_in_a_cup_that_is_held_under_the_waterfall_then_there_is_water_in_it(string template)
    {
        // The doubled dollar sign makes {{template}} the placeholder and leaves single braces as
        // plain JSON, so both kinds of cup go through the same steps in the same room.
        using var room = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "stone-age/waterfall", "at": [1000, 890], "z": 2 }], "things": [{ "is": "{{template}}", "at": [500, 1080] }]
            """);
        var cup = room.Wait(2.5f).Things.OfType<IOGlass>().Single();
        var (drink, juice) = (cup.fillerRenderer, Tint.Parse("#F26B5E")!.Value);
        // Starts once empty and once full of juice. A sweep must change neither level nor colour,
        // while holding has to end at level 1 in the colour of water, so a cup full of juice stays
        // at 1 and changes its tint.
        foreach (float level in (float[])[0, 1])
        {
            (drink.fill, drink.tint) = (level, juice);
            room.Drag(cup).SweepAcross("waterfall").To(500, 1080).Wait(2);
            Assert.Equal((level, juice), (drink.fill, drink.tint));
            room.Drag(cup).HoldOver("waterfall", 3).To(500, 1080).Wait(4);
            Assert.Equal((1, Tint.Parse("#8FD4EE")!.Value), (drink.fill, drink.tint));
        }
    }
}
