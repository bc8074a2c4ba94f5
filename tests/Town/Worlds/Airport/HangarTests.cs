/*
 * Plays the hangar, where a plane is washed, pumped up, fuelled, mended, painted and sent away.
 * Every test gets its own town, opened by the field and closed by Dispose. Most hold a tool over a
 * part of the plane for some seconds, check a range in the middle and an exact value at the end,
 * and restart in between to see that half-done work is kept. The middle values are ranges because
 * they depend on how much time the tool had. Objects are looked up again after a Restart, since
 * those found before belong to the room that was closed.
 */
using Wuvi.Characters.Parts;
using Wuvi.Kit.Toys;
using Wuvi.Worlds.Airport.Hangar;

namespace Wuvi.Tests.Play.Worlds.Airport;

public sealed class HangarTests : IDisposable
{
    readonly Playtime town = Town.Open("airport/hangar").Wait(1);

    /// <summary>
    /// Looked up at each use and never stored, so that it gives the plane of the current room after
    /// a Restart too.
    /// </summary>
    IOAirplane Plane => town.Find<IOAirplane>("plane");

    IoShutter Shutter => town.Find<IoShutter>("shutter");

    public void Dispose() => town.Dispose();

    [Fact]
    public void Water_takes_the_dust_off_by_degrees_and_foam_comes_and_goes()
    {
        town.Look(2300).Drag("water-spray/spray").HoldOver("plane/hull", 2).LetGo().Wait(1);
        float dust = Plane.dirtAlpha;
        // Two seconds of water take off only part of the dust, which starts at 1.
        Assert.InRange(dust, 0.4f, 0.8f);
        town.Restart().Wait(1);
        Assert.Equal(dust, Plane.dirtAlpha, 0.01f);

        town.Drag("foam-spray/spray").HoldOver("plane/hull", 6).LetGo().Wait(1);
        // Foam covers the plane fully but leaves the dust below it exactly as it was.
        Assert.Equal((1, dust), (Plane.foamAlpha, Plane.dirtAlpha));
        town.Restart().Wait(1);
        Assert.Equal(1, Plane.foamAlpha);
        town.Drag("water-spray/spray").HoldOver("plane/hull", 5).LetGo();
        // Five seconds are more than enough for both, so this also checks that the values stop at
        // 0 and do not go below.
        Assert.Equal((0, 0), (Plane.foamAlpha, Plane.dirtAlpha));

        // And a second time.
        town.Drag("foam-spray/spray").HoldOver("plane/hull", 2).LetGo();
        Assert.InRange(Plane.foamAlpha, 0.3f, 0.6f);
    }

    [Fact]
    public void Water_goes_on_with_the_foam_that_another_finger_adds()
    {
        var water = town.Look(2300).Drag("water-spray/spray", 1).HoldOver("plane/seatMiddle", 6);
        // The water finger stays down during these three seconds and has to wash off the new foam
        // as it comes. That is why no foam is left when the second finger lifts.
        town.Drag("foam-spray/spray", 2).HoldOver("plane/seatBack", 3).LetGo();
        Assert.False(Plane.isFoamOn);
        water.LetGo();
    }

    [Fact]
    public void An_empty_spray_stays_empty_until_its_tank_has_filled_it()
    {
        var spray = town.Find<IOWaterSpray>("water-spray/spray");
        town.Drag(spray).HoldOver("plane/hull", 19).LetGo().Wait(1);
        Assert.True(spray.IsDry);
        town.Drag("foam-spray/spray").HoldOver("plane/hull", 6).LetGo();
        // The dry spray can still be held over the plane, but it gives the refusing sound and must
        // leave the foam at 1.
        town.Drag(spray).HoldOver("plane/hull", 2).LetGo().Heard("wrong").Wait(1);
        Assert.Equal(1, Plane.foamAlpha);

        town.Restart().Wait(1);
        spray = town.Find<IOWaterSpray>("water-spray/spray");
        Assert.True(spray.IsDry);
        town.Tap("water-tank/tap").Wait(3).Tap("water-tank/tap").Wait(3);
        // The tap was open for three seconds only, so the spray is neither dry nor full.
        Assert.False(spray.IsDry || spray.IsFull);
        town.Drag(spray).Over(3200, 800).LetGo().Wait(5);
        Assert.True(spray.IsFull);
        town.Drag(spray).HoldOver("plane/hull", 0.8f).LetGo();
        // The refilled spray washes again: 0.8 seconds take off much of the foam, but not all.
        Assert.InRange(Plane.foamAlpha, 0.1f, 0.6f);
    }

