/*
 * Flies a drone, a submarine, a squid and an umbrella, and checks where they land, whom they carry
 * and what is found after leaving. A craft is tapped to start, steered by holding the joystick's
 * arrows, and landed with its stop button. Hold does the steering for the tests, and Joystick
 * finds the stick in the town that is open now, so it must be asked again after a restart.
 * AtTheAirfield builds the room whose distances the expected positions rest on; the roof and the
 * reef are real scenes.
 */
using Wuvi.Kit.Flying;

namespace Wuvi.Tests.Play.Kit;

public class FlyingTests
{
    const string Sea = "underwater/reef";

    /// <summary>
    /// The rock at 2400 is the landing place that the flights aim for. Without the joystick the
    /// rest of the room stays the same, so the drone's behaviour can be compared.
    /// </summary>
    static Playtime AtTheAirfield(bool withJoystick = true) => Fixtures.OpenRoom($$"""
        "fixed": [ { "is": "sea/rock", "at": [2400, 910] } {{(withJoystick ? """, { "is": "flying/joystick", "at": [0, 0] }""" : "")}} ],
        "things": [ { "is": "flying/drone", "at": [1000, 1000] }, { "is": "toys/teddy", "at": [1400, 1100] },
                    { "is": "flying/umbrella", "at": [600, 1100] }, { "is": "kit/basket", "at": [1700, 1100] } ]
        """).Wait(SoundManager.SilentStart);

    static IOFly Joystick(Playtime town) => town.Find<IOFly>("joystick");

    /// <summary>
    /// The arrows are held together, one finger on each, which gives a slanting flight when two are
    /// passed. The last tick lets the release take effect before the caller looks.
    /// </summary>
    static Playtime Hold(Playtime town, float seconds, params Button[] arrows)
    {
        foreach (var (finger, arrow) in arrows.Index()) town.Stage.Pointers.Press(finger, arrow.CentreInView);
        town.Wait(seconds);
        foreach (var (finger, arrow) in arrows.Index()) town.Stage.Pointers.Release(finger, arrow.CentreInView);
        return town.Tick();
    }

    [Fact]
    public void The_drone_flies_its_rider_onto_the_rock_and_both_are_there_tomorrow()
    {
        using var town = AtTheAirfield();
        var stick = Joystick(town);
        town.Drag("teddy").Onto("drone/seat").Tap("drone");
        Assert.Equal(["drone"], town.Ear.Loops);
        // One second takes the drone from (1000, 1000) to (1700, 300), which is 700 a second along
        // both axes. The second that follows without a finger must not move it.
        Hold(town, 1, stick.buttonRight, stick.buttonUp).Wait(1).Expect("drone").At(1700, 300);
        Hold(town, 1, stick.buttonRight);
        // Another second to the right gives 1700 + 700 = 2400, right above the rock, and the view
        // has followed.
        Assert.Equal(2400, town.LookingAt, 1f);

        town.Click(stick.buttonStop).Expect("drone").On("rock/top");
        Assert.Empty(town.Ear.Loops);
        // Landing must also switch the arrows off, or a grounded drone could still be steered.
        Assert.False(stick.buttonUp.IsLive);
        town.Restart().Expect("drone").On("rock/top");
        town.Expect("teddy").In("drone/seat");
        // A second to the left takes it off the rock, so this time stopping brings it down to the
        // floor.
        Hold(town.Tap("drone"), 1, Joystick(town).buttonLeft).Click(Joystick(town).buttonStop).Expect("drone").OnTheFloor();
    }

    [Fact]
    public void On_the_roof_garden_it_lands_on_the_shed_and_takes_off_from_the_pool_dry()
    {
        using var town = Town.Open("apartment/roof");
        var stick = Joystick(town);
        Hold(town.Tap("drone"), 4, stick.buttonLeft, stick.buttonUp).Click(stick.buttonStop).Expect("drone").On("shed/roof");
        Hold(town.Tap("drone"), 5.8f, stick.buttonRight).Click(stick.buttonStop).Restart().Expect("drone").In("pool/water");
        // The drone was saved lying in the water; once it takes off, none of its sprites may keep
        // a water line.
        Assert.All(town.Tap("drone").Node("drone").GetAllBelow<SpriteRenderer>(), part => Assert.Null(part.WaterLine));
    }

    [Fact]
    public void It_stays_inside_the_room_and_stops_when_the_finger_slides_off_the_arrow()
    {
        using var town = AtTheAirfield();
        var stick = Joystick(town);
        // It starts on the floor, so holding the down arrow must leave it where it is.
        Hold(town.Tap("drone"), 0.5f, stick.buttonDown).Expect("drone").At(1000, 1000);
        // Six seconds at 700 would be 4200 both ways, far outside the room, so these are the
        // limits at the right and the top.
        Hold(town, 6, stick.buttonRight, stick.buttonUp).Expect("drone").At(3596, 284);
        // The drone goes back 3596 - 3526 = 70, a tenth of a second's flight. The finger rests two
        // more seconds after sliding off the arrow, and that must add nothing.
        town.Hand.Press(stick.buttonLeft.CentreInView).Rest(5 * Stage.TickSeconds).Slide(0, -400, ticks: 1).Rest(2).Lift()
            .Expect("drone").At(3526, 284);
    }

