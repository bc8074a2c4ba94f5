/*
 * Flies the star ship from the space port, with Mia in the pilot's seat, to victory, to defeat and
 * through interruptions. A tap on the dome starts a flight, Fly presses the play button and steers
 * with one finger until the game is over, and ComeHome waits until the ship has landed with Mia
 * still in her seat. Steer and IntoSlime are the two ways of steering that Fly can be given. The
 * tests share no state, since xUnit makes a new instance, and so a new town, for each one.
 */
using Wuvi.Kit.Panels;
using Wuvi.Worlds.Space;

namespace Wuvi.Tests.Play.Worlds.Space;

public sealed class FlightTests : IDisposable
{
    const string Dome = "star-ship/dome", PilotSeat = "star-ship/pilot";

    readonly Playtime town = Town.Open("space/port").Wait(2.5f);

    /// <summary>
    /// Looked up at every use, so that after a restart it is the door of the present scene and not
    /// of the one before.
    /// </summary>
    IOSpaceShipDoor Door => town.Find<IOSpaceShipDoor>(Dome);

    SpaceShooter_MiniGame Flight => Door.miniGameRef.Value!;

    public void Dispose() => town.Dispose();

    [Fact]
    public void Whoever_steers_washes_each_gang_and_meets_another_on_the_next_flight()
    {
        town.Take("mia").Onto(PilotSeat);
        List<int> met = [];
        // The number of flights is open: gangs 0, 1, 0, 2 would take four, because the repeated 0
        // adds nothing to the distinct ones.
        while (met.Distinct().Count() < 3)
        {
            town.Tap(Dome);
            Fly(Steer);
            Assert.Empty(Flight.currentEnemyFormation!.enemyShips);
            // Before the first flight the list is empty and -1 stands in, which matches no gang as
            // long as their numbers start at zero or above.
            Assert.NotEqual(met.LastOrDefault(-1), Flight.Formation);
            met.Add(Flight.Formation);
            town.Heard("flight-won");
            ComeHome();
        }
        town.Drag("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
    }

    [Fact]
    public void Whoever_flies_into_the_slime_comes_home_all_the_same()
    {
        town.Take("mia").Onto(PilotSeat);
        town.Tap(Dome);
        Fly(IntoSlime);
        Assert.Equal(0, Flight.player.Health);
        Assert.Equal("Player - 0/8", Flight.player.healthText.text);
        town.Heard("flight-lost");
        ComeHome();
    }

    [Fact]
    public void A_flight_that_starts_again_has_all_its_hearts_and_another_gang()
    {
        town.Take("mia").Onto(PilotSeat).Tap(Dome);
        Fly(IntoSlime);
        // Noted before Reset, which chooses the next gang and overwrites it.
        int gang = Flight.Formation;
        Flight.Reset();
        Assert.Equal("Player : 8/8", Flight.player.healthText.text);
        Assert.NotEqual(gang, Flight.Formation);
        float height = Flight.currentEnemyFormation!.Node.Position.Y;
        town.Wait(0.5f);
        Assert.Equal(2, Flight.InUseBullets.All<SpaceShooter_Bullet>().Select(one => one.Data.bulletType).Distinct().Count());
        Assert.True(Flight.currentEnemyFormation.Node.Position.Y > height);
    }

    [Fact]
    public void Without_a_pilot_the_dome_is_only_a_dome()
    {
        town.Tap(Dome).Wait(4).Expect(Dome).InState(0);
        Assert.False(Door.IsFlying);
        // The dome is tapped once more before Mia is seated and again before she is lifted out,
        // since the tap before each had left it at state 0. A passenger alone does not make the
        // ship fly.
        town.Tap(Dome).Wait(1).Take("mia").Onto("star-ship/passenger").Tap(Dome).Wait(4);
        Assert.False(Door.IsFlying);
        town.Tap(Dome).Wait(1).Drag("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(5)]
    public void Whoever_leaves_in_mid_flight_finds_the_pilot_again_and_can_get_out(float seconds)
    {
        town.Take("mia").Onto(PilotSeat);
        town.Tap(Dome).Wait(seconds).Restart().Expect("mia").In(PilotSeat);
        // Nobody taps the dome here: the flight has to start again by itself after the restart,
        // and going back then ends it.
        town.WaitUntil(() => Flight.Node.ActiveInTree, "the flight begins again").Wait(1.5f).GoBack();
        ComeHome();
        town.Drag("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
    }

    /// <summary>Presses the play button and keeps a finger on the panel until the flight is over.</summary>
    void Fly(Func<float> height)
    {
        town.WaitUntil(() => Door.isMovingUp && !Panel.IsMoving, "the flight has come into view").Click(Flight.playBtn!);
        // The finger keeps to the player's own x, so that height() alone decides where the ship
        // goes.
        Vector2 Place() => town.Scene.Camera.ToView(new(Flight.player.Node.Position.X, height()));
        var finger = town.Hand.Press(Place());
        for (int tick = 0; !Flight.IsGameOver; town.Tick())
        {
            // Gives up after 60 * 90 = 5400 ticks, so that a flight without an end fails instead
            // of hanging.
            Assert.True(tick++ < 60 * 90, "The flight never ends");
            town.Stage.Pointers.Move(finger.Id, Place());
        }
        finger.Lift();
    }

    GamePanel Panel => Door.miniGameParentTransform.Value!;

    /// <summary>To whoever is nearest, as a child does.</summary>
    float Steer()
    {
        float y = Flight.player.Node.Position.Y;
        // With the player at 2 and ships at 5, 1 and -3, the distances are 3, 1 and 5, so it
        // steers to 1. MinBy throws on an empty list of floats, so there must be a ship for as
        // long as the game is not over.
        return Flight.currentEnemyFormation!.enemyShips.Select(ship => ship.Node.Position.Y).MinBy(other => Math.Abs(other - y));
    }

    /// <summary>To the slime that will arrive next.</summary>
    float IntoSlime()
    {
        var slime = Flight.InUseBullets.All<SpaceShooter_Bullet>().Where(one => one.Data.bulletType == BulletData.Type.Enemy).ToList();
        // The smallest x is the slime that has come furthest. While there is none the ship keeps
        // its height.
        return slime.Count == 0 ? Flight.player.Node.Position.Y : slime.MinBy(one => one.Node.Position.X)!.Node.Position.Y;
    }

    void ComeHome()
    {
        town.WaitUntil(() => !Door.IsFlying, "the ship is back").Wait(2).Expect(Dome).InState(1);
        town.Expect("mia").In(PilotSeat);
    }
}