    [Fact]
    public void A_tyre_fills_and_bursts_and_the_pump_shows_how_full_it_is()
    {
        var tyre = town.Find<IOTire>("plane/wheelMain");
        var pump = town.Look(1700).Drag("air-post/pump").HoldOver("plane/wheelMain", 4);
        // The range also prepares the next check: from 14 to 19 the tens digit is 1, and only the
        // last digit has to be worked out.
        Assert.InRange(tyre.airPressure, 14, 19);
        // The display has four places, so a pressure of 16.3 is rounded to 16 and reads "0 0 1 6".
        town.Expect("air-post/display").Reads($"0 0 1 {MathF.Round(tyre.airPressure) - 10}");
        pump.LetGo().Wait(1);
        var (pressure, state) = (tyre.airPressure, tyre.states);

        town.Restart().Wait(1);
        tyre = town.Find<IOTire>("plane/wheelMain");
        Assert.Equal((pressure, state), (tyre.airPressure, tyre.states));
        // The pressure was saved, so these 4.2 seconds come on top of the first four and the tyre
        // bursts. It must still be burst after the next restart.
        town.Drag("air-post/pump").HoldOver("plane/wheelMain", 4.2f).LetGo().Heard("tyre-burst").Expect("plane/wheelMain").Plays("anim6");
        town.Restart().Wait(1).Expect("plane/wheelMain").Plays("anim6");
    }

    /// <summary>
    /// The pressure is saved as text, and its decimal mark may be a point or a comma. Both must
    /// give 10.7 and state 2, not 107.
    /// </summary>
    [Theory]
    [InlineData("10.7")]
    [InlineData("10,7")]
    public void A_tyre_is_as_full_as_it_was_in_every_language(string saved)
    {
        var tyre = town.Find<IOTire>("plane/wheelMain");
        tyre.FromJSON(new JsonObject { ["state"] = saved });
        Assert.Equal((10.7f, 2), (tyre.airPressure, tyre.states));
    }

    [Fact]
    public void The_nozzle_and_the_can_fill_the_same_tank()
    {
        var box = town.Find<IOFuelBox>("plane/fuelBox");
        town.Look(1700).Drag("fuel-post/nozzle").HoldOver("plane/fuelBox", 2).To(1200, 1000).Wait(1).Expect("plane/fuelBox").Plays("anim0");
        float level = box.Level;
        Assert.InRange(level, 0.3f, 0.7f);
        town.Restart().Wait(1);
        box = town.Find<IOFuelBox>("plane/fuelBox");
        Assert.Equal(level, box.Level, 0.01f);
        // The can goes on from the level that the nozzle left, and five seconds are more than the
        // rest needs. The level must stop at exactly 1.
        town.Drag("oil-can").HoldOver("plane/fuelBox", 5).ToAFreeSpot().Expect("oil-can").OnTheFloor();
        Assert.Equal(1, box.Level);
    }

    [Fact]
    public void Let_go_at_the_fuel_box_the_nozzle_stays_there_until_the_tank_is_full()
    {
        var (box, nozzle) = (town.Find<IOFuelBox>("plane/fuelBox"), town.Find<IOGasHandle>("fuel-post/nozzle"));
        var home = nozzle.Position;
        // The nozzle is held for 0.3 seconds only. The level reached two seconds later shows that
        // it goes on filling without a hand.
        town.Look(1700).Drag(nozzle).HoldOver("plane/fuelBox", 0.3f).LetGo().Wait(2);
        Assert.InRange(box.Level, 0.3f, 0.7f);
        // Both values are compared as one pair, so the nozzle must be back in its old place at a
        // time when the tank is full.
        town.WaitUntil(() => Assert.Equal((1, home), (box.Level, nozzle.Position)));
        town.Expect("plane/fuelBox").Plays("anim0");
    }

    /// <summary>
    /// Runa is seated first, because only then is there a hand behind the hull that could catch a
    /// tool dropped there. The x values are places before the plane where this could happen.
    /// </summary>
    [Theory]
    [InlineData("wash-sponge", 2390)]
    [InlineData("wash-sponge", 2620)]
    [InlineData("dust-cloth", 2560)]
    public void A_tool_that_is_let_go_before_the_plane_lies_on_the_floor_and_not_in_the_hidden_hand_of_the_pilot(string tool, float x) =>
        town.Look(2300).Drag("runa").Onto("plane/seatPilot").Drag(tool).To(x, 800).Expect(tool).OnTheFloor().IsWithinReach();

