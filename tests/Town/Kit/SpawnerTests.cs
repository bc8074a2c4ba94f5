/*
 * Plays the bowl and the basket that hand out new things, by a pull that brings one along or a tap
 * that lays one down. The tests follow the new things by name, by age or by the number of things
 * in the town, and see that none is left over once used up and that the basket runs out.
 */
using Wuvi.Kit.Machines;

namespace Wuvi.Tests.Play.Kit;

public class SpawnerTests
{
    [Fact]
    public void A_pull_from_the_bowl_brings_a_new_fruit_along_and_a_tap_lays_one_before_it()
    {
        using var town = Makers.Open();
        List<IObject> announced = [];
        // Listening has to start before the first pull, for the list is read by order: 0 is the
        // pulled fruit, 1 the tapped one.
        town.Find<IOInstantiate>("fruit-bowl").OnObjectInstantiated += announced.Add;
        town.PullFrom("fruit-bowl").To(1300, 1080).Heard("bubble-pop").Expect(announced[0].Name).At(1300, 1080);
        town.Tap("fruit-bowl").Expect($"newest {announced[1].Name}").OnTheFloor().IsWithinReach();
        Assert.Equal(2, announced.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_fruit_gives_its_own_kind_and_what_is_tapped_out_lies_side_by_side(bool mouse)
    {
        using var town = Makers.Open().UseMouse(mouse);
        string[] kinds = ["banana", "pear", "apple", "orange", "grapes"];
        foreach (string kind in kinds) town.Tap($"fruit-bowl/{kind}").Expect(kind).OnTheFloor();
        var fruits = kinds.Select(town.Newest).ToList();
        // A fruit overlaps itself, so exactly one match in the list means that it touches none of
        // the others.
        Assert.All(fruits, fruit => Assert.Single(fruits, fruit.IsOverlapAABB));
    }

    [Theory]
    [InlineData("zoe/Mouth_Script", false)]
    [InlineData("zoe/Mouth_Script", true)]
    [InlineData("dustbin", false)]
    [InlineData("dustbin", true)]
    public void A_fruit_from_the_bowl_is_gone_for_good_when_it_is_used_up(string end, bool tomorrow)
    {
        using var town = Makers.Open();
        int before = town.Things.Count;
        town.PullFrom("fruit-bowl").ToAFreeSpot();
        // The highest instance id belongs to the thing made last, which tells which kind came out
        // of the bowl.
        string fruit = town.Things.MaxBy(thing => thing.GetInstanceID())!.Name;
        if (tomorrow) town.Restart().Restart();
        town.Drag($"newest {fruit}").Onto(end).Wait(8);
        Assert.Equal(before, town.Things.Count);
        Assert.Empty(town.Scene.Trash.list);
    }

    [Fact]
    public void The_basket_gives_eleven_then_says_no_and_is_full_again_at_the_next_visit()
    {
        using var town = Makers.Open();
        int before = town.Things.Count;
        for (int i = 0; i < 11; i++) town.PullFrom("food-basket").ToAFreeSpot();
        town.Heard("wrong", times: 0).Tap("food-basket").Heard("wrong", times: 1);
        Assert.Equal(before + 11, town.Things.Count);
        // The eleven from before are still about, and the refilled basket adds one: before + 12.
        Assert.Equal(before + 12, town.LeaveAndReturn().Tap("food-basket").Things.Count);
    }
}
