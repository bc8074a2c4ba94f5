/*
 * Plays the laboratory: flasks are poured into the cascade of beakers, the experiment machine,
 * mouths and the mountain, and are filled again at the taps. Each test opens its own town, holds a
 * vessel over its target for a given time and then reads fill levels, colours and parents. Fill
 * levels run from 0 to 1. Some tests set a level or call a method of the game directly, to reach a
 * state without the pouring that leads there. After a restart things are looked up again, since
 * those found earlier belong to the room before it.
 */
using Wuvi.Characters;
using Wuvi.Kit.Liquids;
using Wuvi.Worlds.School;

namespace Wuvi.Tests.Play.Worlds.School;

public class LaboratoryTests
{
    static Playtime Open() => Town.Open("school/laboratory").Wait(2.5f);

    [Fact]
    public void A_flask_that_waits_over_a_beaker_is_shown_the_funnel_once()
    {
        using var town = Open();
        town.Drag("flask-cone").HoldOver("cascade/beaker3", 3);
        // The flask is held there for 3, yet the hint may sound only once and not again for as
        // long as it waits.
        town.Heard("wrong", times: 1);
    }

    [Fact]
    public void A_vessel_beside_the_stream_slides_under_the_tap()
    {
        using var town = Open();
        town.Tap("workbench/tap1").Wait(1);
        // The two centres may differ by 0.05 at most, so the flask stands under the water and not
        // merely near it.
        Assert.Equal(town.Node("workbench/water1").Position.X, town.Find<IOFlask>("flask-cone").MainCollider.Bounds.Centre.X, 0.05f);
    }

    [Fact]
    public void Three_flasks_make_a_rainbow_and_the_machine_makes_something_of_that()
    {
        using var town = Open();
        foreach (string flask in (string[])["flask-cone", "flask-ball", "newest flask-cone"])
        {
            // Checked before each flask, the third included: two flasks must not be enough to
            // reach the last beaker.
            Assert.True(town.Find<IOBeaker>("cascade/beaker5").IsCarrierEmpty);
            town.Drag(flask).HoldOver("cascade/funnel", 5).LetGo().Wait(4);
        }
        // They lie side by side.
        var flasks = town.Things.OfType<IOFlask>().ToList();
        // Each flask is compared with all the others. The test for other != flask is needed
        // because its bounds overlap themselves.
        Assert.All(flasks, flask =>
            Assert.DoesNotContain(flasks, other => other != flask && other.MainCollider.Bounds.Overlaps(flask.MainCollider.Bounds)));
        town.Wait(8).Heard("rainbow");
        // Rainbow uses Single, so this fails as well if no flask or more than one has become a
        // rainbow.
        Assert.True(Rainbow().IsCarrierFull);
        // The rainbow has to leave the beakers when it goes into the flask, or the cascade could
        // not be used again.
        Assert.All(town.Find<IOApparatusExperiment>("cascade").beakers, beaker => Assert.True(beaker.IsCarrierEmpty));

        // It is a rainbow tomorrow, too, wherever it has been put. Poured out, it is a plain flask.
        town.Drag(Rainbow()).To(2700, 1080).Restart();
        var rainbow = Rainbow();
        Assert.True(rainbow.IsCarrierFull);
        town.Drag(rainbow).HoldOver("experiment-machine", 7).LetGo().Wait(2).Expect("rainbow-snail").In("experiment-machine");
        Assert.False(rainbow.isMultiColorFlask);

        // It waits until it is taken, with the pipe as it was.
        var colour = town.Find<IOExperimentMachine>("experiment-machine").tubeliquid.tint;
        town.Restart().Expect("rainbow-snail").In("experiment-machine");
        var pipe = town.Find<IOExperimentMachine>("experiment-machine").tubeliquid;
        // Comparing the hex form ignores differences too small to change a digit, which saving and
        // loading may bring.
        Assert.Equal(colour.ToHex(), pipe.tint.ToHex());
        town.Drag("rainbow-snail").ToAFreeSpot().Wait(1).Expect("rainbow-snail").OnTheFloor();
        // Taking the toy out is what clears the pipe, which has kept its colour until then, even
        // over the restart.
        Assert.Equal(Tint.White, pipe.tint);

        IOFlask Rainbow() => town.Things.OfType<IOFlask>().Single(flask => flask.isMultiColorFlask);
    }

