/*
 * Plays through the planet room: the telescope, the planet board, the robot machine, the gem board
 * and the stack of worlds. Each test opens its own town and disposes of it at the end. The planet
 * board and the robot machine both use a Planet_Placement panel, so Solve can open and fill either
 * one, and SlotOf tells it where a planet belongs. Most tests restart or leave the room at an
 * awkward moment and then check that a reward or a begun puzzle is found again and that the view
 * is back to normal.
 */
using Wuvi.Kit.Puzzles;
using Wuvi.Kit.Puzzles.Planets;
using Wuvi.Worlds.Museum;

namespace Wuvi.Tests.Play.Worlds.Museum;

public sealed class PlanetsTests
{
    [Fact]
    public void Whoever_sits_down_at_the_telescope_roams_the_sky()
    {
        using var town = Town.Open("museum/planets").Wait(2.5f);
        // Both can be kept for the whole test because it neither restarts nor leaves the room.
        var (camera, sky) = (town.Scene.Camera, town.Find<IEntity>("sky/night").Get<TelescopeLens>()!);
        float size = camera.orthographicSize;
        // An empty telescope refuses the tap; somebody sitting down starts it without one.
        town.Tap("telescope").Heard("wrong").Drag("stellan").Onto("telescope/seat").Wait(3).Heard("telescope-in");
        Assert.True(sky.Node.ActiveInTree);
        Assert.Equal(size, camera.orthographicSize);
        var before = sky.lens.LocalPosition;
        var finger = town.Hand.Press(1400, 600).Slide(-600, 0, 20);
        finger.Lift().Wait(1.5f);
        Assert.True(sky.lens.LocalPosition.X < before.X - 8, $"{sky.lens.LocalPosition}");
        // Eight long strokes to the upper left push the lens as far as it goes. Rounding lets it
        // stop a little short of the corner at -30 and 20.
        for (int i = 0; i < 8; i++) town.Hand.Press(1800, 900).Slide(-1600, -700, 10).Lift().Wait(0.2f);
        town.Wait(2);
        Assert.Equal(new Vector2(-30, 20), new Vector2(MathF.Round(sky.lens.LocalPosition.X), MathF.Round(sky.lens.LocalPosition.Y)));

        town.Tap("sky/close").Wait(2).Heard("telescope-out");
        Assert.False(sky.Node.ActiveInTree);
        Assert.Equal(size, camera.orthographicSize);
        // Stellan still has the seat, so this time a tap is enough.
        town.Tap("telescope").Wait(2);
        Assert.True(sky.Node.ActiveInTree);
    }

    [Fact]
    public void Leaving_in_the_middle_of_the_zoom_leaves_no_trace()
    {
        using var town = Town.Open("museum/planets").Wait(2.5f);
        town.Drag("stellan").Over(town.Find<IEntity>("telescope/seat")).Finger.Lift();
        // The missing input system shows that the dive has begun. Twelve ticks later the view is
        // still on its way, and just then the room is left.
        town.WaitUntil(() => town.Scene.iInputSystem == null, "the view dives in").Tick(12).LeaveAndReturn().Wait(1);
        Assert.Equal(Camera.NormalSize, town.Scene.Camera.orthographicSize);
        town.Tap("telescope").Wait(2);
        Assert.True(town.Find<IEntity>("sky/night").Node.ActiveInTree);
        // The comet's answer shows that the room takes touches again after the broken-off zoom.
        town.Restart().Tap("comet").Heard("whoosh");
    }

