/*
 * Plays through the fire station's garage: washing the engine, changing its wheel, filling its
 * tank, driving it out through the gate and putting out the practice fires. The gate ties much of
 * it together: it refuses while a wheel is missing or the pipe is away, and otherwise sends the
 * engine off and brings it back as it first was. One town is opened for each test case and
 * disposed after it. Most tests act with the hand and then read the engine, the gate or the tank
 * directly.
 */
using Wuvi.Kit.HidingPlaces;
using Wuvi.Worlds.FireStation.Garage;

namespace Wuvi.Tests.Play.Worlds.FireStation;

public sealed class GarageTests : IDisposable
{
    readonly Playtime town = Town.Open("fire-station/garage").Wait(1);

    /// <summary>
    /// The engine is looked up at each use, so that it is the one of the present visit even after a
    /// restart.
    /// </summary>
    IOFireEngineManager Engine => town.Find<IOFireEngineManager>("fire-engine");

    IOShutterController Gate => town.Find<IOShutterController>("gate");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_brush_turns_dirt_into_foam_and_the_jet_washes_that_away()
    {
        // The patches are named from one and stored from zero: dirt7 in the scene is index 6 here.
        float Dirt(int patch) => Engine.dustSprite[patch].foamAlpha;
        float Foam(int patch) => Engine.foamSprite[patch].foamAlpha;
        Assert.Equal((1, 0), (Dirt(6), Foam(6)));

        var brush = town.Drag("scrub-brush").HoldOver("fire-engine/dirt7", 1.5f);
        // After 1.5 seconds the patch is half done: dirt goes as foam comes. Two more seconds
        // finish it, and then the values must be exactly 0 and 1.
        Assert.InRange(Dirt(6), 0.4f, 0.7f);
        Assert.InRange(Foam(6), 0.3f, 0.6f);
        brush.HoldOver("fire-engine/dirt7", 2).ToAFreeSpot().Expect("scrub-brush").OnTheFloor();
        Assert.Equal((0, 1), (Dirt(6), Foam(6)));

        town.Restart();
        Assert.Equal((0, 1), (Dirt(6), Foam(6)));
        var jet = town.Find<IOBrushFGF>("jet-reel/jet");
        var post = jet.Position;
        // From one end of the engine to the other.
        town.Drag(jet).HoldOver("fire-engine/foam7", 3.5f).HoldOver("fire-engine/dirt8", 3.5f).HoldOver("fire-engine/dirt1", 3.5f).LetGo()
            .Wait(1);
        // The jet takes foam from patch 7 and also bare dirt from patches 8 and 1, which the brush
        // never touched.
        Assert.Equal((0, 0, 0, 0), (Dirt(6), Foam(6), Dirt(7), Dirt(0)));
        Assert.Equal(post, jet.Position);
    }

    [Theory]
    [InlineData("0.5")]
    [InlineData("0,5")]
    public void Half_a_patch_is_half_a_patch_again_in_every_language(string saved)
    {
        // The saved number may have a point or a comma, and both must be read as one half whatever
        // the language of the device.
        Engine.foamSprite[0].FromJSON(new JsonObject { ["A"] = saved });
        Assert.Equal(0.5f, Engine.foamSprite[0].foamAlpha);
    }

    [Fact]
    public void Without_a_wheel_the_engine_stays_until_a_tyre_is_on()
    {
        int tyres = town.HowMany("tyre");
        // 0.6 seconds with the spanner are too short, and the wheel must still be on; the next try
        // holds it for five.
        town.Look(1900).Drag("spanner").HoldOver("fire-engine/hubBack", 0.6f).ToAFreeSpot().Expect("fire-engine").Shows("wheelBack");
        var spanner = town.Drag("spanner").HoldOver("fire-engine/hubBack", 5);
        town.Expect("fire-engine").Hides("wheelBack");
        Assert.Equal(tyres + 1, town.HowMany("tyre"));
        spanner.ToAFreeSpot();

        town.Restart().Wait(1).Expect("fire-engine").Hides("wheelBack");
        town.Tap("gate").Heard("wrong").Expect("gate").IsShut();
        town.Drag("newest tyre").Onto("fire-engine/axleBack").Expect("newest tyre").In("fire-engine/axleBack");
        town.Restart().Wait(1);
        Assert.NotNull(Engine.Wheels[1].CurrentTyre);

        // A second one takes its place, and the engine comes back with the wheel that it first had.
        var first = Engine.Wheels[1].CurrentTyre!;
        // The tyre has to be loose and not the one just mounted, since the test is about one
        // pushing the other off.
        town.Drag(town.Things.First(thing => thing.Name == "tyre" && thing != first && thing.Parent == null)).Onto("fire-engine/axleBack");
        Assert.Null(first.Parent);
        town.Tap("gate").Wait(1).Expect("fire-engine").Shows("wheelBack");
        Assert.False(Gate.isFEngineInside);
        // With 2 tyres at first there were 3 when the wheel came off. The one on the axle goes
        // with the engine, which leaves 2.
        Assert.Equal(tyres, town.HowMany("tyre"));
    }