    [Fact]
    public void Liquid_waits_in_the_funnel_while_somebody_pours_and_one_flask_does_not_reach_the_last_beaker()
    {
        using var town = Open();
        var (funnel, first) = (town.Find<IOFunnel>("cascade/funnel"), town.Find<IOBeaker>("cascade/beaker1"));
        // The result still holds the flask, so the same hold is continued further down and ends
        // only with LetGo.
        var pouring = town.Drag("flask-cone").HoldOver("cascade/funnel", 2.5f);
        // After 2.5 the pouring is still going on: the liquid must have gathered in the funnel,
        // and nothing may have run into the first beaker yet.
        Assert.True(funnel.GetFilledValue > 0.1f && first.IsCarrierEmpty);
        // Held there empty, the flask keeps nothing back.
        pouring.HoldOver("cascade/funnel", 8);
        Assert.True(funnel.IsCarrierEmpty && first.IsCarrierFull);
        pouring.LetGo();
        // Only the funnel takes anything, and says so.
        town.Drag("flask-ball").Onto("cascade/beaker2").Heard("wrong");
        // A full beaker pours nothing of its own.
        var second = town.Find<IOBeaker>("cascade/beaker2");
        var (level, colour) = (second.GetFilledValue, second.GetLiquidColor.ToHex());
        // The check for a partly filled beaker makes the rest meaningful: a full one could take
        // nothing more, and an empty one would have no colour to pass on.
        Assert.InRange(level, 0.1f, 0.9f);
        second = town.Restart().Find<IOBeaker>("cascade/beaker2");
        Assert.Equal(level, second.GetFilledValue, 0.01f);
        // What comes in tomorrow has the colour of what is there.
        town.Drag(town.Things.OfType<IOFlask>().First(flask => flask.IsCarrierFull)).HoldOver("cascade/funnel", 4).LetGo().Wait(4);
        Assert.Equal((1, colour), (second.GetFilledValue, second.GetLiquidColor.ToHex()));
    }

    [Fact]
    public void Whoever_leaves_while_the_rainbow_runs_in_finds_all_of_it()
    {
        using var town = Open();
        // Fills all beakers at once instead of pouring three flasks. The restart 0.3 later then
        // catches the cascade while it is emptying.
        town.Find<IOApparatusExperiment>("cascade").beakers.ForEach(beaker => beaker.SetFillerPropertyBlock(1, Tint.White));
        town.Wait(0.3f).Restart();
        Assert.True(town.Things.OfType<IOFlask>().Single(flask => flask.isMultiColorFlask).IsCarrierFull);
    }

    [Fact]
    public void The_stand_takes_the_flask_that_is_put_there_and_the_one_before_steps_aside()
    {
        using var town = Open();
        var (stand, full) = (town.Find<IOApparatusExperiment>("cascade"), town.Find<IOFlask>("flask-cone"));
        // The stand has a flask from the beginning, and Single makes sure that it is just one.
        var empty = town.Things.OfType<IOFlask>().Single(flask => flask.Parent == stand);
        town.Drag(full).Onto("cascade");
        Assert.Equal((stand, null), (full.Parent, empty.Parent));
        Assert.False(empty.MainCollider.Bounds.Overlaps(full.MainCollider.Bounds));
        town.Drag(empty).Onto("cascade");
        // The exchange must work in both directions; whichever flask steps aside ends up without a
        // parent.
        Assert.Equal((null, stand), (full.Parent, empty.Parent));
    }

