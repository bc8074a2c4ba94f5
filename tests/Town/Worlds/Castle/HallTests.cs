/*
 * Plays the castle hall: the balloon rack, the chess table, the instruments with their dancers,
 * the organ and the armour. Each test opens its own town with a using declaration, which closes it
 * at the end of the test even when an assertion fails. Most checks come in pairs, first that an
 * incomplete or wrong action changes nothing and then that the right one does. LeaveAndReturn
 * starts the next visit, to see what is kept, what is put back and what must not pile up.
 */
using Wuvi.Characters;
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Castle.Hall;
using Wuvi.Worlds.Castle.Yard;

namespace Wuvi.Tests.Play.Worlds.Castle;

public sealed class HallTests
{
    [Fact]
    public void Each_balloon_on_its_peg_opens_the_wall_and_coins_rain()
    {
        using var town = Town.Open("castle/hall").Wait(2.5f);
        town.Tap("wall-hanging/panel").Expect("wall-hanging/panel").InState(0);
        // Nor does the king's staff open it, which sets going whatever answers a tap.
        town.Scene.Spawn(AssetLoader.instance.LoadAssetByGUID<IOKIngStaff>("castle/kings-staff")!,
            town.Find<IObject>("balloon-1").Position);
        town.Drag("kings-staff").HoldOver("wall-hanging/panel", 0.3f).To(3300, 1110).Wait(1).Expect("wall-hanging/panel").InState(0);
        // All three pegs are taken, but balloons 2 and 3 have changed places, so the panel has to
        // stay shut.
        town.Drag("balloon-1").Onto("balloon-rack/one").Drag("balloon-2").Onto("balloon-rack/three")
            .Drag("balloon-3").Onto("balloon-rack/two");
        town.Wait(1).Expect("wall-hanging/panel").InState(0);

        // Balloon 2 goes aside first, which frees peg three for balloon 3. That in turn frees peg
        // two for balloon 2.
        town.Drag("balloon-2").ToAFreeSpot().Drag("balloon-3").Onto("balloon-rack/three").Drag("balloon-2").Onto("balloon-rack/two");
        town.Wait(8).Expect("wall-hanging/panel").InState(1);
        Assert.Equal(10, town.HowMany("coin"));
        // The pot gives one more coin on top of the ten that rained, hence eleven below.
        town.PullFrom("wall-hanging/pot").ToAFreeSpot().Expect("newest coin").OnTheFloor();
        Assert.Equal(11, town.HowMany("coin"));

        // One balloon taken off its peg is enough to shut the panel again.
        town.Drag("balloon-1").ToAFreeSpot().Wait(1).Expect("wall-hanging/panel").InState(0);
        // The next visit has the balloons, and the door has a handle now. However many coins have been played with, the floor does not fill
        // up.
        foreach (var coin in town.Things.FindAll(thing => thing.Name == "coin")[..6]) town.Drag(coin).ToAFreeSpot();
        town.LeaveAndReturn().Wait(1).Expect("balloon-2").OnTheFloor();
        town.Tap("wall-hanging/panel").Wait(8).Expect("wall-hanging/panel").InState(1);
        // Eleven coins were there before, six of them moved. Were ten new ones simply added, there
        // would be 21, so the upper bound of 12 catches a floor that fills up.
        Assert.InRange(town.HowMany("coin"), 10, 12);
    }

    [Fact]
    public void Four_pieces_complete_the_board_and_the_tower_rises()
    {
        using var town = Town.Open("castle/hall").Wait(2.5f);
        // The tower is inactive until the board is complete, so the search has to include inactive
        // nodes. The reference is kept and asked again after each step.
        var tower = town.Scene.Node.GetAllBelow<IOSimpleTap>(includeInactive: true).Find(tap => tap.Node.Name == "tower")!;
        Assert.False(tower.Node.ActiveInTree);
        town.Drag("chess-king").Onto("chess-table").Drag("chess-queen").Onto("chess-table").Drag("chess-horse").Onto("chess-table").Wait(2);
        Assert.False(tower.Node.ActiveInTree);
        town.Drag("chess-elephant").Onto("chess-table").Wait(3);
        Assert.True(tower.Node.ActiveInTree);
        town.Expect("hat-gold-tower").IsWithinReach();
        town.Tap("chess-table/tower").Heard("chess-minuet");
        town.LeaveAndReturn().Wait(1).Expect("chess-king").OnTheFloor();
    }