    [Theory]
    [InlineData("wash-sponge")]
    [InlineData("dust-cloth")]
    [InlineData("wiper")]
    public void A_stain_is_rubbed_away_bit_by_bit(string tool)
    {
        var stain = town.Find<DirtySpot>("plane/stain2");
        town.Look(2700).Drag(tool).HoldOver("plane/stain2", 0.1f).ToAFreeSpot();
        float left = stain.dirtAlpha;
        // A touch of 0.1 seconds must neither be without effect nor remove the stain at once.
        Assert.InRange(left, 0.15f, 0.9f);
        town.Restart().Wait(1);
        stain = town.Find<DirtySpot>("plane/stain2");
        Assert.Equal(left, stain.dirtAlpha, 0.001f);
        town.Drag(tool).HoldOver("plane/stain2", 2).ToAFreeSpot();
        Assert.Equal(0, stain.dirtAlpha);
    }

    [Fact]
    public void A_crack_gets_plasters_and_then_a_patch()
    {
        var crack = town.Find<IOCrack>("plane/crack1");
        town.Look(2700).Drag("mender").HoldOver("plane/crack1", 1).ToAFreeSpot();
        // One second brings the crack to state 1, which is not yet repaired. The four seconds
        // after the restart go on from there.
        Assert.Equal((1, false), (crack.states, crack.isRepaired));
        town.Restart().Wait(1);
        crack = town.Find<IOCrack>("plane/crack1");
        Assert.Equal(1, crack.states);
        town.Drag("mender").HoldOver("plane/crack1", 4).ToAFreeSpot();
        Assert.True(crack.isRepaired);
    }

    [Fact]
    public void The_can_paints_with_the_pot_that_was_tapped_last()
    {
        var tail = town.Find<IOColourChange>("plane/tail");
        var first = tail.Colour;
        town.Look(1900).Tap("paint-rack/red").Tap("paint-rack/blue").Wait(1);
        // Only one pot is on at a time: tapping blue has put red back to 0.
        Assert.Equal((0, 1), (town.Find<IOColor>("paint-rack/red").states, town.Find<IOColor>("paint-rack/blue").states));
        town.Drag("paint-rack/can").HoldOver("plane/tail", 1.2f).LetGo().Wait(1);
        var half = tail.Colour;
        // Red falls on the way from the old colour to the blue of the pot. The margin of 0.05 at
        // both ends keeps out a tail that is untouched and one that is already finished.
        Assert.InRange(half.R, Tint.Parse("#7CC4E8")!.Value.R + 0.05f, first.R - 0.05f);

        // The room remembers the paint in the can, the pot and the half-painted tail.
        town.Restart().Wait(1);
        tail = town.Find<IOColourChange>("plane/tail");
        Assert.Equal(half, tail.Colour);
        town.Drag("paint-rack/can").HoldOver("plane/tail", 3).LetGo().Wait(1).Expect("plane/tail").HasColour("#7CC4E8");

        // The same pot empties it, and fills it again.
        town.Tap("paint-rack/blue");
        Assert.Equal((0, Tint.White), (town.Find<IOColor>("paint-rack/blue").states, town.Find<IOColorSpray>("paint-rack/can").colour));
        town.Tap("paint-rack/blue");
        Assert.Equal(1, town.Find<IOColor>("paint-rack/blue").states);
    }

    [Fact]
    public void Who_pulls_at_a_pot_has_the_can_with_its_colour_in_the_hand()
    {
        var (can, pot) = (town.Find<IOColorSpray>("paint-rack/can"), town.Look(1900).Find<IOColor>("paint-rack/yellow"));
        float view = town.Scene.CameraPosition.X;
        // The hand works directly here, as the pull starts on the pot and not on the can. The
        // centre of the pot is turned into view coordinates, and the slide goes 200 straight down.
        town.Hand.Press(town.Scene.Camera.ToView(pot.MainCollider.Bounds.Centre)).Slide(0, 200, 20).Rest(0.2f);
        // One pull does it all: the can is in the hand, the pot is on, both have the same colour
        // and the camera has not moved.
        Assert.Equal((true, 1, pot.colour, view), (can.IsSelected, pot.states, can.colour, town.Scene.CameraPosition.X));
        town.Hand.Lift();
        // The expected value is worked out first, and Settle is part of it. So the can has come to
        // rest at home before its own position is read.
        Assert.Equal(town.Settle().Find<IOColorSpray>("paint-rack/can").Get<Wuvi.Kit.Panels.LoosePart>()!.Home, can.Node.LocalPosition);
    }