    [Fact]
    public void The_toy_has_the_colour_of_the_pipe_and_comes_only_when_enough_is_in()
    {
        using var town = Open();
        var machine = town.Find<IOExperimentMachine>("experiment-machine");
        // Pouring for 1.7 is too little for a toy, however long one waits afterwards.
        town.Drag("flask-cone").HoldOver("experiment-machine", 1.7f).LetGo().Wait(4);
        Assert.Null(machine.content.Thing);
        // A second flask waits until the first is done.
        var other = town.Find<IOFlask>("flask-ball");
        // The order counts: the first call takes the machine and returns true, the second finds it
        // occupied and returns false. The call after this ends that start, so that a flask can be
        // poured in the ordinary way.
        Assert.True(machine.BeginExperiment(other, other.liquidColor) && !machine.BeginExperiment(other, other.liquidColor));
        machine.StopCheckingLIquidPoured(other);
        town.Drag("flask-cone").HoldOver("experiment-machine", 7).LetGo().Wait(2);
        var toy = machine.content.Thing!;
        var tint = machine.tubeliquid.tint;
        // The nearest colour is the one with the smallest sum of differences in red, green and
        // blue. Colours and toys are matched by index, so the two lists must keep the same order.
        var nearest = machine.liquidColors.MinBy(colour =>
            Math.Abs(colour.R - tint.R) + Math.Abs(colour.G - tint.G) + Math.Abs(colour.B - tint.B));
        Assert.Equal(machine.toysList[machine.liquidColors.IndexOf(nearest)].Guid, toy.PrefabGuid);
        // The flask lies beside the mouth, and the next toy pushes this one out.
        Assert.False(town.Find<IOFlask>("flask-cone").MainCollider.Bounds.Overlaps(toy.MainCollider.Bounds));
        town.Drag("flask-ball").HoldOver("experiment-machine", 7).LetGo().Wait(2);
        Assert.True(toy.Parent == null && machine.content.Thing != null);
    }

    [Fact]
    public void The_machine_goes_on_when_a_flask_leaves_half_empty_and_even_when_the_game_is_closed_then()
    {
        using var town = Open();
        var flask = town.Find<IOFlask>("flask-cone");
        town.Drag(flask).HoldOver("experiment-machine", 3).LetGo();
        Assert.False(flask.IsCarrierEmpty);
        // The flask was let go with liquid left in it and the game is closed at once, so the toy
        // can come only from what the machine saved.
        Assert.NotNull(town.Restart().Wait(4).Find<IOExperimentMachine>("experiment-machine").content.Thing);
    }

    [Fact]
    public void An_emptied_flask_may_leave_while_another_hand_pours_the_next_one()
    {
        using var town = Open();
        IOFlask[] flasks = [town.Find<IOFlask>("flask-cone"), town.Find<IOFlask>("flask-ball")];
        // The view must be moved before the fingers are placed, because ToView depends on the
        // camera.
        town.Drag(flasks[0]).To(2950, 1080).Drag(flasks[1]).To(3070, 1080).Look(2900);
        var machine = town.Find<IOExperimentMachine>("experiment-machine");
        // ToList presses each finger once, now. A query left unevaluated would press them again
        // each time it was gone through.
        var hands = flasks.Select((flask, i) =>
            town.Finger(i + 1).Press(town.Scene.Camera.ToView(flask.TouchCollider.Bounds.Centre))).ToList();
        foreach (var hand in hands) hand.MoveTo(town.Scene.Camera.ToView(machine.bowlLiquid.Bounds.Centre), 20);
        // Waits for the one moment that matters: one flask is empty while the other has begun to
        // pour but is not yet empty. Which of them is first is left open.
        town.WaitUntil(() => Array.Exists(flasks, flask => flask.IsCarrierEmpty)
            && Array.Exists(flasks, flask => flask.GetFilledValue is > 0 and < 0.8f),
            "the second one pours");
        // Hands and flasks share their indices, so this lifts the hand with the empty flask. The
        // other hand stays where it is, and the toy must still come.
        hands[Array.FindIndex(flasks, flask => flask.IsCarrierEmpty)].Slide(-600, 300).Lift()
            .WaitUntil(() => Assert.NotNull(machine.content.Thing));
    }

