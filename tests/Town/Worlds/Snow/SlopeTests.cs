/*
 * Plays the snow slope with simulated taps, drags and waits, and checks what a player would find
 * there: places, parents, sounds, counts and animations. xUnit builds a new instance for each test
 * case, so every case has its own town and Dispose ends it. Calls on the town chain, and a wait is
 * part of what a test states, because races, rides and melting are caught at a certain moment.
 * Some tests restart the town halfway and look their nodes up again by name, to see what has been
 * kept.
 */
using Wuvi.Kit.Gadgets;
using Wuvi.Kit.Photos;
using Wuvi.Worlds.Snow;

namespace Wuvi.Tests.Play.Worlds.Snow;

public sealed class SlopeTests : IDisposable
{
    /// <summary>
    /// Runs while the instance is built, so 2.5 seconds have already passed in the town before a
    /// test's first line.
    /// </summary>
    readonly Playtime town = Town.Open("snow/slope").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Who_knocks_at_the_hole_is_thrown_pieces_of_ice_with_something_in_them()
    {
        // Ten knocks are two more than the eight cubes expected below, so the test would fail if
        // each knock simply left another cube lying.
        for (int piece = 0; piece < 10; piece++) town.Tap("ice-hole").Wait(3);
        // However often somebody knocks, the slope does not fill up, and none lies behind another.
        Assert.Equal(8, town.HowMany("ice-cube"));
        foreach (var cube in town.Scene.Node.All<IOPopup>().ToList()) Assert.NotNull(town.TryReach(cube, toCarry: true));
        int things = town.Things.Count;
        town.Tap("newest ice-cube").Wait(1);
        Assert.Equal((7, things), (town.HowMany("ice-cube"), town.Things.Count));
        // The same pair must hold after the restart: the opened cube does not come back, and what
        // was in it is not dealt out a second time.
        town.Restart();
        Assert.Equal((7, things), (town.HowMany("ice-cube"), town.Things.Count));
    }

    [Fact]
    public void Two_riders_race_over_the_ramps_and_can_be_lifted_off_at_the_finish()
    {
        PutRidersOnBoards();
        // The helper ends by putting the second rider on, so race-ready is due at once. The start
        // follows within 2.2 seconds and sounds once for both, not once for each rider.
        town.Heard("race-ready").Wait(2.2f).Heard("race-start", times: 1);
        var boards = town.Scene.Node.All<SkateBoard_SSA>().Where(board => board.isChild).ToList();
        float ground = boards.Max(board => board.Position.Y), highest = ground;
        // 240 steps of 1/60 second make 4 seconds, looked at singly because a hop could come and
        // go within one long wait. The pattern is there to move the town on before the heights are
        // read.
        for (int tick = 0; tick < 240; tick++)
            highest = Math.Max(highest, town.Wait(1 / 60f) is { } ? boards.Max(board => board.Position.Y) : 0);
        Assert.True(highest > ground + 0.5f, "somebody hops");
        town.Wait(4).Heard("race-finish", times: 2);

        // They are ordinary boards again, and the start is free for the next two.
        Assert.All(boards, board => Assert.Null(board.Parent));
        // isChild does not tell whether a board has a parent: it is true here although Parent is
        // null again. The list made during the race therefore still holds the boards to check.
        Assert.All(boards, board => Assert.True(board.isChild));
        town.Drag("sunniva").ToAFreeSpot().Drag("linnea").ToAFreeSpot();
        // The same two boards go back, without their riders. A count of 2 shows that the race has
        // given up both places at the gate.
        foreach (var board in boards) town.Drag(board).Onto("starting-gate");
        Assert.Equal(2, town.Find<RaceGame_SSA>("starting-gate").skatesnumber);
    }

    [Fact]
    public void A_racer_who_is_tapped_on_the_way_stays_on_her_board()
    {
        PutRidersOnBoards();
        town.Wait(3.5f);
        var racer = town.Find<IObject>("sunniva");
        // Look counts in drawing units, 100 to one unit of the scene. It runs before the argument
        // of Press is worked out, so ToView already reckons with the moved camera.
        town.Look(100 * racer.Position.X).Hand.Press(town.Scene.Camera.ToView(racer.MainCollider.Bounds.Centre)).Rest(0.3f).Lift();
        Assert.IsType<SkateBoard_SSA>(racer.Parent);
        town.Wait(10).Drag("sunniva").ToAFreeSpot().Expect("sunniva").OnTheFloor();
    }

    [Fact]
    public void Whoever_leaves_in_the_middle_of_a_race_finds_both_at_the_start_and_they_run_again()
    {
        PutRidersOnBoards();
        town.Wait(4).KillAndRestart();
        var game = town.Find<RaceGame_SSA>("starting-gate");
        town.Expect("sunniva").In("starting-gate/board-carrot");
        town.Expect("linnea").In("starting-gate/board-rocket");
        Assert.Equal(2, game.skatesnumber);
        // Nobody touches anything after the restart: two seated riders are enough to start the
        // race again. The count falls from 2 to 0 as the boards leave the gate.
        town.Wait(10).Heard("race-finish", times: 2);
        Assert.Equal(0, game.skatesnumber);
    }