    [Fact]
    public void A_wheel_near_the_side_of_the_view_does_not_slip_away_from_under_the_spanner()
    {
        var (spanner, hub) = (town.Find<IObject>("spanner"), Engine.WheelRims[1].Position.AsVector2());
        var held = town.Look(1900).Drag(spanner).Over(2100, 1000);
        // Looking 860 to the right of the hub brings it close to the side of the view, where the
        // view could begin to move under the held spanner.
        town.Look(SceneLayout.ToDrawing(hub).X + 860);
        // The drag offset is taken away from the target, so that the spanner and not the finger
        // comes to lie on the hub.
        held.Finger.MoveTo(town.Scene.Camera.ToView(hub - spanner.DragOffset), ticks: 20).Rest(3).Lift()
            .Expect("fire-engine").Hides("wheelBack");
    }

    [Fact]
    public void The_pipe_fills_the_tank_once_and_hangs_itself_up()
    {
        var pipe = town.Find<IOWaterPipeFGF>("pipe-reel/pipe");
        var post = pipe.Position;
        town.Drag(pipe).To(1700, 1000).Wait(1);
        Assert.Equal(post, pipe.Position);

        // While the pipe hangs on the tank the gate must refuse, or the engine would drive off
        // with it.
        town.Drag(pipe).Onto("fire-engine/tank").Tap("gate").Heard("wrong").Expect("gate").IsShut();
        Assert.True(Engine.waterTank.IsPipeAway);
        // Both are compared at once: the wait ends only when the tank is full and the pipe is back
        // at its post.
        town.WaitUntil(() => Assert.Equal((true, post), (Engine.waterTank.isFilled, pipe.Position)));
        town.Restart().Wait(1);
        Assert.True(Engine.waterTank.isFilled);
        pipe = town.Find<IOWaterPipeFGF>("pipe-reel/pipe");
        // The tank is already full after the restart, so the pipe is refused and goes home.
        town.Drag(pipe).Onto("fire-engine/tank").Heard("wrong").Wait(1);
        Assert.Equal(post, pipe.Position);
    }

    /// <summary>Whoever rides along comes back too; what was fetched from the room is there again at once.</summary>
    [Fact]
    public void The_engine_comes_back_from_a_fire_as_it_first_came()
    {
        town.Drag("toy-boot").Onto("fire-engine/place2").Drag("cone").Onto("fire-engine/tray").Expect("cone").In("fire-engine/tray");
        // The bucket is put where the boot already sits, and the boot must keep the place.
        town.Drag("toy-bucket").Onto("fire-engine/place2").Expect("toy-boot").In("fire-engine/place2");
        town.Expect("fire-engine").Hides("outline2");
        town.Tap("fire-engine/beacon").Tap("fire-engine/door1").Tap("gate").Wait(1);
        // One second after the tap the engine must already be outside, and what was changed on it
        // has been put back.
        Assert.True(Engine.Node.Position.X < -4);
        town.Expect("fire-engine/beacon").InState(0).IsShut();
        town.Expect("fire-engine/door1").IsShut();
        town.Expect("fire-engine").Shows("outline2");
        town.Expect("toy-boot").IsWithinReach();
        town.Expect("cone").OnTheFloor().IsWithinReach();
        town.Expect("marta").In("fire-engine/seatFront");

        // It is at home by the next visit.
        var things = town.Things.Select(thing => thing.Name).Order().ToList();
        town.Restart().Wait(1);
        // The names are sorted and compared with repeats, so a thing that is lost or doubled by
        // the drive is noticed.
        Assert.Equal(things, town.Things.Select(thing => thing.Name).Order());
        town.Expect("marta").In("fire-engine/seatFront").IsWithinReach();
        town.Expect("hose-coil").In("fire-engine/shelf1");
        Assert.Equal(15.25f, Engine.Node.Position.X, 0.01f);
    }