    [Fact]
    public void Taps_fill_what_is_held_or_stands_under_them_and_it_pours_that_colour()
    {
        using var town = Open();
        var flask = town.Find<IOFlask>("flask-cone");
        town.Drag(flask).HoldOver("cascade/funnel", 6).LetGo();
        Assert.True(flask.IsCarrierEmpty);
        // Holding the flask there is enough, the tap is not touched. It was emptied first, so that
        // its colour can come only from this tap.
        town.Drag(flask).HoldOver("workbench/tap3", 4).LetGo();
        Assert.True(flask.IsCarrierFull);
        Assert.Equal(town.Find<LabTap>("workbench/tap3").liquidColor, flask.liquidColor);

        // A half-full tube, which stands there and only needs a tap.
        var tube = town.Find<IOTestTube>("test-tube");
        // The level is set directly to 0.3, with the colour the tube already has; the tap must
        // then fill it up and give it the tap's own colour.
        tube.SetFillerPropertyBlock(0.3f, tube.liquidColor);
        town.Drag("flask-ball").ToAFreeSpot().Drag(tube).To(820, 690).Tap("workbench/tap2")
            .WaitUntil(() => Assert.Equal((1, "FFC94DFF"), (tube.GetFilledValue, tube.GetLiquidColor.ToHex())));

        // A glass from any world works at every tap.
        var glass = town.Tap("workbench/doorLeft").Find<IOGlass>("glass");
        town.Drag(glass).HoldOver("workbench/tap1", 3).LetGo();
        Assert.Equal((true, "F26B5EFF"), (glass.isFilled, glass.fillerRenderer.tint.ToHex()));
    }

    [Fact]
    public void What_is_still_falling_when_the_tap_is_turned_on_lands_all_the_same()
    {
        using var town = Open();
        var glass = town.Tap("workbench/doorLeft").Find<IOGlass>("glass");
        town.Drag(glass).Over(934, 580).Finger.Lift();
        town.Tick(2);
        // Makes sure that the glass is still in the air after two ticks, since otherwise the tap
        // would meet a glass that has already landed.
        Assert.True(glass.IsMoving);
        // Called directly, because a tap by a finger could let time pass in which the glass would
        // land.
        town.Find<LabTap>("workbench/tap3").OnTap(default, 0);
        town.Wait(6);
        Assert.InRange(glass.Bottom, town.Find<IEGroundSurface>("workbench/top").Bottom,
            town.Find<IEGroundSurface>("workbench/top").Top + 0.01f);
    }

    [Fact]
    public void A_tap_fills_a_test_tube_in_its_rack_and_does_not_pull_it_out_of_its_place()
    {
        using var town = Open();
        var rack = town.Drag("tube-rack").To(950, 540).Find<IOTestTubeHolder>("tube-rack");
        town.Expect("tube-rack").On("workbench/top");
        var tap = town.Find<LabTap>("workbench/tap3");
        var tubes = town.Things.OfType<IOTestTube>().Where(tube => tube.Parent == rack).ToList();
        // At least one tube must be within reach of the tap, or the check that none is pulled away
        // would prove nothing.
        Assert.Contains(tubes, tap.IsOverlapAABB);
        tap.OnTap(default, 0);
        town.Wait(2);
        // Position is measured relative to the rack, so 0 means that the tube is still in the
        // middle of its place.
        Assert.All(tubes, tube => Assert.Equal(0, tube.LocalPosition.X, 0.01f));
    }

    [Fact]
    public void Two_flasks_that_are_held_under_one_tap_are_filled_one_after_the_other()
    {
        using var town = Open().Look(1100);
        IOFlask[] flasks = [town.Find<IOFlask>("flask-cone"), town.Find<IOFlask>("flask-ball")];
        Array.ForEach(flasks, flask => flask.SetFillerPropertyBlock(0, Tint.White));
        var held = flasks.Select((flask, i) =>
            town.Finger(i + 1).Press(town.Scene.Camera.ToView(flask.TouchCollider.Bounds.Centre))).ToList();
        town.Wait(0.5f);
        for (int i = 0; i < 2; i++)
        {
            // The way from each flask to its own side of the tap: 0.3 to the left for the first
            // and 0.3 to the right for the second, so that both are under it together.
            var way = town.Find<LabTap>("workbench/tap3").MainCollider.Bounds.Centre
                + new Vector2(0.6f * i - 0.3f, 0) - flasks[i].MainCollider.Bounds.Centre;
            // World distances become finger distances by the scale, and y changes its sign because
            // it grows upwards in the world and downwards for the finger.
            held[i].Slide(way.X * Units.PerWorldUnit, -way.Y * Units.PerWorldUnit);
        }
        town.Wait(6);
        held.ForEach(finger => finger.Lift());
        Assert.All(flasks, flask => Assert.True(flask.IsCarrierFull));
    }

