/*
 * Plays a museum room in which an alarm is set off by a statue taken from its pedestal or by a
 * button, and ended by the statues' return or the reset button. Siren, tint and grill follow the
 * alarm, and the showcase's glass doors heed it as well. Each test opens the same room and waits
 * 2.5 seconds before it begins. The alarm is then read from EmergencyCore, or seen in what the
 * doors and the grill do.
 */
using Wuvi.Kit.Alarms;
using Wuvi.Kit.Gadgets;

namespace Wuvi.Tests.Play.Kit;

public sealed class AlarmTests
{
    /// <summary>
    /// The mat's sensor is tied to the showcase by the path of its doors, so renaming the showcase
    /// breaks the link. The duck inside shows whether the doors are open.
    /// </summary>
    const string Room = """
        "fixed": [
          { "is": "alarms/siren", "at": [1900, 300] }, { "is": "alarms/tint", "at": [1000, 100] },
          { "is": "alarms/lamp", "at": [1000, 200] },
          { "is": "museum/pedestal", "at": [300, 905] }, { "id": "second", "is": "museum/pedestal", "at": [700, 905] },
          { "is": "alarms/grill", "at": [300, 905], "z": 0.8 },
          { "is": "alarms/alarm-button", "at": [1900, 500] }, { "is": "alarms/reset-button", "at": [1900, 650] },
          { "is": "alarms/extinguisher-hook", "at": [1700, 800] },
          { "is": "museum/showcase", "at": [1300, 905] },
          { "is": "museum/sensor-mat", "at": [1300, 1040], "z": 5.5,
            "nodes": { "sensor": { "DoorSensor": { "door": "/showcase/doors" } } } }],
        "things": [{ "is": "museum/statue-snail", "in": "pedestal" }, { "is": "museum/statue-bird", "in": "second" },
                   { "is": "toys/duck", "in": "showcase/lower" },
                   { "is": "alarms/extinguisher", "in": "extinguisher-hook" }, { "is": "toys/ball", "at": [1000, 1090] }],
        "people": [{ "is": "people/mia", "at": [1700, 1100] }]
        """;

    [Fact]
    public void A_statue_that_is_taken_sets_off_the_alarm_until_it_is_back()
    {
        using var town = Fixtures.OpenRoom(Room).Wait(2.5f);
        var (alarm, tint) = (town.Scene.Node.First<EmergencyCore>()!, town.Scene.Node.First<IOSprite>()!.sprite);
        town.Drag("ball").Onto("pedestal").Expect("ball").OnTheFloor();
        town.Drag("statue-snail").ToAFreeSpot().Wait(1).Heard("grill-down").Expect("grill").Plays("anim0");
        Assert.Contains("siren-wail", town.Ear.Loops);
        Assert.True(alarm.isEmergency && tint.tint.A > 0.3f);
        // A second reason changes nothing: one end is enough.
        town.Drag("statue-bird").Onto("pedestal").Wait(1).Drag("statue-snail").Onto("pedestal").Wait(1).Expect("statue-snail").OnTheFloor();
        // The bird now stands on the first pedestal, so the snail finds no place there and falls.
        // The second pedestal is still empty, which keeps the alarm on.
        Assert.True(alarm.isEmergency);
        // The statues may change places: the alarm ends once both pedestals are taken, whichever
        // statue stands where.
        town.Drag("statue-snail").Onto("second").Wait(1).Heard("grill-up").Expect("grill").Plays("anim1");
        town.Wait(2);
        Assert.True(!alarm.isEmergency && tint.tint.A == 0, "something still blinks");
        Assert.DoesNotContain("siren-wail", town.Ear.Loops);
        town.Restart().Expect("statue-snail").In("second");
        town.Expect("statue-bird").In("pedestal");
    }

    [Fact]
    public void Its_buttons_end_it_also_while_a_pedestal_is_empty_and_the_next_visit_is_quiet()
    {
        using var town = Fixtures.OpenRoom(Room).Wait(2.5f);
        // Searches the scene at each call, because the restart in between brings another one.
        bool IsOn() => town.Scene.Node.First<EmergencyCore>()!.isEmergency;
        town.Drag("statue-snail").ToAFreeSpot().Wait(1).Tap("reset-button").Heard("all-clear");
        Assert.False(IsOn());
        town.Tap("alarm-button");
        Assert.True(IsOn());
        town.Tap("reset-button").Tap("alarm-button");
        Assert.True(IsOn(), "after a reset the alarm button needs two presses");
        town.Restart().Wait(3);
        Assert.False(IsOn());
        // The snail has been off its pedestal since before the restart and the room stayed quiet,
        // so it is the taking of the bird that counts.
        town.Drag("statue-bird").ToAFreeSpot().Wait(1);
        Assert.True(IsOn());
    }

    [Fact]
    public void Glass_doors_open_for_people_but_not_during_an_alarm()
    {
        using var town = Fixtures.OpenRoom(Room).Wait(2.5f);
        town.Expect("duck").IsShutAway();
        town.Tap("alarm-button").Drag("mia").Onto("sensor-mat/sensor").Wait(1.5f).Expect("duck").IsShutAway();
        // She is lifted off the mat and put on it once more after the reset, so the doors are
        // tried without the alarm.
        town.Tap("reset-button").Drag("mia").ToAFreeSpot().Wait(1).Drag("mia").Onto("sensor-mat/sensor").Wait(1.5f)
            .Expect("mia").OnTheFloor();
        // Far longer than the doors need, to show that they stay open as long as she stands there.
        town.Wait(13).Expect("duck").IsWithinReach();
        town.Restart().Wait(2).Expect("duck").IsWithinReach();
        town.Drag("mia").ToAFreeSpot().WaitUntil(() => town.Expect("duck").IsShutAway());
    }

    [Fact]
    public void The_extinguisher_sprays_while_it_is_held_and_hangs_on_its_hook_again()
    {
        using var town = Fixtures.OpenRoom(Room).Wait(2.5f);
        // The finger stays down until LetGo, so the spray is checked while the extinguisher is
        // still held.
        var held = town.Drag("extinguisher").Over(1000, 800);
        town.Heard("spray").Expect("extinguisher").Plays("anim1");
        held.LetGo().Wait(1).Expect("extinguisher").Plays("anim0");
        town.Drag("ball").Onto("extinguisher-hook").Expect("ball").OnTheFloor();
        town.Drag("extinguisher").Onto("extinguisher-hook").Wait(1).Restart().Expect("extinguisher").In("extinguisher-hook");
    }
}