    [Fact]
    public void Later_racers_stop_beside_those_who_still_stand_at_the_finish()
    {
        PutRidersOnBoards();
        town.Wait(10).Drag("sunniva").ToAFreeSpot().Drag("linnea").ToAFreeSpot();
        foreach (var board in town.Node("board-rack").HeldObjects().Take(2)) town.Drag(board).Onto("starting-gate");
        // Index pairs each board with its place in the list, so lane 0 gets sunniva and lane 1
        // gets linnea.
        foreach (var (lane, board) in town.Node("starting-gate").HeldObjects().Index())
            town.Drag(lane == 0 ? "sunniva" : "linnea").Onto(board);
        town.Wait(11);
        var home = town.Scene.Node.All<SkateBoard_SSA>().Where(board => board.Parent == null).ToList();
        Assert.Equal(4, home.Count);
        // Two rounds of two boards make the four at home. Each is compared with the three others;
        // without the check for itself, its own distance of 0 would fail the test.
        Assert.All(home,
            board => Assert.DoesNotContain(home, other => other != board && Vector3.Distance(other.Position, board.Position) < 1));
    }

    [Fact]
    public void The_rack_has_nine_more_boards_for_a_visit()
    {
        int before = town.Scene.Node.All<SkateBoard_SSA>().Count();
        // 14 is only an upper bound that ends the loop; it stops earlier once the rack holds
        // nothing. The total can grow only if new boards come as others are taken.
        for (int take = 0; take < 14; take++)
        {
            if (town.Node("board-rack").HeldObjects() is not [{ } board, ..]) break;
            town.Drag(board).ToAFreeSpot().Wait(0.6f);
        }
        Assert.Equal(before + 9, town.Scene.Node.All<SkateBoard_SSA>().Count());
    }

    [Fact]
    public void A_board_is_glad_while_it_is_held()
    {
        // Over keeps the board in the hand, whereas To and Onto end by letting go, so the held
        // picture can be checked before LetGo.
        var held = town.Drag("board-crocodile").Over(2300, 900);
        Assert.True(town.Node("board-crocodile/held").Visible && !town.Node("board-crocodile/rest").Visible);
        held.LetGo();
        Assert.True(!town.Node("board-crocodile/held").Visible && town.Node("board-crocodile/rest").Visible);
    }

    [Fact]
    public void Whoever_is_let_go_with_the_head_on_a_pale_one_sits_in_the_cable_car()
    {
        town.UseMouse().Drag("aurelio").To(1659, 985).Expect("aurelio").In("cable-car/seat0");
    }

    [Fact]
    public void Who_finds_a_seat_taken_sits_beside_it_and_a_third_stands_before_the_cable_car()
    {
        town.Drag("snowball").Onto("cable-car").Expect("snowball").IsWithinReach();
        // Both aim at seat0. The first gets it and the second is moved on to seat1, which leaves
        // no seat for linnea below.
        town.Drag("aurelio").Onto("cable-car/seat0").Drag("sunniva").Onto("cable-car/seat0").Expect("sunniva").In("cable-car/seat1");
        town.Drag("linnea").Onto("cable-car/seat0").Expect("linnea").OnTheFloor().IsWithinReach();
    }

    [Fact]
    public void The_cable_car_rides_with_two_and_brings_them_back()
    {
        town.Drag("aurelio").Onto("cable-car/seat0").Tap("cable-car").Wait(1);
        var car = town.Find<RopeWay_SSA>("cable-car");
        // With one seat taken a tap leaves the count at 0. With both taken it becomes 1 for the
        // ride, and it is 0 again after a restart in the middle or 20.5 seconds after the next
        // tap.
        Assert.Equal(0, car.tap);
        town.Drag("linnea").Onto("cable-car/seat1").Tap("cable-car").Wait(8);
        Assert.Equal(1, car.tap);
        town.KillAndRestart().Expect("aurelio").In("cable-car/seat0");
        town.Expect("linnea").In("cable-car/seat1");
        Assert.Equal(0, town.Find<RopeWay_SSA>("cable-car").tap);
        town.Tap("cable-car").Wait(20.5f);
        Assert.Equal(0, town.Find<RopeWay_SSA>("cable-car").tap);
    }

