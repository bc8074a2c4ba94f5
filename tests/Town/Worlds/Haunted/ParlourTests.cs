/*
 * Tests the haunted parlour: the lamp that gives gifts, the trunk that changes eggs, the rides
 * that carry people off to the drawer, and the broom that flies with a rider. Each case gets a
 * freshly opened parlour in `town`, disposed when it ends. Gifts and changes are checked by
 * counting `town.Things` before and after, so an extra, lost or doubled object shows up. Many
 * steps leave the room or restart in mid-action to see that nobody and nothing gets stuck.
 */
using Wuvi.Worlds.Haunted;

namespace Wuvi.Tests.Play.Haunted;

public sealed class ParlourTests : IDisposable
{
    readonly Playtime town = Town.Open("haunted/parlour").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Every_third_rub_of_the_lamp_brings_a_gift()
    {
        int before = town.Things.Count;
        town.Tap("ghost-lamp").Tap("ghost-lamp").Wait(3);
        Assert.Equal(before, town.Things.Count);
        town.Tap("ghost-lamp").Wait(4);
        Assert.Equal(before + 1, town.Things.Count);
        // Six quick rubs after the first three make nine, so three gifts in all. Rubbing without a
        // pause must not swallow a gift.
        for (int rub = 0; rub < 6; rub++) town.Tap("ghost-lamp");
        town.Wait(4);
        Assert.Equal(before + 3, town.Things.Count);
        // Taken after the gifts have come, so the restart must bring back the same state, gifts
        // included.
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
    }

    [Fact]
    public void The_trunk_turns_eggs_into_something_else_and_wants_nothing_but_eggs()
    {
        town.Tap("egg-nest").Wait(1).Drag("newest spotty-egg").Onto("magic-trunk").Wait(4);
        Assert.Equal(1, town.HowMany("spotty-egg"));
        // The newest thing stands last in the list. It is then matched by prefab Guid against the
        // trunk's own list, as which template is picked is left open.
        var surprise = town.Things[^1];
        Assert.Contains(town.Find<IOObjectSwitcher>("magic-trunk").spawnObjectList, template => template.Guid == surprise.PrefabGuid);
        town.Expect(surprise.Name).OnTheFloor();
        town.Drag("goggle-slippers").Onto("magic-trunk").Wait(3).Expect("goggle-slippers").OnTheFloor();

        int before = town.Things.Count;
        var trunk = town.Find<IOObjectSwitcher>("magic-trunk");
        // After 0.2 seconds the trunk is still at work, which isSpawning confirms before the room
        // is left. The nest adds one egg and the trunk exchanges it for one thing, so the count
        // has to end at exactly before + 1.
        town.Tap("egg-nest").Wait(1).Drag("newest spotty-egg").Over(trunk).Finger.Lift().Wait(0.2f);
        Assert.True(trunk.isSpawning);
        town.LeaveAndReturn().Wait(4);
        Assert.Equal(before + 1, town.Things.Count);
        int eggs = town.HowMany("spotty-egg");
        town.Tap("egg-nest").Wait(1).Drag("newest spotty-egg").Onto("magic-trunk").Wait(4);
        // The nest adds an egg and the trunk uses one up, so the number stays equal. That shows
        // the trunk still works after being interrupted.
        Assert.Equal(eggs, town.HowMany("spotty-egg"));

        // An egg that has spent the night in the trunk comes back before it: in it, it would be changed again and again.
        town.Tap("egg-nest").Wait(1).Drag("newest spotty-egg").Over(town.Find<IEntity>("magic-trunk")).Finger.Lift().Wait(1);
        town.Drag("spotty-egg").Onto("magic-trunk").Wait(4).Expect("spotty-egg").In("magic-trunk");
        town.LeaveAndReturn().Tap("magic-trunk").Wait(15).Expect("spotty-egg").OnTheFloor();
    }