    [Fact]
    public void A_toy_that_was_left_on_the_engine_goes_back_to_its_shelf_when_that_drives()
    {
        town.Drag("toy-boot").Onto("fire-engine/place2").Restart().Wait(1).Expect("toy-boot").In("fire-engine/place2");
        // The boot was loaded from the saved visit, so its way back to the shelf must still be
        // known after a restart.
        town.Tap("gate").Wait(1).Expect("toy-boot").On("tool-shelf/top");
    }

    [Fact]
    public void The_alarm_startles_everybody_and_turns_the_engines_light()
    {
        town.Look(3200).Tap("alarm-bell").Wait(0.3f).Expect("fire-engine/beacon").InState(1);
        town.Expect("bent").Plays("shock_pose");
        town.Expect("kaya").Plays("Sitting_Lady_shock");
        town.WaitUntil(() => town.Expect("fire-engine/beacon").InState(0));
        town.Expect("kaya").Plays("sit").In("hose-bench/seat4");
    }

    [Fact]
    public void What_happens_while_the_gate_opens_can_still_stop_the_engine()
    {
        var spanner = town.Look(1900).Drag("spanner").HoldOver("fire-engine/hubBack", 0.5f);
        // The spanner was not let go, so it goes on working at the hub while the gate opens. The
        // wheel comes off after the tap, and the engine must still be stopped.
        Gate.OnTap(default, Pointer.Mouse);
        town.Wait(3.5f).Heard("wrong").Heard("engine-out", times: 0).Expect("gate").IsShut();
        spanner.ToAFreeSpot().Drag("newest tyre").Onto("fire-engine/axleBack");

        Gate.OnTap(default, Pointer.Mouse);
        town.Drag(town.Find<IOWaterPipeFGF>("pipe-reel/pipe")).Onto("fire-engine/tank").Wait(3).Expect("gate").IsShut();
        // The tank got its water and the pipe is home again, but the engine that was about to
        // leave has stayed.
        Assert.Equal((true, true, false), (Engine.waterTank.isFilled, Gate.isFEngineInside, Engine.waterTank.IsPipeAway));
    }

    [Fact]
    public void When_the_last_fire_is_out_the_hidden_doors_open()
    {
        // The practice house stands here three times because it has to be hit three times, which
        // makes six shots in all.
        string[] fires = ["burning-cake", "fire-basket", "practice-house", "practice-house", "practice-house", "burning-barrel"];
        town.Tap("kennel/door").Expect("kennel/door").IsShut();
        foreach (string fire in fires)
        {
            Assert.Equal(0, town.Find<IOSewerDoor>("kennel/door").CurrentState);
            // The cannon is tapped twice but may shoot only once, so the second tap must not start
            // another shot while one is under way.
            town.Tap(fire).Tap("water-cannon").Tap("water-cannon").Wait(2).Heard("water-shot", times: 1);
        }
        town.Expect("practice-house/door").IsOpen();
        town.Expect("spotty").IsWithinReach();
        // With nothing left to put out, the cannon no longer shoots.
        town.Tap("water-cannon").Heard("water-shot", times: 0);
    }

    [Fact]
    public void The_water_flies_up_as_the_barrel_points_and_comes_down_on_the_fire()
    {
        town.Look(4600).Tap("practice-house").Wait(0.2f);
        var way = town.Find<IOWaterPipe>("water-cannon").Node.Children.Where(node => node.Name.StartsWith("aim-dot"))
            .Select(dot => dot.Position.Y).ToList();
        Assert.Equal(6, way.Count);
        // The highest dot must be at least 0.5 above both the first and the last, which a straight
        // line could not give.
        Assert.True(way.Max() > Math.Max(way[0], way[^1]) + 0.5f);
    }

    [Fact]
    public void Whoever_only_taps_the_cannon_puts_out_every_fire()
    {
        town.Look(4600);
        // No fire is chosen here, so the cannon has to find one itself for each of the six shots.
        // The door must be shut before every one of them.
        for (int shot = 0; shot < 6; shot++)
        {
            town.Expect("practice-house/door").IsShut();
            town.Tap("water-cannon").Wait(2);
        }
        town.Expect("practice-house/door").IsOpen();
    }
}