    [Fact]
    public void A_rack_has_five_places_and_remembers_them()
    {
        using var town = Open();
        var rack = town.Find<IOTestTubeHolder>("tube-rack");
        var tubes = rack.slots.SelectMany(slot => slot.HeldObjects()).ToList();
        Assert.Equal(4, tubes.Count);
        town.Drag(tubes[1]).ToAFreeSpot().Restart();
        rack = town.Find<IOTestTubeHolder>("tube-rack");
        // The gap at index 1 must stay a gap after loading: the remaining tubes may not close up.
        Assert.Equal([1, 0, 1, 1, 0], rack.slots.Select(slot => slot.HeldObjects().Count));
        // ToList takes the tubes down before the first is moved, since each drag changes the
        // parents that the filter looks at.
        foreach (var tube in town.Things.OfType<IOTestTube>().Where(tube => tube.Parent != rack).ToList())
            town.Drag(tube).Onto("tube-rack");
        // Two of the other four found room.
        Assert.All(rack.slots, slot => Assert.Single(slot.HeldObjects()));
        Assert.Equal(2, town.Things.OfType<IOTestTube>().Count(tube => tube.Parent != rack));
    }

    [Fact]
    public void A_flask_is_drunk()
    {
        using var town = Open();
        var flask = town.Find<IOFlask>("flask-cone");
        town.Drag(flask).HoldOver("zeno/Mouth_Script", 6).LetGo();
        Assert.True(flask.IsCarrierEmpty);
    }

    [Fact]
    public void A_glass_a_flask_and_the_fizz_are_poured_into_the_mountain_which_boils_over()
    {
        using var town = Open();
        var hill = town.Find<IOSimpleTap>("fizz-hill");
        var glass = town.Tap("workbench/doorLeft").Find<IOGlass>("glass");
        var flask = town.Find<IOFlask>("flask-cone");
        town.Drag(glass).HoldOver("workbench/tap1", 3).LetGo();
        // Noted after the glass has been filled and before anything is poured in. The three
        // pourings must then change the state, bring it back to this value and change it again.
        int state = hill.currentState;
        town.Drag(glass).HoldOver("fizz-hill", 2).LetGo();
        Assert.True(!glass.isFilled && glass.Node.Flourish.Turn == 0 && hill.currentState != state);
        town.Drag(flask).HoldOver("fizz-hill", 3).LetGo();
        Assert.True(flask.GetFilledValue < 1 && hill.currentState == state);
        town.Drag("fizz").HoldOver("fizz-hill", 3).LetGo();
        Assert.True(town.Find<Bottle>("fizz").GetFilledValue < 1 && hill.currentState != state);
    }

    [Fact]
    public void Whoever_stands_at_the_silver_ball_has_hair_on_end_at_each_tap()
    {
        using var town = Open().Wait(8);
        var someone = town.Find<CharacterBehaviour>("carlotta");
        for (int tap = 0; tap < 2; tap++)
        {
            // Before each tap the hair must be down, so the second round also proves that the clip
            // of the first has ended.
            Assert.NotEqual("school/hair-up", someone.animator.CurrentClip);
            town.Tap("crackle-ball/ball").Wait(1);
            Assert.Equal("school/hair-up", someone.animator.CurrentClip);
            town.Wait(7);
        }
    }

    [Fact]
    public void Fizz_fills_glasses_until_it_is_gone()
    {
        using var town = Open();
        // One glass is removed so that the name stands for a single one. The tick that follows
        // lets the removal take effect before the search.
        town.Tap("workbench/doorLeft").Newest("glass").DestroySceneObject();
        var (fizz, glass) = (town.Tick().Find<Bottle>("fizz"), town.Find<IOGlass>("glass"));
        town.Drag(glass).ToAFreeSpot().Drag("fizz").HoldOver("glass", 3).LetGo();
        // One glass takes less than half of the bottle, so there is some left for a second one.
        Assert.True(glass.isFilled && fizz.GetFilledValue is > 0.5f and < 1);
        Assert.Equal(fizz.liquidColor, glass.fillerRenderer.tint);
        town.Drag("fizz").HoldOver("zeno/Mouth_Script", 9).LetGo();
        Assert.True(fizz.IsCarrierEmpty);
        glass.Reset();
        town.Drag("fizz").HoldOver("glass", 2).LetGo();
        // The glass was emptied by Reset, so it could only be full now if an empty bottle still
        // poured.
        Assert.False(glass.isFilled);
    }
}