    [Fact]
    public void Three_planets_are_missing_and_the_moon_opens_when_they_are_back()
    {
        using var town = Town.Open("museum/planets").Wait(2.5f);
        var board = town.Find<Planet_Placement>("planet-panel");
        town.Tap("planet-desk/door").Expect("little-alien").IsShutAway();
        town.Tap("planet-board").Wait(2);
        var missing = board.planets.FindAll(planet => !planet.IsStatic);
        Assert.Equal(3, missing.Count);
        // Planets and silvets are matched by index: if planets 2, 5 and 7 were missing, exactly
        // silvets 2, 5 and 7 would have to be active.
        Assert.Equal(missing.Select(planet => board.planets.IndexOf(planet)),
            board.silvets.Index().Where(shape => shape.Item.Node.ActiveSelf).Select(shape => shape.Index));

        // The starting place is noted before the drag, as the wrong slot must send the planet back
        // to it.
        var (first, home) = (missing[0], missing[0].Position);
        town.Drag(first).Onto(SlotOf(board, missing[1])).Wait(1);
        Assert.True(Vector3.Distance(home, first.Position) < 0.05f && !first.IsStatic, "a wrong place sends it back");
        town.Drag(first).Onto(SlotOf(board, first)).Wait(1).Heard("planet-in");
        Assert.True(first.IsStatic);
        // The panel may be closed while two planets are still missing.
        town.Tap("planet-panel/close").Wait(1.5f);
        Assert.False(board.Node.ActiveInTree);
    }

    [Fact]
    public void Solved_boards_pay()
    {
        using var town = Town.Open("museum/planets").Wait(2.5f);
        Solve(town, "planet-board", "planet-panel");
        town.Heard("win").Expect("little-alien").IsWithinReach();
        Solve(town, "robot-machine", "robot-panel-star");
        town.Expect("newest robot-star").IsWithinReach();
        var robot = town.Newest("robot-star");
        // The finished robot has half its size while it waits at the machine, also after a
        // restart, and grows to full size once it is carried away. Until then the machine refuses
        // to make another.
        Assert.Equal(0.5f, robot.LocalScale.X);
        town.Tap("robot-machine").Wait(1).Heard("wrong");
        town.Restart().Expect("robot-star").IsWithinReach();
        Assert.Equal(0.5f, town.Newest("robot-star").LocalScale.X);
        town.Drag("robot-star").To(3300, 1100).Wait(1);
        Assert.Equal(1, town.Newest("robot-star").LocalScale.X);

        // The room is scrolled to the door first, because its bounds are turned into a point on
        // the view. Pressing that point, and not the door by name, hits whatever lies there.
        var door = town.Look(2970).Find<IEntity>("robot-machine/door").MainCollider.Bounds;
        town.Hand.Press(town.Scene.Camera.ToView(door.Centre)).Lift().Wait(2);
        Assert.True(town.Find<Planet_Placement>("robot-panel-star").Node.ActiveInTree, "the door, too, sets the machine off");
    }

    /// <summary>
    /// A larger Z lies farther from the viewer, so the robot at the exit is covered by the door.
    /// </summary>
    [Theory]
    [InlineData("museum/planets"), InlineData("space/robot-shop")]
    public void The_next_robot_waits_behind_the_machines_door(string room)
    {
        using var town = Town.Open(room);
        Assert.True(town.Node("robot-machine/exit").Position.Z > town.Node("robot-machine/door").Position.Z);
    }

    [Fact]
    public void The_robot_machine_shows_whose_turn_it_is()
    {
        using var town = Town.Open("museum/planets").Wait(2.5f);
        Assert.Equal(["nextStar"], Shown());
        Solve(town, "robot-machine", "robot-panel-star");
        town.Drag(town.Newest("robot-star")).To(3300, 1100).Wait(1);
        Assert.Equal(["nextHeart"], Shown());

        // The query runs anew at each call, so it shows the pictures as they are at that moment.
        IEnumerable<string> Shown() =>
            town.Find<RobotMinigame>("robot-machine").pictures.Where(picture => picture.Visible).Select(picture => picture.Name);
    }

    /// <summary>
    /// Slot and planet are matched by their numbers, not by their order in the two lists.
    /// </summary>
    static IOPlanet_position SlotOf(Planet_Placement board, IOPlanet planet) =>
        board.planet_position.Find(slot => slot.position_number == planet.planet_number)!;

