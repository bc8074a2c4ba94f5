/*
 * Watches fish swim in the living room's aquarium, takes them out and puts them back, and drops
 * things in and around a tank. The test framework makes a new instance of the class for each test,
 * so the town field is a fresh town already three seconds old, and Dispose closes it. Swimmers
 * reads the tank's present contents from that town. One test opens a room of its own instead, to
 * have the tank standing free.
 */
using Wuvi.Kit.Pets;

namespace Wuvi.Tests.Play.Kit;

public sealed class FishTests : IDisposable
{
    readonly Playtime town = Town.Open(Fixtures.LivingRoom).Wait(3);

    /// <summary>
    /// The list is made anew at each read and follows the order of town.Things, which lets the
    /// swimming test match fish by index.
    /// </summary>
    IOFishes[] Swimmers => [.. town.Things.OfType<IOFishes>().Where(fish => fish.Parent is IOFishTank)];

    public void Dispose() => town.Dispose();

    [Fact]
    public void Fish_swim_each_at_its_own_height_and_turn_at_the_walls()
    {
        var water = town.Find<IOFishTank>("aquarium").areaLimit.Bounds;
        var heights = Swimmers.Select(fish => fish.Position.Y).ToList();
        Assert.Equal(3, heights.Distinct().Count());
        // The limits start the wrong way round, so the first position measured replaces both.
        var ways = Swimmers.Select(_ => (Least: float.MaxValue, Most: float.MinValue, Turns: new HashSet<float>())).ToArray();
        // 300 steps of 0.1 seconds are 30 seconds of swimming, in which all the fish must have
        // reached both walls.
        for (int i = 0; i < 300; i++)
        {
            town.Wait(0.1f);
            foreach (var (index, fish) in Swimmers.Index())
            {
                float x = fish.Position.X;
                ways[index] = (Math.Min(ways[index].Least, x), Math.Max(ways[index].Most, x), ways[index].Turns);
                // The sign of the horizontal scale tells which way a fish faces; the set must end
                // up with two of them.
                ways[index].Turns.Add(MathF.Sign(fish.LocalScale.X));
            }
        }
        foreach (var way in ways)
        {
            // Fish turn with their position 0.5 from the wall, and 0.05 is allowed because
            // positions are only read every tenth of a second.
            Assert.Equal((water.Left + 0.5f, water.Right - 0.5f), (way.Least, way.Most), (one, other) =>
                Math.Abs(one.Item1 - other.Item1) < 0.05f && Math.Abs(one.Item2 - other.Item2) < 0.05f);
            Assert.Equal(2, way.Turns.Count);
        }
        Assert.Equal(heights, Swimmers.Select(fish => fish.Position.Y));
    }

    [Fact]
    public void A_fish_can_be_taken_out_put_back_at_another_height_and_is_found_there()
    {
        town.Drag("puffer").ToAFreeSpot().Expect("puffer").OnTheFloor();
        float x = town.Find<IObject>("puffer").Position.X;
        // Out of the tank the fish must lie still: two seconds later its x is exactly the same.
        // Back in the water it must have changed.
        Assert.Equal(x, town.Wait(2).Find<IObject>("puffer").Position.X);

        town.Drag("puffer").Onto("aquarium").Expect("puffer").In("aquarium");
        Assert.NotEqual(x, town.Wait(2).Find<IObject>("puffer").Position.X);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        town.LeaveAndReturn().AssertStoryIs(story);
    }

    [Fact]
    public void A_fish_that_is_taken_out_in_the_middle_of_a_turn_is_as_broad_as_ever()
    {
        var fish = town.Find<IOFishes>("plum-fish");
        // A fish turns by narrowing its horizontal scale and widening it again, so a width below
        // 0.7 means it is caught in mid-turn.
        town.WaitUntil(() => Math.Abs(fish.LocalScale.X) < 0.7f, "it is turning round");
        town.Drag("plum-fish").ToAFreeSpot();
        Assert.Equal(Vector2.One, fish.LocalScale);
    }

    [Theory]
    [InlineData("food/tomato")]
    [InlineData("living/clown-fish")]
    public void Nothing_gets_lost_behind_a_tank_that_stands_out_in_the_room(string thing)
    {
        using var room = Fixtures.OpenRoom(
            $$""" "fixed": [{ "is": "living/aquarium", "at": [800, 1100] }], "things": [{ "is": "{{thing}}", "at": [1500, 1050] }] """);
        string name = thing.Split('/')[1];
        room.Drag(name).To(1010, 940).Expect(name).OnTheFloor().IsWithinReach();
        // The smaller Z is nearer to the viewer, so the thing lies in front of the tank and can be
        // reached.
        Assert.True(room.Find<IObject>(name).Position.Z < room.Find<IObject>("aquarium").Position.Z);
    }

    [Fact]
    public void Only_fish_that_fit_in_swim_and_all_take_fright_at_a_knock()
    {
        town.Drag("candle").Onto("aquarium");
        Assert.IsNotType<IOFishTank>(town.Find<IObject>("candle").Parent);
        // The tank's right edge is turned from world into drawing units, as To expects those. 30
        // beyond it the fish is no longer let in.
        float wall = SceneLayout.ToDrawing(new(town.Find<IObject>("aquarium").Right, 0)).X;
        town.Drag("plum-fish").To(wall + 30, 600).Expect("plum-fish").OnTheFloor();
        // The knock goes to the chest inside the tank, and the fright has to pass: anim1 first,
        // then idle again.
        town.Tap(town.Find<IObject>("aquarium/chest")).WaitUntil(() => town.Expect("clown-fish").Plays("anim1"));
        town.WaitUntil(() => town.Expect("clown-fish").Plays("idle"));
    }
}
