/*
 * Plays the jungle village in a simulated town: things let go near obstacles, and machines that
 * give out plants, fish and fruit, a drum and a dancing pair. The town is a field, opened when the
 * test object is made and closed by Dispose. As xUnit makes a new object for each test case, no
 * case sees what another did. The machines are tested alike: one thing waits in them at a time, it
 * can be taken, and a restart must leave them able to give again.
 */
using Wuvi.Kit.Food;
using Wuvi.Worlds.Jungle;

namespace Wuvi.Tests.Play.Worlds.Jungle;

public sealed class VillageTests : IDisposable
{
    /// <summary>
    /// The first 2.5 seconds have passed before a test begins, so the waits inside the tests count
    /// from then.
    /// </summary>
    readonly Playtime town = Town.Open("jungle/village").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bean_let_go_a_little_too_low_for_the_stump_lies_on_it_and_not_on_the_flower_behind(bool mouse)
    {
        town.UseMouse(mouse).Drag("curl-bean").To(690, 1015).Expect("curl-bean").On("stump-table/top");
    }

    [Theory]
    [InlineData("stump-table", 640, 1050)]
    [InlineData("hot-stone", 2290, 1040)]
    public void A_cup_let_go_before_something_solid_is_not_lost_behind_it(string obstacle, float x, float y)
    {
        // Only the cup that lies free is wanted. Single fails if there is none or more than one.
        var cup = town.Things.Single(thing => thing.Name == "coconut-cup" && thing.Parent == null);
        town.UseMouse().Drag(cup).To(x, y);
        // A smaller Z is nearer to the viewer, so the cup lies before the obstacle and is not held
        // by anything.
        Assert.True(cup.Parent == null && cup.Position.Z < town.Node(obstacle).Position.Z);
    }

    [Fact]
    public void A_plant_comes_up_small_is_large_in_the_hand_and_makes_room_for_the_next()
    {
        var soil = town.Look(3500).Find<IOPlantSpawner>("sprout-patch");
        var kinds = new HashSet<string>();
        for (int round = 0; round < 5; round++)
        {
            // Four taps in a row must still give only one plant, as Single checks below.
            for (int tap = 0; tap < 4; tap++) town.Tap(soil);
            town.Wait(1);
            var plant = Assert.Single(Waiting(soil));
            Assert.Equal(0.5f, plant.LocalScale.X, 0.01f);
            kinds.Add(plant.Name);
            town.Drag(plant).ToAFreeSpot();
            Assert.Equal(1, plant.LocalScale.X, 0.01f);
            Assert.Null(plant.Parent);
            // The soil must know that its plant is gone, or the next round would get none.
            Assert.False(soil.isPlantCreated);
        }
        // The kind may repeat, so five rounds need to show only two different ones.
        Assert.True(kinds.Count > 1, "it is always the same plant");

        // What nobody has taken is gone with the visit, and what was taken stays.
        town.Tap(soil).Wait(1);
        int there = Plants();
        town.Restart().Look(3500);
        soil = town.Find<IOPlantSpawner>("sprout-patch");
        Assert.Equal((there, false), (Plants(), soil.isPlantCreated));
        // The restart came while a plant was waiting, so this shows that the soil is not left
        // blocked by it.
        town.Tap(soil).Wait(1);
        Assert.True(soil.isPlantCreated);
    }

    [Fact]
    public void A_fish_bites_half_a_second_after_the_cast_and_can_be_taken_a_second_later_and_eaten_or_roasted()
    {
        var frog = town.Look(2500).Find<IOFishCatcher>("fishing-frog");
        town.Tap(frog).Tap(frog);
        Assert.False(frog.isFish);
        town.Wait(0.8f);
        var fish = Assert.Single(Waiting(frog));
        // 0.8 seconds after the cast the fish is there but not yet to be carried. A further tap
        // and 1.2 seconds later it is still the same fish.
        Assert.Null(town.TryReach(fish, toCarry: true));
        town.Tap(frog).Wait(1.2f);
        Assert.Same(fish, Assert.Single(Waiting(frog)));

        town.Drag(fish).Onto("hot-stone").Wait(9);
        Assert.Contains(town.Things, thing => thing is IOEatableItem { prepared: true });
        // The restart comes before the bite. The cast is forgotten, and a new one must work as
        // usual.
        town.Tap(frog).Restart().Look(2500);
        frog = town.Find<IOFishCatcher>("fishing-frog");
        Assert.False(frog.isFish);
        town.Tap(frog).WaitUntil(() => frog.isFish, "a fish has bitten");
    }