    [Theory]
    [InlineData("web-trampoline/bounce")]
    [InlineData("flying-carpet")]
    public void Whoever_rides_is_in_the_drawer_next_and_the_ride_is_free_again(string ride)
    {
        town.Drag("ottilie").To(2800, 1100).Drag("bertil").Onto(ride).Wait(0.5f);
        town.Drag("ottilie").Onto(ride).WaitUntil(() => Assert.DoesNotContain(town.Things, someone => someone.Name == "bertil"));
        // ottilie came while bertil was on the ride. Sending him off must not take her along.
        Assert.Contains(town.Things, someone => someone.Name == "ottilie");
        town.Drag("ottilie").Onto(ride).Wait(1).LeaveAndReturn().Wait(2);
        Assert.Single(town.Things, someone => someone.Name == "ottilie");
        town.Wait(6).Drag("salome").Onto(ride);
        // A stretch below 1 means she has begun to shrink on her way out, and the room is left in
        // that very moment.
        town.WaitUntil(() => town.Find<IObject>("salome").Node.Flourish.Stretch.X < 1, "she is on her way to the drawer");
        town.LeaveAndReturn().Wait(7);
        // Two outcomes are right: she has gone to the drawer, or she is still here and can be
        // picked up. What must not happen is that she stays in the room out of reach.
        if (town.HowMany("salome") > 0) town.Expect("salome").IsWithinReach();
    }

    [Theory]
    [InlineData("web-trampoline/bounce", 176, true)]
    [InlineData("flying-carpet", 130, true)]
    [InlineData("web-trampoline/bounce", 306, false)]
    public void Whoever_is_let_go_with_the_feet_a_little_before_a_ride_steps_onto_it(string ride, float below, bool rides)
    {
        // Above takes a height, so the negative value puts the feet below the ride. At the
        // trampoline 176 below still counts as stepping on, while 306 leaves him standing in
        // front.
        town.Drag("bertil").Above(ride, -below).Wait(0.5f);
        Assert.Equal(rides, town.Find<IObject>("bertil").Parent is MagicRide);
    }

    [Fact]
    public void The_broom_stays_in_the_air_with_a_rider_and_comes_down_without()
    {
        town.Drag("bertil").Onto("flying-broom").Drag("flying-broom").To(2900, 500).Wait(2);
        var broom = town.Find<IObject>("flying-broom");
        float height = broom.Position.Y;
        // The broom hangs above the ground's upper edge, and its shadow is fully transparent as
        // long as it does.
        Assert.True(broom.Bottom > town.Scene.mainGround.Top);
        Assert.Equal(0, town.Node("flying-broom/shadow").Flourish.Alpha);
        town.Drag("ottilie").Onto("flying-broom");
        // A larger Z is further from the viewer, so she must not land between the viewer and the
        // broom.
        Assert.True(town.Find<IObject>("ottilie").Position.Z > broom.Position.Z + 20, "whoever finds it taken comes down far behind it");
        // Nor does it come down when its rider is only tapped.
        town.Tap("bertil").Wait(1).Restart();
        Assert.Equal(height, town.Find<IObject>("flying-broom").Position.Y, 0.05f);
        town.Expect("bertil").In("flying-broom");
        town.Drag("bertil").ToAFreeSpot().Wait(2).Expect("flying-broom").OnTheFloor();

        // A finger near the picture's upper edge holds it above that, and its rider's head is to be seen.
        town.Drag("bertil").Onto("flying-broom").Drag("flying-broom").To(2900, -60).Wait(1).Expect("flying-broom").At(2900, 307);
        town.Drag("bertil").ToAFreeSpot().Wait(2);

        // The drawer has fetched the rider into another room meanwhile.
        town.Drag("bertil").Onto("flying-broom").Drag("flying-broom").To(2900, 500).Wait(2);
        // bertil is taken out in the kitchen while the parlour was left with him on the broom. On
        // coming back the broom must find itself without a rider and sink to the floor.
        town.GoTo("apartment/kitchen").Take("bertil").ToAFreeSpot().Wait(1);
        town.GoTo("haunted/parlour").Wait(2).Expect("flying-broom").OnTheFloor();
    }
}