    [Fact]
    public void Snow_settles_until_the_scoop_takes_it_up_and_is_shaken_out()
    {
        var snow = town.Find<SnowFall>("street/snow");
        town.Wait(30);
        float deep = snow.alpha;
        Assert.InRange(deep, 0.5f, 1);
        var hand = town.Drag("scoop").HoldOver("street/snow", 4);
        Assert.True(snow.alpha < deep - 0.2f);
        town.Expect("scoop").Shows("piece0");
        hand.LetGo();
        town.WaitUntil(() => town.Expect("scoop").Hides("piece0"));
        // Read anew, because the scoop has changed the snow since the first reading. The 0.03
        // below leaves room for a little change around the restart.
        deep = snow.alpha;
        Assert.Equal(deep, town.Restart().Find<SnowFall>("street/snow").alpha, 0.03f);
    }

    [Fact]
    public void What_comes_out_from_under_melted_snow_answers_a_finger_and_what_stood_behind_that_is_picked_up()
    {
        var camera = town.Drag("marmot-camera").To(2560, 1080).Find<IObject>("marmot-camera");
        // Kept from before the melting, so all three presses aim at the old patch: the first melts
        // it, the second taps what was under it, and the third, just below its top edge, reaches
        // the camera behind.
        var snow = town.Find<IObject>("drift-mouse/patch").MainCollider.Bounds;
        Finger Press(float y) => town.Hand.Press(town.Scene.Camera.ToView(new(snow.Centre.X, y)));

        Press(snow.Centre.Y).Lift().Wait(1).Heard("snow-melts").Heard("tap", times: 0);
        Press(snow.Centre.Y).Lift().Heard("tap");
        Press(snow.Top - 0.1f);
        Assert.True(camera.IsSelected);
    }

    [Fact]
    public void The_sledge_follows_its_handle_with_everybody_on_it()
    {
        town.Drag("aurelio").Onto("sledge/seat0");
        float before = town.Node("sledge").Position.X;
        var hand = town.Drag("sledge/handle").Over(2200, 1050);
        town.Wait(3);
        Assert.True(town.Node("sledge").Position.X > before + 3);
        hand.LetGo();
        town.Wait(1).Expect("aurelio").In("sledge/seat0");
        town.Drag("snowball").Onto("sledge").Expect("snowball").IsWithinReach();

        // It is found where it was left, and nobody on it can pull it along.
        float left = town.Node("sledge").Position.X;
        Assert.Equal(left, town.Restart().Node("sledge").Position.X, 0.01f);
        town.Expect("aurelio").In("sledge/seat0");
        town.Drag("sledge/handle").Onto("aurelio/RHand_Script").Wait(3);
        // A wider margin than the 0.01 for the restart: a small shift may happen as the handle is
        // taken, but no ride like the one of more than 3 units above.
        Assert.Equal(left, town.Node("sledge").Position.X, 0.3f);
    }

    [Fact]
    public void Whoever_stands_behind_the_sledge_is_picked_up_where_she_is_seen()
    {
        town.Drag("sledge/handle").Onto("aurelio/RHand_Script").Drag("aurelio").To(2500, 1100).Wait(6);
        var sunniva = town.Find<IObject>("sunniva");
        var chest = sunniva.MainCollider.Bounds.Centre;
        // Makes sure of the situation first: her chest must lie inside a seat's collider, or the
        // press below would prove nothing about who is picked up.
        Assert.Contains(["seat0", "seat1"], seat => town.Find<IOChair>("sledge/" + seat).MainCollider.Contains(chest));
        town.Look(2060).Hand.Press(town.Scene.Camera.ToView(chest));
        Assert.True(sunniva.IsSelected);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_sledge_is_heard_only_while_it_slides(bool toCableCar)
    {
        town.Drag("sledge/handle").Onto("aurelio/RHand_Script").Drag("aurelio").To(130, 1110);
        Assert.Contains("sledge-slides", town.Ear.LoopsOfThings);
        // The second case ends the pulling by seating the puller in the cable car, the first by
        // her standing still. The loop must stop either way.
        if (toCableCar) town.Drag("aurelio").Onto("cable-car/seat0");
        town.WaitUntil(() => Assert.DoesNotContain("sledge-slides", town.Ear.LoopsOfThings));
    }

    /// <summary>
    /// Boards come before riders, because a path such as starting-gate/board-carrot exists only
    /// once that board hangs under the gate. The last drop sets the race off, so callers count
    /// their waits from here.
    /// </summary>
    void PutRidersOnBoards() => town.Drag("board-carrot").Onto("starting-gate").Drag("board-rocket").Onto("starting-gate")
        .Drag("sunniva").Onto("starting-gate/board-carrot").Drag("linnea").Onto("starting-gate/board-rocket");

    [Fact]
    public void The_marmot_whistles_blinks_and_prints_a_photo()
    {
        town.Tap(town.Find<IOCamera>("marmot-camera")).Wait(0.1f).Heard("marmot-click").Expect("marmot-camera").Plays("anim1");
        town.WaitUntil(() => town.Expect("marmot-camera").Plays("anim0"));
        Assert.Equal(1, town.HowMany("photo"));
    }
}