    [Fact]
    public void Who_stands_near_the_drum_or_comes_to_it_dances_until_it_stops()
    {
        using var town = Town.Open("castle/hall").Wait(2.5f);
        var near = town.Find<CharacterBehaviour>("pimpinella");
        var late = town.Find<CharacterBehaviour>("lautaro");
        var far = town.Find<CharacterBehaviour>("balduin");
        // Lautaro is put out of reach before the drum starts, so at first only pimpinella dances.
        // He joins when he is carried to 2640, without another tap on the drum.
        town.Drag("lautaro").To(1700, 1080).Tap("snail-drum").Wait(0.5f);
        Assert.Equal((true, false, false), (IsDancing(near), IsDancing(late), IsDancing(far)));
        town.Drag("lautaro").To(2640, 1080).Wait(1);
        Assert.True(IsDancing(late));
        // The second tap on the drum stops it, and both dancers with it.
        town.Drag("tambourine").To(2050, 1110).Tap("snail-drum").Wait(1);
        Assert.Equal((false, false), (IsDancing(near), IsDancing(late)));
        town.Expect("lautaro").OnTheFloor();
        town.Expect("tambourine").OnTheFloor();
    }

    [Fact]
    public void Who_hears_two_instruments_dances_until_both_have_stopped()
    {
        using var town = Town.Open("castle/hall").Wait(2.5f);
        // Looks both up at each call and answers in a fixed order, pimpinella and then lautaro.
        bool[] Dancing() => [.. ((string[])["pimpinella", "lautaro"]).Select(who => IsDancing(town.Find<CharacterBehaviour>(who)))];
        // Drum on, bells on, bells off: the drum alone keeps both dancing, also lautaro, who came
        // while both were playing.
        town.Tap("snail-drum").Tap("mouse-bells").Drag("lautaro").To(2750, 1080).Tap("mouse-bells").Wait(1);
        Assert.Equal([true, true], Dancing());
        // Bells on, then drum off: now the bells alone carry the dance. A dancer who stopped with
        // whichever instrument ended first would fail here.
        town.Tap("mouse-bells").Tap("snail-drum").Wait(1);
        Assert.Equal([true, true], Dancing());
        town.Tap("mouse-bells").Wait(1);
        Assert.Equal([false, false], Dancing());
    }

    [Fact]
    public void Nobody_dances_on_to_a_bagpipe_that_has_gone_away()
    {
        using var town = Town.Open("castle/hall").Wait(2.5f);
        town.Drag("bagpipe").Onto("lautaro/LHand_Script").Tap("bagpipe").Wait(1);
        var left = town.Find<CharacterBehaviour>("pimpinella");
        Assert.Contains(left.animator.CurrentClip, AreaForCharAnimOnInstrument.animList);
        // The bagpipe is in lautaro's hand and goes into the drawer with him while it still plays.
        // Pimpinella has to stop although nobody tapped it off.
        town.PutBack("lautaro").ShutDrawer().Expect("pimpinella").Plays("Idle_Static");
        Assert.Equal(0, town.HowMany("bagpipe"));
    }

    [Fact]
    public void The_organ_opens_the_song_book_and_the_armour_opens_the_shield_and_gives_a_toy()
    {
        using var town = Town.Open("castle/hall").Wait(2.5f);
        town.Tap("pipe-organ").Wait(1).Expect("song-book/panel").InState(1);
        // A second tap on the organ must not shut the panel again.
        town.Drag("golden-snail").ToAFreeSpot().Tap("pipe-organ").Wait(1).Expect("song-book/panel").InState(1);
        town.Tap("armour").Wait(1).Expect("shield-door/panel").InState(1);
        // The door is open after a second, but the toy comes later. This gap is what the test
        // about leaving early relies on.
        Assert.Equal(0, town.HowMany("toy-mouse"));
        town.WaitUntil(() => town.Expect("newest toy-mouse").OnTheFloor());
        // The armour gives one toy, however often it is tapped within this visit.
        town.Tap("armour").Wait(3);
        Assert.Equal(1, town.HowMany("toy-mouse"));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_leaves_before_the_toy_has_come_out_of_the_armour_gets_it_next_time(bool suddenly)
    {
        using var town = Town.Open("castle/hall").Wait(2.5f);
        town.Tap(town.Find<IObject>("armour")).Wait(1);
        (suddenly ? town.KillAndRestart() : town.LeaveAndReturn()).Wait(3).Expect("toy-mouse").OnTheFloor();
        // The toy that was still owed must be handed out once, so a further visit may not add a
        // second.
        Assert.Equal(1, town.LeaveAndReturn().Wait(3).HowMany("toy-mouse"));
    }

    /// <summary>
    /// Dancing is read from the clip that the animator plays at the moment, so the tests wait a
    /// little after each change before they ask.
    /// </summary>
    static bool IsDancing(CharacterBehaviour someone) =>
        AreaForCharAnimOnInstrument.animList.Contains(someone.animator.CurrentClip ?? "");
}
