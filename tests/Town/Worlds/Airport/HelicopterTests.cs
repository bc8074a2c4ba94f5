/*
 * Plays through the airport's heliport with simulated fingers and checks the bee on its pad, the
 * helicopter behind the hangar button, and the sky switch. xUnit builds a new instance for each
 * test case, so the shared town field is opened afresh, waited for 2.5 seconds and disposed after
 * the case. Tests drag and tap, let game time run with Wait or WaitUntil, then compare state,
 * position and who sits where. Rotor, Button and Height read the running town at the moment they
 * are used, so they still serve after a restart.
 */
using Wuvi.Worlds.Airport.Heliport;

namespace Wuvi.Tests.Play.Worlds.Airport;

public sealed class HelicopterTests : IDisposable
{
    readonly Playtime town = Town.Open("airport/heliport").Wait(2.5f);

    IOFlyHeli Rotor => town.Find<IOFlyHeli>("bee-copter/rotor");

    IOHangerButton Button => town.Find<IOHangerButton>("hangar-button");

    float Height => town.Node("bee-copter/hull").Position.Y;

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_rotor_turns_until_there_is_a_pilot_and_then_the_bee_rises_and_comes_down_with_everybody()
    {
        // Read while the bee still stands on its pad, since the later checks for rising and
        // landing are measured against this value.
        float ground = Height;
        town.Drag("amelie").Onto("bee-copter/passenger").Tap("bee-copter/hull").Wait(3).Heard("helicopter-flies")
            .Expect("bee-copter/wantsPilot").Plays("idle");
        // A passenger alone sets the rotor going (state 1) but not the flight: isFlying stays
        // false and the hull has not moved at all after three seconds.
        Assert.Equal((1, false, ground), (Rotor.state, Rotor.isFlying, Height));

        town.Drag("jasper").Onto("bee-copter/pilot").WaitUntil(() => Height > ground + 1, "the bee has risen");
        town.Expect("amelie").IsShutAway();
        // This tap comes in mid-flight and must not end the flight, hence the check half a second
        // later.
        town.Tap("bee-copter/rotor").Wait(0.5f);
        Assert.True(Rotor.isFlying);

        // The flag drops before everything is at rest, so another 1.5 seconds pass before the
        // height is compared exactly with the ground.
        town.WaitUntil(() => !Rotor.isFlying, "the bee has landed").Wait(1.5f);
        Assert.Equal((0, ground), (Rotor.state, Height));
        town.Expect("jasper").In("bee-copter/pilot");
        town.Drag("amelie").ToAFreeSpot().Expect("amelie").OnTheFloor();
    }

    [Theory]
    [InlineData(2686, "ladybird-copter/passenger")]
    [InlineData(870, "bee-copter/passengerBack")]
    public void Whose_face_is_let_go_in_a_window_looks_out_of_it(float x, string seat) =>
        town.Drag("amelie").To(x, 1000).Expect("amelie").In(seat);

    [Fact]
    public void Who_stands_under_the_bee_does_not_vanish_behind_it()
    {
        // Four seconds after the tap the bee is in the air, so its passenger seat refuses jasper
        // and he lands on the floor beneath.
        town.Drag("amelie").Onto("bee-copter/pilot").Tap("bee-copter/rotor").Wait(4).Drag("jasper").Onto("bee-copter/passenger")
            .Expect("jasper").OnTheFloor();
        town.WaitUntil(() => !Rotor.isFlying, "the bee has landed").Wait(1.5f);
        // A smaller Z is nearer to the viewer, so jasper must have a lower one than the landed bee
        // to be seen before it.
        Assert.True(town.Find<IObject>("jasper").Position.Z < town.Node("bee-copter").Position.Z);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(7)]
    public void Left_in_the_air_the_bee_is_found_on_its_pad_and_takes_off_again(float seconds)
    {
        // The kill comes once soon after the start and once well into the flight. Either way the
        // seats must be filled again and the rotor must be flying half a second after the restart.
        town.Drag("amelie").Onto("bee-copter/pilot").Drag("jasper").Onto("bee-copter/passenger").Tap("bee-copter/rotor").Wait(seconds)
            .KillAndRestart().Wait(0.5f);
        town.Expect("amelie").In("bee-copter/pilot");
        town.Expect("jasper").In("bee-copter/passenger");
        Assert.Equal((1, 1, true), (town.HowMany("amelie"), town.HowMany("jasper"), Rotor.isFlying));
        town.WaitUntil(() => !Rotor.isFlying, "the bee has landed").WaitUntil(() => town.Expect("jasper").IsWithinReach())
            .Drag("jasper").ToAFreeSpot().Expect("jasper").OnTheFloor();
    }

