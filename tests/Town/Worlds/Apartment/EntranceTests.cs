namespace Wuvi.Tests.Play.Worlds.Apartment;

public sealed class EntranceTests : IDisposable
{
    readonly Playtime town = Town.Open("apartment/hall");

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
        town.Drag("postcard").Onto("letter-boxes/box4").Expect("postcard").OnTheFloor();
        town.Tap("letter-boxes/flap3").Wait(1).Drag("postcard").Onto("letter-boxes/box3").Restart().Expect("postcard").On("letter-boxes/box3");
    }

    [Fact]
    public void A_baby_is_driven_out_in_the_pram_and_is_found_in_it_again()
    {
        town.Drag("pram").To(1500, 1080).Restart().Expect("idris").In("pram");
        town.Expect("pram").OnTheFloor();
    }
}
