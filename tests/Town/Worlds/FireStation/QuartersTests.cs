/*
 * Plays through the living quarters of the fire station as a child would, with fingers that drag,
 * press and let go, and checks what the town holds afterwards. xUnit creates a new instance for
 * each test case, so each one gets a freshly opened town that has already run for a moment, and
 * Dispose closes it. The tests act, give the animations time or wait for a condition, and only
 * then look. Several restart the town or change the scene in the middle of an action, because
 * state must survive that as well.
 */
using Wuvi.Characters;
using Wuvi.Kit.Machines.Printing;
using Wuvi.Worlds.FireStation.Quarters;
using Wuvi.Worlds.FireStation.Quarters.Hose;
using Wuvi.Worlds.FireStation.Quarters.Truck;

namespace Wuvi.Tests.Play.Worlds.FireStation;

public sealed class QuartersTests : IDisposable
{
    const string Quarters = "fire-station/quarters", Garage = "fire-station/garage";

    readonly Playtime town = Town.Open(Quarters).Wait(1);

    /// <summary>
    /// Looked up at each use, so it stays valid after a restart. It is null while nothing hangs at
    /// the printer, which the maze test needs once it has dragged a print away.
    /// </summary>
    IObject? Print => town.Find<IOPrint>("badge-printer").bottleParent.Thing;

    /// <summary>
    /// Counts by guid through the whole scene, so a copy left behind by a change of scene shows as
    /// 2 even if only one of them can be reached.
    /// </summary>
    int Runas => town.Scene.Node.GetAllBelow<CharacterBehaviour>().Count(someone => someone.PreferredGuid == "fire-station/runa");

    public void Dispose() => town.Dispose();

    /// <summary>
    /// Heights in the drawing grow downwards: 300 is high up the pole and 1100 is near the floor.
    /// </summary>
    [Theory]
    [InlineData(300)]
    [InlineData(900)]
    [InlineData(1100)]
    public void Whoever_is_let_go_at_the_pole_slides_down_from_any_height(float y)
    {
        town.Look(5700).Drag("runa").Over(5810, y);
        town.Hand.Lift();
        town.WaitUntil(() => town.SceneName == Garage, "she is downstairs").Settle();
        town.Expect("runa").IsWithinReach();
    }

    [Fact]
    public void Down_the_pole_to_the_engine_and_up_again()
    {
        town.Look(5700).Drag("runa").Onto("slide-pole/track");
        town.WaitUntil(() => town.SceneName == Garage, "she is downstairs").Settle();
        town.Expect("runa").IsWithinReach();
        // The restart shows that her arrival was saved, and the count that she was moved and not
        // copied.
        town.Restart().Expect("runa").IsWithinReach();
        Assert.Equal(1, Runas);

        // Two at once arrive together, and neither hides the other.
        town.Look(2900).Drag("runa").Over(2900, 500);
        // Kaya is picked up 0.3 s after Runa was let go, so the second ride begins while the first
        // is hardly under way.
        town.Hand.Lift().Wait(0.3f).Drag("kaya").Over(2900, 500);
        town.Hand.Lift();
        town.WaitUntil(() => town.SceneName == Quarters, "they are upstairs").Settle().Wait(3).Settle();
        town.Expect("runa").IsWithinReach();
        town.Expect("kaya").IsWithinReach();
        // Both scenes are loaded again, so a second Runa saved in either of them would come to
        // light in the count.
        town.GoTo(Garage).GoTo(Quarters);
        Assert.Equal(1, Runas);
    }

    [Fact]
    public void Who_is_on_the_pole_when_the_child_leaves_is_still_here_afterwards()
    {
        town.Look(5700).Drag("runa").Over(5740, 400);
        // Half a second after the release she is still on her way. The last two seconds give the
        // interrupted ride time to pull the town down to the garage after all, which the next line
        // rules out.
        town.Hand.Lift().Wait(0.5f).GoTo("apartment/kitchen").GoTo(Quarters).Wait(2);
        Assert.Equal(Quarters, town.SceneName);
        town.Expect("runa").IsWithinReach();
    }