    /// <summary>
    /// Opens a machine, fills its board and waits for the reward. FindAll copies the missing
    /// planets before the first is placed, so the list does not change while they become static one
    /// by one. Planets already in place are left alone.
    /// </summary>
    static void Solve(Playtime town, string machine, string panel)
    {
        town.Tap(machine).Wait(2);
        var board = town.Find<Planet_Placement>(panel);
        foreach (var planet in board.planets.FindAll(planet => !planet.IsStatic)) town.Drag(planet).Onto(SlotOf(board, planet));
        town.Wait(3);
    }

    [Fact]
    public void Nine_gems_light_the_board()
    {
        using var town = Town.Open("museum/planets").Wait(2.5f);
        var board = town.Find<AlienSpawner>("gem-board");
        var slots = board.Node.GetAllBelow<GemSlot>();
        for (int found = 0; found < 9; found++)
        {
            town.Tap("meteor/rock").Wait(0.5f);
            // State 0 marks a gem that is in no slot yet, and a placed one has 1, so this finds
            // the gem that the meteor has just given.
            var gem = town.Scene.Node.GetAllBelow<IOGems>().Find(gem => gem.State == 0)!;
            // The wrong slot is tried once, with the first gem, which must stay unplaced.
            if (found == 0)
            {
                town.Drag(gem).Onto(slots.Find(slot => slot.slotId != gem.gem_Number)!).Wait(1);
                Assert.Equal(0, gem.State);
            }
            town.Drag(gem).Onto(slots.Find(slot => slot.slotId == gem.gem_Number)!).Wait(0.3f);
            // The ninth gem is left out because the full board starts the feast and takes the gems
            // away.
            if (found < 8) Assert.Equal(1, gem.State);
        }
        town.Wait(1).Heard("gem-feast").Expect("gem-board").Plays("anim1");
        Assert.Empty(town.Scene.Node.GetAllBelow<IOGems>());
        Assert.Equal(8, board.lights.Count(lamp => lamp.ActiveSelf));
        town.WaitUntil(() => Assert.DoesNotContain(board.lights, lamp => lamp.ActiveSelf));
        // The meteor gives nothing right after the feast; after a restart it yields one gem again.
        town.Tap("meteor/rock").Heard("wrong").Restart().Tap("meteor/rock").Wait(1);
        Assert.Single(town.Scene.Node.GetAllBelow<IOGems>());
    }

    [Fact]
    public void The_worlds_are_stacked_in_their_order_and_a_begun_stack_is_found_again()
    {
        using var town = Town.Open("museum/planets").Wait(2.5f);
        // Looked up by number at each call, so it also finds the worlds after a restart.
        DinoPuzzlePiece Globe(int place) => town.Find<IOStackObjectManager>("star-stack").pieces.Find(piece => piece.MatchId == place)!;
        // World 1 is refused as long as world 0 is not there.
        town.Drag(Globe(1)).Onto("star-stack").Wait(1);
        Assert.Null(Globe(1).Parent);
        town.Drag(Globe(0)).Onto("star-stack").Drag(Globe(1)).Onto("star-stack").Wait(1).Heard("correct");
        town.Restart().Wait(1);
        Assert.True(Globe(1).Bottom > Globe(0).Position.Y, "the second world is on the first again");
        Assert.Equal([true, true, false, false, false], Enumerable.Range(0, 5).Select(place => Globe(place).Parent != null));
        foreach (int place in (int[])[2, 3]) town.Drag(Globe(place)).Onto("star-stack");
        // The room is left five ticks after the last world is let go, before it can count. The
        // other four must still be stacked and this one loose.
        town.Drag(Globe(4)).Over(town.Find<IEntity>("star-stack")).Finger.Lift().Tick(5).LeaveAndReturn().Wait(1);
        Assert.Equal([true, true, true, true, false], Enumerable.Range(0, 5).Select(place => Globe(place).Parent != null));
        town.Drag(Globe(4)).Onto("star-stack").WaitUntil(() => town.Heard("win"));
        town.Restart().Wait(1);
        // A finished stack starts over at the next visit, with all five worlds loose.
        Assert.All(Enumerable.Range(0, 5), place => Assert.True(Globe(place).Node.ActiveInTree && Globe(place).Parent == null));
    }
}