    [Fact]
    public void The_tree_gives_the_fruit_that_it_shows_and_the_next_when_that_is_taken()
    {
        town.Look(3850);
        var tree = town.Find<IOTapInstantiate>("juggling-tree");
        for (int fruit = 0; fruit < 3; fruit++)
        {
            // The fruits sit at the even steps of the tree's list: 0, 2 and 4. Waiting for the
            // index makes sure the tap meets a fruit that is fully up.
            town.WaitUntil(() => tree.currentIndex == 2 * fruit, "the next fruit is up").Tap(tree);
            var given = tree.spawnedItem!;
            Assert.Equal(tree.items[2 * fruit].Guid, given.PrefabGuid);
            // As long as the fruit has not been taken, another tap must not give a second one.
            town.Wait(2).Tap(tree);
            Assert.Same(given, tree.spawnedItem);
            if (fruit == 2) break;
            town.Drag(given).ToAFreeSpot();
        }
        // The third still lies on its leaf.
        var story = town.Story();
        town.Restart().Look(3850).AssertStoryIs(story);
        tree = town.Find<IOTapInstantiate>("juggling-tree");
        // The fruit waiting after the restart must be taken first; only then may the tree give
        // another.
        town.Drag(Assert.Single(Waiting(tree))).ToAFreeSpot().Tap(tree);
        Assert.NotNull(tree.spawnedItem);
    }

    [Fact]
    public void A_tap_is_one_beat_and_a_stick_over_the_drum_rolls_until_it_leaves()
    {
        town.Look(4170).Tap(town.Find<IODhol>("jungle-drum")).Heard("drum-beats").Expect("jungle-drum").Plays("anim1");
        var stick = town.Drag("drum-stick");
        stick.HoldOver("jungle-drum", 1);
        town.Expect("jungle-drum").Plays("anim2");
        town.Heard("drum-rolls");
        stick.Over(3700, 700);
        town.Expect("jungle-drum").Plays("anim0");
    }

    [Fact]
    public void With_two_sticks_the_drum_rolls_until_both_have_left()
    {
        var sticks = town.Look(4300).Things.FindAll(thing => thing is IODrumstick);
        var (one, other) = (town.Drag(sticks[0], 1).HoldOver("jungle-drum", 0.3f), town.Drag(sticks[1], 2).HoldOver("jungle-drum", 0.3f));
        // The first stick to come is still on the drum, so exactly one roll must go on: not none,
        // and not one for each stick.
        other.Over(4500, 700);
        Assert.Equal(["drum-rolls"], town.Wait(0.2f).Ear.LoopsOfThings);
        one.Over(3800, 700);
        Assert.Empty(town.Wait(0.2f).Ear.LoopsOfThings);
    }

    [Fact]
    public void The_tapir_dances_another_dance_at_every_tap_and_the_bird_jumps_each_time()
    {
        town.Look(4400);
        for (int tap = 1; tap < 6; tap++)
        {
            // There are four dances, and the fifth tap wraps round: the states are 1, 2, 3, 0, 1.
            town.Tap("dancing-pair/dancer").Expect("dancing-pair/dancer").InState(tap % 4).Plays($"anim{tap % 4}");
            town.Expect("dancing-pair/watcher").Plays("anim2");
            // Waits until the bird is idle again, so the next round cannot take the old jump for a
            // new one.
            town.WaitUntil(() => town.Expect("dancing-pair/watcher").Plays("idle"));
        }
    }

    /// <summary>
    /// The search goes through all levels below the machine, so things held by other things are
    /// sorted out by their parent.
    /// </summary>
    static List<IObject> Waiting(IEntity machine) => machine.Node.GetAllBelow<IObject>().FindAll(thing => thing.Parent == machine);

    int Plants() => town.Things.Count(thing => thing.PrefabGuid.EndsWith("-plant"));
}