    [Fact]
    public void The_toy_engine_puts_out_one_fire_after_the_other_and_a_print_rewards_it()
    {
        town.Look(2600).Hand.Press(TipOf(town.Find<SpriteRenderer>("toy-town/fire"))).Lift().Wait(1);
        // Kept for the whole round, as the fires and the engine's path belong to this frame.
        var frame = town.Find<FireControlMiniGameManager>("toy-town").selectedFrame!;
        // The fires burn in this fixed order of indices. With next = 2 the tap on a house that
        // does not burn goes to (2 + 1) % 3 = 0, which has its turn only later.
        foreach (int next in (int[])[1, 2, 0])
        {
            Assert.Equal(frame.fires[next], frame.Burning);
            // A house that does not burn needs nobody, a tap on the tip of the flames is enough, and a second one sends no second engine.
            town.Tap(frame.fires[(next + 1) % 3]).Hand.Press(TipOf(frame.fires[next].fireParticles.Get<SpriteRenderer>()!)).Lift();
            // Checked right after the press: the engine must have set out already, or the second
            // tap below would not meet it on its way.
            Assert.True(frame.fires[next].startPath.IsBusy);
            town.Tap(frame.fires[next]);
            // Burning moves on only when the work is done. Which fire follows is checked at the
            // top of the next pass.
            town.WaitUntil(() => frame.Burning != frame.fires[next], "it is out and the engine at home");
        }
        town.Wait(5);
        Assert.False(town.Find<FireControlMiniGameManager>("toy-town").isOpen);
        Assert.NotNull(Print);

        // Another time it burns anew.
        town.Tap("toy-town").Wait(1);
        // A finished round must not stay behind: opening the game again has to choose a frame with
        // a burning house.
        Assert.NotNull(town.Find<FireControlMiniGameManager>("toy-town").selectedFrame!.Burning);

        // Takes the point in the middle, 0.1 below the upper edge of the flames, and turns it from
        // world into view coordinates, which Press expects.
        Vector2 TipOf(SpriteRenderer flames) =>
            town.Scene.Camera.ToView(new(flames.Bounds.Centre.X, flames.Bounds.Max.Y - 0.1f));
    }

    [Fact]
    public void A_town_put_away_while_its_last_fire_goes_out_is_saved_and_the_next_one_stays()
    {
        town.Look(2600).Tap("toy-town").Wait(1);
        var game = town.Find<FireControlMiniGameManager>("toy-town");
        var frame = game.selectedFrame!;
        // Leaves fires[0] as the last one, so that the closing below falls into the end of the
        // round.
        foreach (int next in (int[])[1, 2])
        {
            town.Tap(frame.fires[next]);
            town.WaitUntil(() => frame.Burning != frame.fires[next], "it is out and the engine at home");
        }
        // Closing before the engine has left its start would test a round in which nothing is
        // under way.
        town.Tap(frame.fires[0]).WaitUntil(() => !frame.fires[0].fireTruck.isAtStart, "the engine is at work");
        // The round ends behind closed panels, and the game is opened again at once. In the two
        // seconds that follow, the ending of the old round must bring the print but must not close
        // the new one.
        town.ClosePanels().WaitUntil(() => frame.Burning == null, "the last fire is out").Tap("toy-town").Wait(2);
        Assert.NotNull(Print);
        Assert.True(game.isOpen);
    }

    [Fact]
    public void The_hose_shrinks_each_flame_until_all_are_out()
    {
        town.Look(3000).Tap("fire-picture").Wait(1);
        var game = town.Find<FireControlMinigameManager>("fire-picture");
        var picture = game.scene!;
        // One drag serves all flames; the nozzle is not let go until the loop is over.
        var hose = town.Drag("fire-picture/nozzle");
        for (int flame = 0; flame < picture.fire.Count; flame++)
        {
            // 0.7 s of water is too little to put out the first flame, 2 s more are enough. So a
            // flame has to shrink over time and may not vanish at the first touch.
            hose.HoldOver($"fire-picture/fire{flame}", 0.7f);
            if (flame == 0) Assert.False(picture.fire[flame].IsOut);
            hose.HoldOver($"fire-picture/fire{flame}", 2);
            Assert.True(picture.fire[flame].IsOut);
        }
        hose.LetGo();
        town.Wait(5);
        Assert.False(game.isOpen);
        Assert.NotNull(Print);
    }