    [Fact]
    public void The_hangars_helicopter_flies_off_with_its_passengers_who_float_down_and_an_empty_one_comes_back()
    {
        town.Drag("amelie").Onto("ladybird-copter/pilot");
        // Kept so that the helicopter that returns can be shown to be another object than the one
        // that left.
        var first = Button.instance;
        town.Look(2700).Tap("ladybird-copter").Wait(1).Tap("hangar-button").Heard("helicopter-flies");
        Assert.Equal((1, true), (Button.state, Button.isGoing));
        town.WaitUntil(() => !Button.isGoing, "it is back");
        Assert.NotSame(first, Button.instance);
        Assert.Equal((0, 1), (Button.state, town.Scene.Node.GetAllBelow<IOHelicopter>().Count));
        town.Expect("amelie").OnTheFloor().IsWithinReach();
        town.Drag("jasper").Onto("ladybird-copter/pilot").Expect("jasper").In("ladybird-copter/pilot");
    }

    /// <summary>
    /// At fifteen seconds the way of leaving decides: after a kill amelie is still in the pilot's
    /// seat, after an ordinary restart she is on the floor. At two seconds an ordinary restart
    /// still finds her seated.
    /// </summary>
    [Theory]
    [InlineData(2, false, true)]
    [InlineData(6, true, true)]
    [InlineData(15, true, true)]
    [InlineData(15, false, false)]
    public void Left_or_killed_on_the_way_there_is_one_helicopter_and_everybody_once(float seconds, bool isKilled, bool stillInside)
    {
        town.Drag("amelie").Onto("ladybird-copter/pilot").Wait(0.5f).Tap("hangar-button").Wait(seconds);
        Assert.True(Button.isGoing);
        // Taken before the restart, because the helicopter found afterwards must stand within 0.01
        // of this place.
        var pad = Button.startPos.Position.X;
        (isKilled ? town.KillAndRestart() : town.Restart()).Wait(1);
        Assert.Equal((false, 0, 1), (Button.isGoing, Button.state, town.Scene.Node.GetAllBelow<IOHelicopter>().Count));
        Assert.Equal(pad, Button.instance!.Position.X, 0.01f);
        if (stillInside) town.Expect("amelie").In("ladybird-copter/pilot");
        else town.Expect("amelie").OnTheFloor();
        Assert.Equal(1, town.HowMany("amelie"));
    }

    [Fact]
    public void The_switch_brings_the_day_and_a_tap_meanwhile_changes_nothing()
    {
        Assert.True(Brightest() > 0.9f);
        // The second tap comes half a second after the first and must not switch back, so the
        // state is still 1.
        town.Tap("sky-switch").Wait(0.5f).Tap("sky-switch").Expect("sky-switch").InState(1);
        town.Wait(2.5f).Expect("heliport-sky").Shows("day");
        Assert.Equal(0, Brightest());
        town.Restart().Wait(2.5f).Expect("heliport-sky").Shows("day");
        Assert.Equal(0, Brightest());
        town.Tap("heliport-sky/orb").WaitUntil(() => Brightest() > 0.9f, "it is night").Expect("heliport-sky").Hides("day");
    }

    /// <summary>
    /// Takes the highest alpha among the sprites whose parent is called night-star. Inactive
    /// sprites are included, so hidden stars are measured too, and children without a sprite drop
    /// out in the filter, as a null name never matches. With alphas 0.2 and 0.95 it gives 0.95; if
    /// no star matched, Max would throw instead of giving 0.
    /// </summary>
    float Brightest() =>
        town.Scene.Node.First<Stars>()!.Node.Children.Select(child => child.GetBelow<SpriteRenderer>(includeInactive: true))
        .Where(star => star?.Node.Parent?.Name == "night-star").Max(star => star!.tint.A);
}
