/*
 * Plays through the entrance in the lower hall: stairs, post, door mat, pram and the parcels that
 * are delivered to the doorstep. The tests share a field for the town, but xUnit makes a new
 * instance for each test, so nothing carries over from one to the next. The delivery tests are
 * built on time: a shut door and an empty step start a wait, and the bell rings when it is over.
 */
using Wuvi.Worlds.Apartment;

namespace Wuvi.Tests.Play.Worlds.Apartment;

public sealed class EntranceTests : IDisposable
{
    readonly Playtime town = Town.Open("apartment/hall");

    /// <summary>
    /// xUnit calls this after each test, which closes the town that the field opened.
    /// </summary>
    public void Dispose() => town.Dispose();

    [Fact]
    public void It_lies_below_the_kitchen_and_its_stairs_lead_up_there()
    {
        Assert.Equal(Fixtures.Kitchen, town.Tap("stairs").Settle().SceneName);
        Assert.Equal("apartment/hall", town.Click("downButton").Settle().SceneName);
    }

    [Fact]
    public void What_came_by_post_and_what_lies_under_the_mat_shows_when_they_are_opened()
    {
        town.Expect("parcel").IsShutAway();
        town.Expect("house-key").IsShutAway();
        town.Tap("front-door/door").Tap("door-mat/mat").Tap("letter-boxes/flap2").Wait(1);
        Assert.All(["parcel", "house-key", "postcard"], thing => town.Expect(thing).IsWithinReach());
        // Flap 4 has not been opened, so the card drops to the floor. Box 3 takes it once its own
        // flap is open.
        town.Drag("postcard").Onto("letter-boxes/box4").Expect("postcard").OnTheFloor();
        town.Tap("letter-boxes/flap3").Wait(1).Drag("postcard").Onto("letter-boxes/box3").Restart()
            .Expect("postcard").On("letter-boxes/box3");
    }

    [Fact]
    public void Only_what_is_flat_goes_under_the_mat()
    {
        // The key lies under the mat at first and is taken away, as the newspaper is below, so
        // that a refusal is not due to a place already taken.
        town.Tap("door-mat/mat").Drag("house-key").To(1100, 1100);
        town.Drag("newspaper").Onto("door-mat/under").Expect("newspaper").In("door-mat/under");
        town.Drag("newspaper").To(1200, 1100);
        foreach (string name in (string[])["vera", "wheelchair"]) town.Drag(name).Onto("door-mat/under").Expect(name).OnTheFloor();
    }

    [Fact]
    public void A_baby_is_driven_out_in_the_pram_and_is_found_in_it_again()
    {
        town.Drag("pram").ToAFreeSpot().Restart().Expect("idris").In("pram");
        town.Expect("pram").OnTheFloor();
    }

    [Fact]
    public void Some_time_after_the_door_is_shut_on_an_empty_step_the_bell_rings_and_one_parcel_lies_there_also_tomorrow()
    {
        // The parcel of the start still lies on the step, so no bell rings however long the door
        // stays shut.
        town.Wait(20).Heard("door-bell", times: 0);
        town.Tap("front-door/door").Wait(1).Drag("parcel").To(700, 1100).Tap("front-door/door").Wait(9).Heard("door-bell", times: 0);
        town.Expect("front-door").Hides("ribbon");
        // Nine seconds were too few and sixteen are enough. Heard counts from the last check on,
        // which is why the next line expects 0 again.
        town.Wait(7).Heard("door-bell", times: 1).Expect("front-door").Shows("ribbon");
        town.Wait(20).Heard("door-bell", times: 0).Restart().Wait(20).Heard("door-bell", times: 0);
        town.Tap("front-door/door").Wait(1);
        // The gift must be there and its collider live, so that a finger can take it.
        Assert.True(town.Find<DeliveredParcel>("front-door/doorstep").gift is { TouchCollider.IsLive: true });
    }

    [Fact]
    public void Whoever_looks_out_too_early_waits_anew_and_a_parcel_that_is_opened_on_the_step_makes_room()
    {
        // Tapping the parcel opens it and frees the step. The door is opened again after eight
        // seconds, before the bell is due.
        town.Tap("front-door/door").Wait(1).Tap("parcel").Wait(1).Tap("front-door/door").Wait(8).Tap("front-door/door");
        // With the door open no time counts. The wait starts afresh when it is shut, and sixteen
        // seconds then bring one ring.
        town.Wait(16).Heard("door-bell", times: 0).Tap("front-door/door").Wait(16).Heard("door-bell", times: 1);
    }
}
