/*
 * Checks machines that make a thing and lay it into an `OutputSlot`, where it blocks the next one
 * until it is taken. The theories share the table `Machines` and disturb the work by taps,
 * restarts, leaving, hiding and destroying, then count the things and look where they lie.
 */
using Wuvi.Kit.Machines;

namespace Wuvi.Tests.Play.Kit;

public class OutputSlotTests
{
    /// <summary>
    /// Each machine with the name of what it makes.
    /// </summary>
    public static TheoryData<string, string> Machines =>
        new() { { "vending-machine", "juice" }, { "picture-printer", "boat-picture" }, { "ticket-printer", "ticket" } };

    [Theory]
    [MemberData(nameof(Machines))]
    public void A_busy_or_full_machine_says_no_and_gives_the_next_when_the_last_is_taken(string machine, string thing)
    {
        using var town = Makers.Open();
        // The second tap meets a busy machine, the third below a full one. Each `Heard` counts
        // anew, hence 1 both times.
        town.Tap(machine).Tap(machine).Heard("wrong", times: 1).Wait(2).Expect(thing).In(machine).IsWithinReach();
        town.Tap(machine).Heard("wrong", times: 1).Wait(2);
        Assert.Equal(1, town.HowMany(thing));
        town.Drag(thing).ToAFreeSpot().Tap(machine).Wait(2).Heard("wrong", times: 0).Expect($"newest {thing}").In(machine);
        Assert.Equal(2, town.HowMany(thing));
    }

    [Theory]
    [MemberData(nameof(Machines))]
    public void A_restart_at_any_moment_loses_nothing_doubles_nothing_and_jams_nothing(string machine, string thing)
    {
        using var town = Makers.Open();
        town.Tap(machine).Wait(2);
        // Where an undisturbed thing comes to rest, as the measure for those made across a
        // restart.
        var rest = town.Find<IObject>(thing).Position;
        foreach (float seconds in (float[])[0.05f, 0.7f, 1.15f, 1.3f, 2])
        {
            // The old thing goes away first, so the slot is free and the restart falls into the
            // making, or just after it.
            town.Drag(thing).Onto("dustbin").Tap(town.Find<IObject>(machine)).Wait(seconds);
            Assert.Equal(1, town.Restart().HowMany(thing));
            town.Tap(machine).Wait(2).LeaveAndReturn().Expect(thing).In(machine).IsWithinReach();
            Assert.Equal(1, town.HowMany(thing));
            Assert.True(Vector3.Distance(rest, town.Find<IObject>(thing).Position) < 0.01f, $"it lies elsewhere after {seconds} s");
        }
    }

    [Theory]
    [InlineData("daycare/playroom", "food-machine",
        "click food-machine/mainCatSelectBtn; click food-machine/subCatSelectBtn; click food-machine/foodItemSpawnBtn")]
    [InlineData("hotel/lobby", "softy-machine", "tap softy-machine; wait 1; tap softy-machine/rose")]
    [InlineData("space/robot-shop", "robot-picker", "tap robot-picker")]
    public void What_a_machine_is_making_when_the_child_leaves_is_found_there(string scene, string machine, string steps)
    {
        foreach (var leave in (Func<Playtime, Playtime>[])[town => town.LeaveAndReturn(), town => town.Restart()])
        {
            using var town = Town.Open(scene).Wait(2.5f);
            Script.Play(town, steps);
            // If the thing were already there, finding it after the return would prove nothing.
            Assert.Null(town.Find<OutputSlot>(machine).Thing);
            Assert.NotNull(leave(town).Find<OutputSlot>(machine).Thing);
        }
    }

    [Theory]
    [MemberData(nameof(Machines))]
    public void A_machine_goes_on_after_it_was_hidden_at_work_or_its_thing_vanished(string machine, string thing)
    {
        using var town = Makers.Open();
        // Hidden 0.2 s into the work and shown again a tick later; the machine must not stay busy
        // for ever.
        town.Tap(town.Find<IObject>(machine)).Wait(0.2f).Node(machine).SetActive(false);
        town.Tick().Node(machine).SetActive(true);
        town.Tap(machine).Wait(2).Expect(thing).IsWithinReach();
        // Destroyed, not taken out, and still the slot has to count as free.
        town.Find<IObject>(thing).DestroySceneObject();
        town.Tap(machine).Wait(2).Expect(thing).In(machine);
    }
}