    [Fact]
    public void A_sponge_says_no_to_dust()
    {
        var sponge = town.Look(1900).Drag("wash-sponge").Over(1910, 740);
        town.Hand.Rest(1.5f);
        sponge.To(1300, 1100).Heard("wrong");
        // Rubbing for 1.5 seconds with the wrong tool must not take off the least bit of dust.
        Assert.Equal(1, Plane.dirtAlpha);
    }

    [Fact]
    public void From_the_hull_the_can_goes_straight_on_to_the_wing_that_lies_on_it()
    {
        var can = town.Look(2100).Tap("paint-rack/blue").Drag("paint-rack/can").HoldOver("plane/crack1", 1);
        var hull = town.Find<IOColourChange>("plane/hull").Colour;
        // The can is never let go between the two places, so the change from hull to wing has to
        // happen while it is held.
        can.HoldOver("plane/wing", 4).LetGo().Expect("plane/wing").HasColour("#7CC4E8");
        Assert.NotEqual(Tint.White, hull);
        // The hull got one second of paint and must not have reached the colour of the pot. The
        // four seconds over the wing went to the wing alone.
        Assert.NotEqual(Tint.Parse("#7CC4E8"), town.Find<IOColourChange>("plane/hull").Colour);
    }

    /// <summary>
    /// No pot is tapped here, so the colour can only come from the tool itself.
    /// </summary>
    [Theory]
    [InlineData("paint-bottle-gold", "#FFC94D")]
    [InlineData("paint-roller", "#F7A1B5")]
    public void Bottle_and_roller_have_their_own_colours(string tool, string colour) =>
        town.Look(2900).Drag(tool).HoldOver("plane/nose", 4).ToAFreeSpot().Expect("plane/nose").HasColour(colour);

    /// <summary>Whoever sits in it comes back with the next one.</summary>
    [Fact]
    public void The_shutter_sends_the_plane_off_and_brings_the_next()
    {
        town.Look(2300).Drag("runa").Onto("plane/seatPilot").Expect("runa").In("plane/seatPilot");
        // Washed clean on purpose: only then does the dust of 1 further down show that another
        // plane has come.
        town.Drag("water-spray/spray").HoldOver("plane/hull", 6).LetGo().Wait(1);
        Assert.Equal(0, Plane.dirtAlpha);
        var colour = town.Find<IOColourChange>("plane/hull").Colour;
        float home = Plane.Node.Position.X;
        town.Tap(town.Find<IObject>("plane/propeller"));
        town.WaitUntil(() => Plane.Node.Position.X > home + 5, "the plane has left");

        // A tap meanwhile changes nothing.
        Shutter.OnTap(default, Pointer.Mouse);
        Assert.Equal(1, Shutter.state);
        town.WaitUntil(() => !Shutter.IsBusy, "the next plane has parked");
        // The shutter is back at 0, the plane is dusty, and there is exactly one, so the old plane
        // is not left beside the next.
        Assert.Equal((0, 1, 1), (Shutter.state, Plane.dirtAlpha, town.Scene.Node.All<IOAirplane>().Length));
        Assert.NotEqual(colour, town.Find<IOColourChange>("plane/hull").Colour);
        Assert.Equal(home, Plane.Node.Position.X, 0.02f);
        town.Expect("runa").In("plane/seatPilot").IsWithinReach();
    }