    [Fact]
    public void Every_maze_can_be_solved_and_the_printer_prints_for_nothing_else()
    {
        town.Look(3400);
        var screen = town.Find<FGFMiniGameManager>("maze-desk");
        foreach (var maze in screen.mazeLevels.ToList())
        {
            // With a single level to choose from, the tap must open this maze, so each one gets
            // its turn.
            screen.mazeLevels = [maze];
            town.Tap("maze-desk/screen").Wait(1);
            foreach (var hose in town.Crayons())
            {
                town.Follow(hose, hose.Way()).Lift().Wait(0.2f).Heard("hose-run", times: 1);
                Assert.True(hose.reachedEndPoint, $"{maze.Guid}: {hose.Name} has not arrived");
            }
            // Solving alone prints nothing yet; the print comes only after the panel is closed and
            // time has passed. It also proves that the last round's print is gone.
            Assert.Null(Print);
            // Put away at the worst moment, it is solved all the same.
            town.ClosePanels().Wait(13);
            Assert.NotNull(Print);
            // Frees the printer, or the check for null would fail in the next round.
            town.Drag(Print!).ToAFreeSpot();
        }
        // Whoever leaves at once finds it at the next visit.
        town.Tap("maze-desk/screen").Wait(1);
        // The screen still has only the last maze of the loop. The town restarts before a print is
        // due, so it must come from what was saved.
        foreach (var hose in town.Crayons()) town.Follow(hose, hose.Way()).Lift().Wait(0.2f);
        town.Restart().WaitUntil(() => Assert.NotNull(Print));
    }

    [Theory]
    [InlineData("tomato", "hatch-bell/inside"), InlineData("egg", "noodle-bowl/inside")]
    public void The_basket_of_the_mice_and_the_bowl_keep_what_is_put_into_them(string food, string holder)
    {
        // The bell is rung for the bowl too, which must keep its egg all the same.
        town.Look(4000).Drag(food).Onto(holder).Tap("hatch-bell").Wait(3).Expect(food).In(holder);
        town.Restart().Expect(food).In(holder).IsWithinReach();
    }

    [Fact]
    public void Noodles_and_a_bowl_make_a_meal_and_come_back_with_what_was_in_it()
    {
        // The egg goes in first: a bowl that already holds something must still take the noodles.
        town.Look(4000).Drag("egg").Onto("noodle-bowl/inside").Drag("noodle-pack").Onto("noodle-bowl").Wait(2);
        Assert.Equal(1, town.HowMany("noodle-soup"));
        Assert.DoesNotContain(Refusal.Sound, town.Ear.Heard);
        town.WaitUntil(() => town.Expect("noodle-pack").IsWithinReach());
        town.Expect("noodle-bowl").IsWithinReach();
        town.Expect("egg").In("noodle-bowl/inside");

        // Also while somebody holds the bowl.
        town.Drag("noodle-bowl").Onto("rosalie/LHand_Script").Look(4000).Drag("noodle-pack").Onto("noodle-bowl").Wait(2);
        Assert.Equal(2, town.HowMany("noodle-soup"));
    }

    [Fact]
    public void The_next_meal_stays_out_of_the_pot_beside_it_and_the_third_needs_not_wait_for_the_bowl_to_come_down()
    {
        // Waits for the bowl to be back, so that it stands on the counter beside the place where
        // the next meal appears.
        town.Look(4000).Drag("noodle-pack").Onto("noodle-bowl").Wait(2).WaitUntil(() => town.Expect("noodle-bowl").On("counter/top"));
        town.Drag("noodle-pack").To(3990, 640).Wait(2).Expect("newest noodle-soup").On("counter/top");
        Assert.Equal(2, town.HowMany("noodle-soup"));
        // Waits only for the pack, not for the bowl, which may still be in the air.
        town.WaitUntil(() => town.Expect("noodle-pack").IsWithinReach()).Drag("noodle-pack").Onto("noodle-bowl").Wait(2);
        Assert.Equal(3, town.HowMany("noodle-soup"));
    }

    [Fact]
    public void Noodles_that_come_back_beside_their_bowl_make_no_further_meal()
    {
        // The two lie only 40 apart when the town is loaded, which must not count as putting them
        // together. One soup in the end means that only the deliberate drag made one.
        town.Drag("noodle-pack").To(1500, 1100).Drag("noodle-bowl").To(1540, 1100).Restart();
        town.Drag("noodle-pack").Onto("noodle-bowl").Wait(20);
        Assert.Equal(1, town.HowMany("noodle-soup"));
    }

    [Fact]
    public void A_potion_dyes_hair_and_a_skateboard_rolls_on()
    {
        var samba = town.Find<CharacterBehaviour>("samba");
        town.Look(1500).Drag("hair-potion-green").HoldOver("samba/Mouth_Script", 0.5f).ToAFreeSpot();
        Assert.Equal(town.Find<OnHoverChangeHairColor>("hair-potion-green").color, samba.skinData.hairHandler.GetHairColor());

        town.Drag("flame-board").ToAFreeSpot();
        float x = town.Find<Skateboard>("flame-board").Position.X;
        town.Wait(4);
        // A board that was set down beyond x = 23.4 is excused from rolling on.
        Assert.True(town.Find<Skateboard>("flame-board").Position.X > x + 0.1f || x > 23.4f);
    }
}