    [Fact]
    public void Left_in_the_air_it_is_found_at_rest_and_its_joystick_is_gone()
    {
        using var town = AtTheAirfield();
        // The overlay outlives the room, so its children are counted before and after to show that
        // no joystick was left on it or added twice.
        int onOverlay = town.Stage.Overlay.Children.Count;
        Hold(town.Tap("drone"), 0.7f, Joystick(town).buttonUp).LeaveAndReturn().Expect("drone").OnTheFloor().Hides("blur");
        Assert.Equal(onOverlay, town.Stage.Overlay.Children.Count);
        Assert.Empty(town.Ear.Loops);
    }

    [Fact]
    public void The_joystick_lies_neither_over_the_drone_nor_over_the_open_drawer()
    {
        using var town = AtTheAirfield();
        // The view is first moved away from the drone at 1000, and starting the drone must bring
        // it back.
        town.Look(1700).Tap("drone").Wait(1);
        Assert.InRange(town.LookingAt, 1000, 1100);
        var canvas = Joystick(town).canvas;
        // The pattern only serves to run the drawer's move first, as the right side of the && is
        // evaluated after it. The canvas is hidden while the drawer is open and shown when it is
        // shut.
        Assert.False(town.OpenDrawer() is { } && canvas.ActiveSelf);
        Assert.True(town.ShutDrawer() is { } && canvas.ActiveSelf);
    }

    [Fact]
    public void No_finger_drags_it_and_without_a_joystick_it_stays_down()
    {
        using var town = AtTheAirfield(withJoystick: false);
        // The position is the starting one, so neither the drag nor the tap has moved the drone.
        town.Drag("drone").To(1500, 600).Tap("drone").Expect("drone").At(1000, 1000).Hides("blur");
    }

    [Fact]
    public void The_submarine_faces_its_way_and_lands_when_the_squid_starts_which_turns_its_way()
    {
        using var town = Town.Open(Sea);
        var stick = Joystick(town);
        // The inner Hold runs first: 0.2 seconds to the right alone, then 0.3 to the right and up.
        Hold(Hold(town.Tap("submarine"), 0.2f, stick.buttonRight), 0.3f, stick.buttonRight, stick.buttonUp);
        // A scale of -1 is the submarine facing right. Its passenger must still keep a scale of
        // one.
        Assert.Equal(-1, town.Node("submarine").LocalScale.X);
        town.Drag("starfish").Onto("submarine/seat").Expect("starfish").In("submarine/seat");
        Assert.Equal(Vector2.One, town.Node("starfish").LocalScale);

        town.Tap("squid").Expect("submarine").OnTheFloor();
        // After the squid has started, the same left arrow steers the squid, which turns by 90
        // degrees. The turn is not kept over a restart.
        Hold(town, 0.5f, stick.buttonLeft).Settle();
        Assert.Equal(90, town.Node("squid").Turn, 0.1f);
        Assert.Equal(0, town.Restart().Node("squid").Turn);
    }

    [Fact]
    public void Under_water_what_is_carried_leaves_bubbles()
    {
        using var town = Town.Open(Sea);
        var bubbles = town.Wait(2).Find<Particles>("bubbleSpawner");
        // Nothing is carried yet, so two seconds of waiting must have made no bubbles.
        Assert.Equal(0, bubbles.Count);
        town.Drag("starfish").Over(1500, 300);
        Assert.InRange(bubbles.Count, 2, 20);
    }

    [Fact]
    public void The_umbrella_is_carried_only_while_open_and_no_basket_takes_it()
    {
        using var town = AtTheAirfield();
        // The umbrella starts shut and the hand cannot pick it up; the tap that opens it has to
        // come first.
        Assert.Throws<PlayException>(() => town.Drag("umbrella"));
        town.Tap("umbrella").Drag("umbrella").Onto("basket").Expect("umbrella").OnTheFloor();

        var carrying = town.Drag("umbrella").Over(2400, 400);
        // A second finger taps the umbrella while the first still carries it. The touch point is
        // its collider's centre, converted from world to view.
        town.Finger(1).Press(town.Scene.Camera.ToView(town.Find<IObject>("umbrella").TouchCollider.Bounds.Centre)).Lift();
        carrying.LetGo().Tap("umbrella").Restart().Expect("umbrella").On("rock/top").IsShut();
    }

    /// <summary>
    /// Only "landed" presses stop. In the other two the drone is still flying when the town ends,
    /// and "power cut" ends it by KillAndRestart. The result must be the same for all three.
    /// </summary>
    [Theory]
    [InlineData("landed")]
    [InlineData("left in the air")]
    [InlineData("power cut")]
    public void A_child_who_rides_it_is_still_in_its_seat_tomorrow(string how)
    {
        using var town = Town.Open(Fixtures.Roof);
        var stick = Joystick(town);
        Hold(town.Drag("tara").Onto("drone/seat"), 4, stick.buttonLeft, stick.buttonUp).Wait(1);
        if (how == "landed") town.Click(stick.buttonStop);
        _ = how == "power cut" ? town.KillAndRestart() : town.Restart();
        town.Expect("drone").On("shed/roof");
        town.Expect("tara").In("drone/seat");
    }

    [Fact]
    public void Left_high_over_the_floor_it_comes_down_with_its_rider()
    {
        using var town = AtTheAirfield().Invite("people/mia");
        // Two seconds upwards with no stop leave it high above plain floor, with no roof or rock
        // below to land on.
        Hold(town.Drag("mia").Onto("drone/seat").Tap("drone"), 2, Joystick(town).buttonUp).LeaveAndReturn().Expect("drone").OnTheFloor();
        town.Expect("mia").In("drone/seat");
    }
}