    /// <summary>
    /// The seconds count from the tap on the shutter and stop the journey at three different
    /// moments.
    /// </summary>
    [Theory]
    [InlineData(4)]
    [InlineData(9)]
    [InlineData(13)]
    public void Left_while_a_plane_is_on_its_way_it_is_there_once_with_its_pilot(float seconds)
    {
        town.Look(2300).Drag("runa").Onto("plane/seatPilot");
        float home = Plane.Node.Position.X;
        Shutter.OnTap(default, Pointer.Mouse);
        town.Wait(seconds).Restart().Wait(1);
        Assert.Equal(home, Plane.Node.Position.X, 0.02f);
        Assert.Single(town.Scene.Node.All<IOAirplane>());
        town.Expect("runa").In("plane/seatPilot");
        Assert.Equal((0, false), (Shutter.state, Shutter.IsBusy));
        // A second journey must run to its end too, so nothing of the interrupted one may block
        // the shutter.
        Shutter.OnTap(default, Pointer.Mouse);
        town.WaitUntil(() => !Shutter.IsBusy, "the next plane has parked");
        Assert.Single(town.Scene.Node.All<IOAirplane>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_come_onto_the_planes_place_does_not_vanish_behind_it(bool isLeft)
    {
        town.Look(2300);
        Shutter.OnTap(default, Pointer.Mouse);
        town.Wait(4).Drag("runa").Over(2100, 915).Finger.Lift().Wait(0.5f);
        // A larger Z is further back. This makes sure that runa really starts behind the plane's
        // place, or the last check would prove nothing.
        Assert.True(town.Find<IObject>("runa").Position.Z > Plane.Node.Position.Z);
        // With a restart in between, the plane is loaded in its place instead of driving in, and
        // runa must come to the front all the same.
        if (isLeft) town.Restart().Wait(1);
        town.WaitUntil(() => !Shutter.IsBusy, "the next plane has parked").Wait(1);
        Assert.True(town.Find<IObject>("runa").Position.Z < Plane.Node.Position.Z);
    }

    [Fact]
    public void The_plane_can_be_pushed_a_little_and_stays_there()
    {
        var place = Plane.Node.Position;
        town.Look(2300).Drag("plane").To(2900, 700);
        // The finger pulls much further, but the plane moves by exactly one unit along X and not
        // at all in height or depth.
        Assert.Equal(place + Vector3.UnitX, Plane.Node.Position);
        town.Restart().Wait(1);
        Assert.Equal(place + Vector3.UnitX, Plane.Node.Position);
        Shutter.OnTap(default, Pointer.Mouse);
        town.WaitUntil(() => !Shutter.IsBusy, "the next plane has parked");
        // The push belongs to the old plane only, and the next one parks in the first place again.
        Assert.Equal(place.X, Plane.Node.Position.X, 0.02f);
    }

    [Fact]
    public void A_person_may_hold_a_spray_and_it_hangs_on_its_hook_at_the_next_visit()
    {
        var spray = town.Find<IOWaterSpray>("water-spray/spray");
        town.Look(2700).Drag(spray).Onto("runa/RHand_Script");
        Assert.IsType<CharacterHand>(spray.Parent);
        town.Restart().Wait(1);
        // The hand is not kept as its holder over a restart, unlike the seats and shelves of other
        // tests. Without a parent the spray is free to hang on its hook.
        Assert.Null(town.Find<IOWaterSpray>("water-spray/spray").Parent);
    }

    [Theory]
    [InlineData("LHand_Script", -1)]
    [InlineData("RHand_Script", 1)]
    public void The_water_gun_sprays_away_from_the_hand_that_holds_it(string hand, float side)
    {
        var gun = town.Find<IOWaterGun>("water-gun");
        town.Look(4200).Drag(gun).Onto($"pelle/{hand}").Wait(1);
        // A scale of -1 mirrors the gun for the left hand, so that the water points away from the
        // person. It sprays while it is held and stops when it is taken away.
        Assert.Equal((side, true), (gun.LocalScale.X, gun.watereffect.playing));
        town.Drag(gun).ToAFreeSpot();
        Assert.Equal((1, false), (gun.LocalScale.X, gun.watereffect.playing));
    }

    [Fact]
    public void The_bucket_holds_one_sponge_and_keeps_it()
    {
        town.Expect("wash-sponge").In("wash-bucket");
        // The sponge is in the bucket from the start, so the cloth finds it full and falls to the
        // floor. The last line shows that the same cloth fits once the sponge is out.
        town.Drag("dust-cloth").Onto("wash-bucket").Expect("dust-cloth").OnTheFloor();
        town.Restart().Wait(1).Expect("wash-sponge").In("wash-bucket");
        town.Drag("wash-sponge").ToAFreeSpot().Drag("dust-cloth").Onto("wash-bucket").Expect("dust-cloth").In("wash-bucket");
    }
}
