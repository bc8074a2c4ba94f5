/*
 * Plays the loading bay, where boxes can be opened, packed and moved about, and where an emptied
 * lorry drives off and returns with new ones. Each test case has its own instance and so its own
 * town and its own count of loads. Unload takes what OnLorry finds and sets it down in a row
 * chosen by that count, so a loop has to advance it between unloadings. The waits that follow
 * Unload are measured to cover the lorry's leaving and its return.
 */
using Wuvi.Worlds.Supermarket;

namespace Wuvi.Tests.Play.Worlds.Supermarket;

public sealed class LoadingBayTests : IDisposable
{
    readonly Playtime town = Town.Open("supermarket/loading-bay").Wait(1);

    int loads;

    /// <summary>
    /// A new list at each reading, so boxes can be dragged away while an earlier one is being
    /// walked through.
    /// </summary>
    List<IOFilledBox> OnLorry => [.. town.Things.OfType<IOFilledBox>().Where(box => box.Node.IsWithin(town.Node("lorry")))];

    public void Dispose() => town.Dispose();

    [Fact]
    public void A_box_is_opened_emptied_filled_and_shut_and_keeps_what_is_in_it_wherever_it_goes()
    {
        town.Drag("box-fruit").ToAFreeSpot().Expect("apple").IsShutAway();
        town.Tap("box-fruit").Drag("apple").ToAFreeSpot().Expect("apple").OnTheFloor();
        town.Drag("delivery-list").Onto("box-fruit/inside").Tap("box-fruit").Expect("delivery-list").IsShutAway();
        town.Drag("box-fruit").Onto("sack-truck/load").Restart();
        town.Expect("box-fruit").In("sack-truck/load");
        town.Expect("pear").IsShutAway();
        town.Drag("box-fruit").ToAFreeSpot().Tap("box-fruit").Expect("delivery-list").In("box-fruit/inside").IsWithinReach();
    }

    [Fact]
    public void The_emptied_lorry_fetches_three_more_loads_and_then_stays()
    {
        for (; loads < 3; loads++)
        {
            Unload();
            // The course of one trip: a horn within 3.5 seconds, still nothing on the lorry at
            // 7.5, and by 14.5 a second horn and three boxes.
            town.Wait(3.5f).Heard("lorry-horn", times: 1);
            Assert.Empty(OnLorry);
            town.Wait(4);
            Assert.Empty(OnLorry);
            town.Wait(7).Heard("lorry-horn", times: 1);
            Assert.Equal(3, OnLorry.Count);
            Assert.All(OnLorry, box => Assert.Equal((1, 3), (box.CurrentState, box.basket.Child.Count)));
        }
        // The three loads are used up, so this time there is neither horn nor delivery. Leaving
        // the scene and coming back provides a full lorry again.
        Unload();
        town.Wait(16).Heard("lorry-horn", times: 0);
        Assert.Empty(OnLorry);
        town.LeaveAndReturn().WaitUntil(() => Assert.Equal(3, OnLorry.Count));
    }

    [Fact]
    public void What_is_put_back_before_it_leaves_goes_along()
    {
        Unload();
        // The list takes one of the three places and travels with the lorry, which is why two
        // boxes come back and not three.
        town.Drag("delivery-list").Onto("lorry/slot2");
        town.Wait(14).Heard("lorry-horn", times: 2).Expect("delivery-list").On("lorry/slot2").IsWithinReach();
        Assert.Equal(2, OnLorry.Count);
    }

    [Fact]
    public void What_the_child_has_packed_is_not_lost_with_a_box_that_is_thrown_away()
    {
        Unload();
        town.Wait(14);
        var box = OnLorry[0];
        town.Drag(box).ToAFreeSpot().Tap(box).Wait(1).Drag("delivery-list").Onto(box.basket).Drag("porter-vest").Onto(box.basket);
        town.Tap(box).Wait(1).Expect("delivery-list").IsShutAway();
        // The box is shut at this moment, so what was packed has to come out of a closed box to be
        // within reach again.
        town.Scene.Trash.Dump(box);
        town.Wait(1).Expect("porter-vest").OnTheFloor().IsWithinReach();
        town.WaitUntil(() => town.Expect("delivery-list").IsWithinReach());
    }

    [Fact]
    public void However_much_it_fetches_the_yard_does_not_fill_up_and_what_the_child_has_packed_stays()
    {
        // Puts something of the child's into this box, which marks it as the one that must outlast
        // the clearing of the yard.
        town.Drag("box-fruit").ToAFreeSpot().Tap("box-fruit").Drag("delivery-list").Onto("box-fruit/inside").Tap("box-fruit");
        for (int visit = 0; visit < 2; visit++, town.LeaveAndReturn())
            for (loads = 0; loads < 3; loads++)
            {
                Unload();
                town.Wait(14);
                Assert.Equal(3, OnLorry.Count);
            }
        // Two visits with three fetched loads each bring 18 boxes, besides those that were there
        // at the start, yet no more than nine may be left.
        Assert.Equal(9, town.Things.OfType<IOFilledBox>().Count());
        Assert.NotNull(town.Find<IObject>("delivery-list").Node.GetAbove<IOFilledBox>());

        var box = OnLorry[0];
        for (int time = 0; time < 20; time++)
        {
            // ToList makes a copy, because taking a good out changes the very children that are
            // being walked through.
            foreach (var good in box.basket.Child.ToList())
            {
                // Does by hand what a drag would do: the good leaves the box, gets a place in the
                // yard and is told that it was let go. The box is then empty for Fill.
                good.SetParent(null);
                good.Position = town.Find<IObject>("pigeon").Position;
                good.OnReleased();
            }
            box.Fill();
        }
        town.Wait(1);
        // The box was filled twenty times over, but the number of its first good has to level off
        // at 12 to 14.
        Assert.InRange(town.Things.Count(thing => thing.PrefabGuid == box.filling[0].Guid), 12, 14);
    }

    void Unload()
    {
        // Three boxes go to x 260, 520 and 780. The row moves down by 40 with the loads, so the
        // third load lies at y 1080 and does not cover the first at 1000.
        foreach (var (place, box) in OnLorry.Index()) town.Drag(box).To(260 + place * 260, 1000 + loads * 40);
    }
}
