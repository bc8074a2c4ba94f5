/*
 * Plays through the toys, the toilet and the things left running in the flat's bedroom. The tests
 * put things down by name or by drawing coordinates and then ask where they came to rest: in a
 * place, on the floor, or gone. Depth matters as much as place, and a smaller Z is nearer to the
 * viewer. Restart and LeaveAndReturn check that the same arrangement is found again.
 */
using Wuvi.Kit.Bath;
using Wuvi.Tests.Play.Kit;

namespace Wuvi.Tests.Play.Worlds.Apartment;

public class BedroomTests
{
    static Playtime Open() => Town.Open("apartment/bedroom").Wait(SoundManager.SilentStart);

    /// <summary>
    /// Counts in the list of sounds heard so far, so the tests compare running totals and not
    /// single flushes.
    /// </summary>
    static int Flushes(Playtime town) => town.Ear.Heard.Count(sound => sound == "toilet-flush");

    [Fact]
    public void Toys_stay_where_they_are_put_on_the_play_table_the_lower_in_front_also_tomorrow()
    {
        using var town = Open();
        town.Drag("dino").To(3220, 1000).Drag("rattle").To(3305, 964).Restart();
        town.Expect("dino").In("play-table/pond").At(3220, 1000);
        town.Expect("rattle").In("play-table/pond").At(3305, 964);
        // A larger y is lower in the picture, so the dino at 1000 must be nearer than the rattle
        // at 964.
        Assert.True(town.Node("dino").Position.Z < town.Node("rattle").Position.Z);
        Assert.Single(town.Things, thing => thing.Name == "dino");
    }

    [Fact]
    public void What_falls_from_above_lands_on_the_play_table_but_a_seat_does_not_stay_there()
    {
        using var town = Open();
        town.Drag("rattle").To(3200, 900).Expect("rattle").On("play-table/edge");
        // The toadstool is the seat of the test's name: let go over the same table, it ends on the
        // floor.
        town.Drag("toadstool").Onto("play-table/pond").Expect("toadstool").OnTheFloor();
    }

    /// <summary>
    /// The heights differ from toy to toy, and the piggy bank is tried at two of them. In each case
    /// the toy must end on the floor and nearer than the chest.
    /// </summary>
    [Theory]
    [InlineData("piggy-bank", 877), InlineData("piggy-bank", 915)]
    [InlineData("dino", 899), InlineData("teddy", 880), InlineData("rattle", 780)]
    public void What_is_let_go_on_the_shut_toy_chest_or_above_it_lies_before_it(string toy, float y)
    {
        using var town = Open().Drag(toy).To(3660, y);
        town.Expect(toy).OnTheFloor();
        Assert.True(town.Find<IObject>(toy).Position.Z < town.Find<IObject>("chest").Position.Z);
    }

    [Fact]
    public void A_table_that_has_been_moved_nearer_still_has_its_toys_in_front()
    {
        using var town = Open();
        town.Scene.FindFixed("play-table")!.Node.Position -= new Vector3(0, 0, 2);
        town.Drag("rattle").Onto("play-table/pond").Expect("rattle").In("play-table/pond");
        // The table came 2 nearer, so a depth kept from its old place would put the rattle behind
        // it. The difference has to be positive and small.
        Assert.InRange(town.Node("play-table").Position.Z - town.Node("rattle").Position.Z, 0.1f, 1);
    }

    [Fact]
    public void Every_piece_of_paper_is_flushed_and_leaves_the_seat_free_and_the_roll_has_more()
    {
        using var town = Open();
        // Even a toilet that is set to take characters only must still swallow paper, while the
        // soap below is turned away.
        town.Find<IOToilet>("toilet").characterOnly = true;
        foreach (string paper in (string[])["tissue", "paper-roll"])
        {
            // The swirl of the flush before has to be over, or the next check could pass on the
            // old one.
            town.Wait(2).Expect("toilet").Hides("swirl");
            town.Drag(paper).Over(town.Find<IEntity>("toilet")).Finger.Lift();
            town.Wait(0.5f).Expect("toilet").Shows("swirl");
            Assert.False(town.Find<IOToilet>("toilet").IsOccupied());
        }
        town.Drag("soap").Onto("toilet").Expect("soap").OnTheFloor();
        // Counted after the soap, so 2 means one flush for each piece of paper and none for the
        // soap.
        Assert.Equal(2, Flushes(town));
        town.Wait(8).Expect("tissue").IsGone();
        // The child leaves without waiting for the flush to end, and the paper must not be back on
        // return.
        town.PullFrom("roll-holder/paper").Onto("toilet").LeaveAndReturn().Expect("tissue").IsGone();
        town.PullFrom("roll-holder/paper").ToAFreeSpot().Restart().Expect("tissue").OnTheFloor();
    }

    [Fact]
    public void The_teddy_sits_on_the_toilet_overnight_and_it_flushes_when_he_gets_up()
    {
        using var town = Open();
        town.Drag("teddy").Onto("toilet").Restart().Wait(SoundManager.SilentStart).Expect("teddy").In("toilet");
        town.Drag("tissue").Onto("toilet").Expect("tissue").OnTheFloor();
        // The seat is taken, so the tissue fell to the floor and set off no flush. The single
        // flush below is therefore the teddy's.
        Assert.Equal(0, Flushes(town));
        town.Drag("teddy").To(4900, 1100);
        Assert.Equal(1, Flushes(town));
    }

    [Fact]
    public void The_wash_goes_on_and_the_whale_stays_in_the_bath_while_the_child_is_away()
    {
        using var town = Open();
        town.Tap("washer/door").Drag("towel").Onto("washer/drum").Tap("washer/door").Wait(1.5f);
        // The whale is let go 150 above the water and has to fall in before the scene is left.
        town.Drag("whale").Above("tub/water", 150).LeaveAndReturn();
        town.Expect("towel").In("washer/drum").IsShutAway();
        town.Expect("whale").In("tub/water");
        Assert.Contains("washing-machine", town.Ear.Loops);
    }
}
