/*
 * Plays through the gym world as a child would, dragging people and things with simulated fingers
 * and then checking clips, sounds, positions and the scale's number. xUnit builds a new GymTests
 * for each case, so the `town` field is opened afresh, given 2.5 seconds to settle and disposed
 * afterwards, and no case sees what another has moved. The calls chain on the town, and waits
 * stand between an action and its check because movement and clips need game time. Several tests
 * rely on who is in the gym at the start: wanjiru on the treadmill, emeka at the skip-spot.
 */
using Wuvi.Characters;
using Wuvi.Worlds.Gym;

namespace Wuvi.Tests.Play.Worlds.Gym;

public sealed class GymTests : IDisposable
{
    readonly Playtime town = Town.Open("gym/gym").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData("treadmill", "gym/running", "belt-runs")]
    [InlineData("weight-stand", "gym/lifting", "weight-up")]
    [InlineData("punch-ball", "gym/boxing", "glove-thud")]
    [InlineData("jump-drum", "gym/jumping", "drum-boing")]
    public void Whoever_is_put_on_a_station_trains_and_the_station_moves_along(string station, string exercise, string sound)
    {
        // The station is emptied first, so that the sound and movement checked below come from
        // brisa and not from someone who was training there already.
        foreach (var other in town.Find<IEntity>(station).Node.HeldObjects()) town.Drag(other).ToAFreeSpot();
        town.Drag("brisa").Onto(station).Wait(0.5f).Heard(sound);
        town.Expect("brisa").Plays(exercise);
        town.Expect(station).Plays("anim1");
        // Both come to rest together, and a tap has them go on.
        town.WaitUntil(() => town.Expect(station).Plays("anim0"));
        Assert.True(town.Find<CharacterBehaviour>("brisa").IsIdle);
        town.Tap(station).Wait(0.5f).Expect("brisa").Plays(exercise);
        town.Expect(station).Plays("anim1");
        // Half a second after she leaves, the station must be back at anim0. With the earlier
        // emptying, this shows that nobody else keeps it moving.
        town.Drag("brisa").ToAFreeSpot().Wait(0.5f).Expect(station).Plays("anim0");
        Assert.True(town.Find<CharacterBehaviour>("brisa").IsIdle);
    }

    /// <summary>Their panels and posts belong to them, and no seat before them is nearer.</summary>
    [Theory]
    [InlineData("treadmill", 1250)]
    [InlineData("weight-stand", 1735)]
    [InlineData("punch-ball", 2220)]
    [InlineData("jump-drum", 2710)]
    [InlineData("skip-spot", 3880)]
    public void Whoever_is_let_go_at_a_stations_end_trains_as_well(string station, float middle)
    {
        // emeka starts at the skip-spot, which is one of the cases, so he is moved out of the way
        // before brisa is let go there.
        town.Drag("emeka").ToAFreeSpot();
        // Both ends are tried at height 700, then the middle lower down at 960. For the treadmill
        // that is x 1100 and 1400, then 1250. The person need not be dropped on the station itself
        // to be seated in it.
        foreach (int way in (int[])[-150, 150])
            town.Drag("brisa").To(middle + way, 700).Wait(1).Expect("brisa").In(station);
        town.Drag("brisa").To(middle, 960).Wait(1).Expect("brisa").In(station);
    }

    [Fact]
    public void Three_on_a_station_stand_side_by_side_also_tomorrow()
    {
        // x 1400 is the treadmill's right end from the test above (1250 + 150). Both are dropped
        // on the same point, so any distance between them comes from the station and not from the
        // fingers.
        town.Drag("brisa").To(1400, 700).Drag("gunnar").To(1400, 700).Wait(1);
        ExpectRoomForEach();
        town.Restart().Wait(1);
        ExpectRoomForEach();

        void ExpectRoomForEach()
        {
            string[] dancers = ["wanjiru", "brisa", "gunnar"];
            // Sorting by X leaves open who stands left of whom, so just the gaps between
            // neighbours are judged. Each must be 1 to 1.2: less and they overlap, more and they
            // spread too far.
            float[] places = [.. dancers.Select(name => town.Find<CharacterBehaviour>(name).Position.X).Order()];
            Assert.InRange(places[1] - places[0], 1, 1.2f);
            Assert.InRange(places[2] - places[1], 1, 1.2f);
        }
    }

    [Fact]
    public void Two_who_come_at_once_do_not_stand_behind_each_other()
    {
        // They start on different sides of the treadmill, so equal positions at the end could come
        // from nothing but the station.
        town.Drag("gunnar").To(1500, 1090).Drag("brisa").To(1000, 1090);
        // The spread runs both drags at once, with gunnar on finger 1 and brisa on finger 2, so
        // both are held over the treadmill before the first finger lifts. Lifting them with no
        // wait between makes the second arrive while the first has not yet settled.
        List<Finger> fingers =
            [.. new[] { "gunnar", "brisa" }.Select((name, finger) => town.Drag(name, finger + 1).Over(town.Find<IEntity>("treadmill")).Finger)];
        fingers.ForEach(finger => finger.Lift());
        town.Wait(1);
        // The last argument is a tolerance: the test fails if the two X values are within 0.5 of
        // each other.
        Assert.NotEqual(town.Find<IObject>("gunnar").Position.X, town.Find<IObject>("brisa").Position.X, 0.5f);
    }

    /// <summary>
    /// wanjiru is on the treadmill from the start, so brisa coming and going must not stop it.
    /// There is no wait before the check, so even a short halt on her leaving would show.
    /// </summary>
    [Fact]
    public void The_belt_runs_on_under_whoever_was_there_first() =>
        town.Drag("brisa").Onto("treadmill").Drag("brisa").ToAFreeSpot().Expect("treadmill").Plays("anim1");

    [Fact]
    public void Who_is_left_alone_on_the_treadmill_runs_in_its_middle()
    {
        // wanjiru is alone there at first, so her X serves as the treadmill's middle. brisa joins
        // beside her and has to move over once she has gone.
        float middle = town.Find<IObject>("wanjiru").Position.X;
        town.Drag("brisa").Onto("treadmill").Drag("wanjiru").ToAFreeSpot().Wait(0.5f);
        Assert.Equal(middle, town.Find<IObject>("brisa").Position.X, 0.01f);
    }

    [Fact]
    public void The_scale_counts_up_to_a_weight_that_is_always_the_same_and_reacts_to_it()
    {
        var scale = town.Find<WeightMachiene_Gyf>("scale");
        // C# evaluates the calls on the left before the argument, so `scale.weight` is read after
        // the 1.5 seconds, when it belongs to brisa. The same order matters in the sum for emeka
        // below.
        town.Drag("brisa").Onto("scale").Wait(1.5f).Expect("scale/number").Reads($"{scale.weight}");
        town.Expect("brisa").Plays("thumsup");
        int weight = scale.weight;
        // A newcomer is weighed as well, and whoever stands there counts.
        town.Drag("emeka").Onto("scale").Wait(1.5f).Expect("scale/number").Reads($"{weight + scale.weight}");
        // `scale.weight` now holds the newcomer's own weight, not the total, and emeka has to be
        // lighter than brisa. If brisa weighs 50, he may weigh 20 to 49 and the number shows their
        // sum.
        Assert.InRange(scale.weight, 20, weight - 1);
        town.Expect("emeka").Plays("thumsup");
        town.Drag("emeka").ToAFreeSpot().Expect("scale/number").Reads($"{weight}");
        town.Drag("brisa").ToAFreeSpot().Expect("scale/number").Reads("0");
        town.Drag("brisa").Onto("scale").Wait(1.5f);
        // Her weight must come out the same although emeka was weighed in between and the scale
        // was empty in the meantime.
        Assert.Equal(weight, scale.weight);
        // Taken off in the middle of the count.
        town.Drag("brisa").ToAFreeSpot().Wait(4).Expect("scale/number").Reads("0");
        Assert.True(town.Find<CharacterBehaviour>("brisa").IsIdle);
    }

    [Fact]
    public void Who_is_left_alone_on_the_scale_steps_to_its_middle()
    {
        town.Drag("brisa").Onto("scale").Wait(1).Drag("emeka").Onto("scale").Wait(1);
        // brisa's place is read with emeka already beside her, because the first to come keeps the
        // middle.
        float middle = town.Find<IObject>("brisa").Position.X;
        // A tap on the first leaves nobody alone.
        town.Tap("brisa").Wait(1);
        Assert.Equal(middle, town.Find<IObject>("brisa").Position.X, 0.01f);
        Assert.NotEqual(middle, town.Find<IObject>("emeka").Position.X, 0.5f);
        town.Drag("brisa").ToAFreeSpot().Wait(1);
        Assert.Equal(middle, town.Find<IObject>("emeka").Position.X, 0.01f);
    }

    [Fact]
    public void A_strong_man_startles_the_scale()
    {
        town.Drag("gunnar").Onto("scale").Wait(1.5f).Expect("scale/number").Reads("47");
        town.Expect("gunnar").Plays("shock_pose");
        // The startled face is polled for, as it may come at another moment than the number and
        // the pose.
        town.WaitUntil(() => Assert.Equal("gym/scale-faces#puffed", town.Find<WeightMachiene_Gyf>("scale").machieneEmote!.sprite!.Name));
    }

    [Fact]
    public void The_rope_is_in_the_hands_of_whoever_skips()
    {
        town.Drag("brisa").Onto("skip-spot").Wait(0.5f).Expect("brisa").Plays("skipping");
        town.Expect("skip-spot").Hides("rope");
        // The rope is drawn by the skipper's clip while she skips, so the spot hides its own. It
        // must show again as soon as she rests, or there would be no rope to see.
        town.WaitUntil(() => town.Expect("skip-spot").Shows("rope"));
        // A tap has her skip again.
        town.Tap("skip-spot").Wait(0.5f).Expect("brisa").Plays("skipping");
        town.Expect("skip-spot").Hides("rope");
        town.Drag("brisa").ToAFreeSpot().Expect("skip-spot").Shows("rope");
        // Whoever was there before her is still there.
        town.Tap("skip-spot").Wait(0.5f).Expect("emeka").Plays("skipping");
        town.Expect("skip-spot").Hides("rope");
        town.Drag("brisa").Onto("skip-spot").WaitUntil(() => town.Expect("skip-spot").Shows("rope"));
    }

    [Fact]
    public void A_hoop_swings_round_its_wearer_until_it_is_taken_off_and_is_still_worn_tomorrow()
    {
        // HoldOver hands back the drag with the finger still down, so the hoop can be seen
        // swinging before it is let go as well as after.
        var hoop = town.Drag("hoop-sun").HoldOver("brisa", 0.2f);
        town.Expect("hoop-sun").Plays("anim1");
        hoop.LetGo().Wait(1).Expect("brisa").Plays("gym/hooping");
        town.Expect("hoop-sun").Plays("anim1");
        town.Restart().Wait(1).Expect("brisa").Plays("gym/hooping");
        town.Drag("hoop-sun").ToAFreeSpot().Wait(0.5f).Expect("hoop-sun").Plays("anim0").OnTheFloor();
        Assert.True(town.Find<CharacterBehaviour>("brisa").IsIdle);
    }

    [Fact]
    public void A_mat_sighs_after_each_exercise_and_keeps_people_and_things()
    {
        // Let go a little low, she stands on it all the same.
        town.Drag("brisa").To(3500, 1010).Wait(1).Expect("brisa").In("mat-sea");
        town.Drag("brisa").To(958, 960).Wait(4);
        town.Drag("foam-roller").Onto("mat-sea").Wait(4).Heard("relief");
        // The sigh heard just before does not count here. One second after she lies down there
        // must be none yet, since it belongs to the end of an exercise.
        town.Drag("brisa").Onto("mat-sea").Wait(1).Heard("relief", times: 0);
        Assert.StartsWith("gym/yoga", town.Find<CharacterBehaviour>("brisa").animator.CurrentClip);
        town.WaitUntil(() => town.Heard("relief"));
        town.Restart().Expect("foam-roller").In("mat-sea");
        town.Expect("brisa").In("mat-sea");
    }

    [Fact]
    public void A_hippo_whose_picture_is_put_together_begins_to_train()
    {
        var puzzle = town.Find<PuzzleMinigame_Gyf>("hippo-picture/puzzle");
        Assert.False(puzzle.IsPuzzleCompleted);
        var tiles = puzzle.Node.GetAllBelow<PuzzlePieceMinigame_Gyf>();
        // By finger: the last tile is dragged, the others are tapped.
        while (tiles.Find(tile => !tile.CheckPlacedOnRightPlace) is { } wrong)
        {
            town.Expect("hippo-picture").Hides("hippo");
            // Finds the tile now lying where `wrong` belongs. Trading the two brings `wrong` home
            // and cannot displace a right tile, as the one in its place was itself misplaced. So
            // the number of wrong tiles falls with each round and the loop ends.
            var there = tiles.Find(tile => Vector3.Distance(tile.LocalPosition, wrong.truePosition) < 0.1f)!;
            if (wrong == tiles[0]) town.Drag(wrong).Onto(there).Wait(0.4f);
            else town.Tap(wrong).Tap(there).Wait(0.4f);
        }
        town.Wait(0.5f).Heard("chime").Expect("hippo-picture").Shows("hippo");
        town.Tap("hippo-picture/alive").Heard("hippo-huff");
        town.LeaveAndReturn().Expect("hippo-picture").Hides("hippo");
        Assert.False(town.Find<PuzzleMinigame_Gyf>("hippo-picture/puzzle").IsPuzzleCompleted);
    }
    [Theory]
    [InlineData("rufus")]
    [InlineData("wanjiru")]
    public void A_glass_stands_before_whoever_has_drunk_from_it_on_a_bench_or_a_station(string drinker)
    {
        town.Drag("glass").HoldOver($"{drinker}/Mouth_Script", 0.5f).LetGo().Wait(2);
        // A smaller Z is nearer to the viewer, so the glass is drawn in front of the drinker.
        Assert.True(town.Find<IObject>("glass").Position.Z < town.Find<IObject>(drinker).Position.Z);
    }
}
