/*
 * Plays the airplane cabin with a scripted finger and checks where people and things end up. xUnit
 * builds a new instance for each test, so the field opens a fresh town each time and Dispose
 * closes it. A test chains gestures, lets game time pass with Wait or Settle, and then asks
 * through Expect or Find. What is checked after a Restart must have come through saving and
 * loading. The last test moves on to the hangar.
 */
using Wuvi.Kit.Holders;
using Wuvi.Worlds.Airport.Cabin;
using Wuvi.Worlds.Airport.Hangar;

namespace Wuvi.Tests.Play.Worlds.Airport;

public sealed class CabinTests : IDisposable
{
    readonly Playtime town = Town.Open("airport/cabin").Wait(1);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Whoever_is_put_onto_the_slide_lands_in_the_terminal_and_boards_again()
    {
        town.Look(1400).Drag("rafael").Onto("sky-slide/climb").WaitUntil(() => town.SceneName == "airport/terminal", "he is down").Settle()
            .Wait(6);
        town.Expect("rafael").OnTheFloor().IsWithinReach();
        Assert.Equal(1, town.Find<IObject>("rafael").LocalScale.Y, 0.01f);
        town.Restart().Wait(2).Expect("rafael").OnTheFloor().IsWithinReach();
        town.Tap("boarding-plane/hull").Wait(3);
        town.GoTo("airport/cabin").Tap("sky-slide").WaitUntil(() => town.SceneName == "airport/terminal", "the child is down");
        // The child has changed scenes several times by now. One copy means that he was neither
        // left behind in a scene and made again in the next, nor lost.
        Assert.Equal(1, town.HowMany("rafael"));
    }

    [Fact]
    public void Small_things_are_stowed_in_the_bins_and_ride_along()
    {
        town.Look(700).Tap("bin-2/door").Wait(1).Drag("cloud-lamb").Onto("bin-2/bin").Wait(1).Expect("cloud-lamb").In("bin-2/bin");
        town.Drag("glass").Onto("bin-2/bin").Heard(Refusal.Sound).Wait(1);
        // A null Parent passes as well, so the glass may lie anywhere but directly in a bin.
        Assert.IsNotType<IEAirplaneShelf>(town.Find<IObject>("glass").Parent);
        town.Tap("bin-2/door").Wait(1).Expect("cloud-lamb").IsShutAway();
        town.Restart().Wait(1).Look(700).Tap("bin-2/door").Wait(1).Expect("cloud-lamb").In("bin-2/bin");
    }

    [Fact]
    public void The_pilots_wheel_turns_in_a_hand_and_the_view_stays()
    {
        var wheel = town.Drag("flight-deck/yoke");
        // Read after the wheel is taken and before it is moved, so the exact comparison below
        // shows that the pull itself does not scroll the view.
        float view = town.LookingAt;
        wheel.Over(3800, 870);
        town.Expect("flight-deck/yoke").Plays("pulled");
        Assert.Equal(view, town.LookingAt);
    }

    [Fact]
    public void A_shut_bin_opens_for_what_belongs_into_it()
    {
        town.Look(700).Drag("fox-bag").To(330, 300).Wait(1).Expect("fox-bag").In("bin-1/bin");
        town.Expect("bin-1/door").InState(1);
    }

    [Fact]
    public void A_small_table_has_room_for_one_thing_after_the_other()
    {
        // The receiver runs before the argument, so EmptyTable() checks the table when the lamb is
        // already in the hand but not yet put down.
        town.Look(700).Drag("cloud-lamb").Onto(EmptyTable()).Wait(1).Drag("pet-box").Onto(LastTable()).Wait(1);
        Assert.Equal((LastTable(), null), (town.Find<IObject>("cloud-lamb").Parent, town.Find<IObject>("pet-box").Parent));
        town.Drag("cloud-lamb").ToAFreeSpot().Wait(1).Drag("pet-box").Onto(EmptyTable()).Wait(1).Restart();
        Assert.Equal(LastTable(), town.Find<IObject>("pet-box").Parent);

        // Searches anew at each call, because after a Restart the table has to come from the newly
        // loaded room.
        IOSmallTable LastTable() => town.Things.OfType<IOSmallTable>().MaxBy(table => table.Position.X)!;

        IOSmallTable EmptyTable()
        {
            Assert.False(LastTable().ISChild());
            return LastTable();
        }
    }

    [Fact]
    public void Low_before_the_table_a_thing_lands_at_its_foot_and_on_top_it_stays_there()
    {
        var table = town.Look(1900).Find<IETable>("jet-table/table");
        var snack = town.Find<IObject>("croissant");
        town.Drag(snack).To(1760, 880).Wait(1);
        Assert.Null(snack.Parent);
        Assert.Equal(table.Bottom, snack.Bottom, 0.05f);
        // The smaller Z is in front, so the snack is not hidden behind the table.
        Assert.True(snack.Position.Z < table.Node.Position.Z);

        town.Drag(snack).Onto("jet-table/left").Wait(1).Drag("moon-cookie").Onto("jet-table/right").Wait(1);
        town.Restart().Expect("croissant").In("jet-table/left");
        town.Expect("moon-cookie").In("jet-table/right");
    }

    [Fact]
    public void While_a_room_is_furnished_the_table_still_takes_things()
    {
        foreach (string furniture in (string[])["jet-table", "row-2"])
            town.Find<IEntity>(furniture).Node.GetAbove<IOWrapper>()!.InitInCreateMode();
        // Both must be false: neither the table nor its top may rest in this mode, while the chair
        // below does.
        Assert.False(town.Find<IETable>("jet-table/table").IsResting || town.Find<IETableTop>("jet-table/left").IsResting);
        Assert.True(town.Find<IOChair>("row-2/seat0").IsResting);
    }

    [Fact]
    public void The_tool_stand_holds_one_mender_and_nothing_else()
    {
        town.GoTo("airport/hangar").Wait(1).Look(3300).Expect("mender").In("tool-stand/stand");
        town.Drag("dust-cloth").Onto("tool-stand/stand").Wait(1);
        // The name is read through a null check, so lying on the floor without a parent passes
        // too.
        Assert.NotEqual("stand", town.Find<IObject>("dust-cloth").Parent?.Name);
        town.Drag("mender").ToAFreeSpot().Wait(1);
        Assert.True(town.Find<IEToolStand>("tool-stand/stand").IsSlotAvailable());
        town.Restart().Look(3300).Expect("mender").OnTheFloor();
        town.Drag("mender").Onto("tool-stand/stand").Wait(1).Restart().Expect("mender").In("tool-stand/stand");
    }
}
