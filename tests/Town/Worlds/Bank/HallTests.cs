/*
 * Plays the bank hall: cash machine, note counter, rate board, ticket machine, robot, cheque book
 * and golden egg. No state is shared between tests; each opens its own town, through Open or
 * directly, and disposes of it when the test ends. Restart or a walk out of the room and back
 * comes in the middle of several chains, to tell what is kept from what begins anew with a visit.
 */
using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Stacks;
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Bank;

namespace Wuvi.Tests.Play.Worlds.Bank;

public class HallTests
{
    static Playtime Open() => Town.Open("bank/hall").Wait(2.5f);

    /// <summary>
    /// Notes that still stick in the machine's slots are not among the things: after the first of
    /// four is pulled out this gives 1.
    /// </summary>
    static int Notes(Playtime town) => town.Things.Count(thing => thing.PrefabGuid.StartsWith("bank/note-"));

    [Fact]
    public void The_cash_machine_gives_one_note_from_each_slot_and_only_then_counts_out_the_next()
    {
        using var town = Open().Tap("cash-machine").Wait(2.5f).Heard("counting-out");
        for (int slot = 0; slot < 4; slot++)
        {
            // State 1 means that notes are still in the slots. The machine refuses with a single
            // sound until the fourth is out, then goes to state 0.
            town.Tap("cash-machine").Heard("wrong", times: 1).Expect("cash-machine").InState(1);
            town.PullFrom($"cash-machine/slot{slot}").ToAFreeSpot().Wait(0.3f);
            Assert.Equal(slot + 1, Notes(town));
            Assert.Equal(1, town.HowMany(new[] { "note-green", "note-blue", "note-rose", "note-gold" }[slot]));
        }
        town.Expect("cash-machine").InState(0);
        // Notes that were counted out but not taken are gone after the room is left, so the total
        // stays at 4.
        town.Tap("cash-machine").Wait(2.5f).LeaveAndReturn().Expect("cash-machine").InState(0);
        Assert.Equal(4, Notes(town));
        town.Tap("cash-machine").Wait(2.5f).PullFrom("cash-machine/slot2").ToAFreeSpot();
        Assert.Equal(5, Notes(town));
    }

    [Fact]
    public void What_would_hang_behind_the_counter_stands_on_it_also_while_the_teller_has_an_arm_raised()
    {
        using var town = Town.Open("bank/hall");
        town.Drag("briefcase").Onto("wilma/RHand_Script").Expect("briefcase").On("counter/top");
    }

    [Fact]
    public void The_counter_counts_a_bundle_gives_it_back_and_refuses_coins()
    {
        using var town = Open().Drag("penny").Onto("note-counter");
        town.Expect("note-counter/text").Reads(".....");
        town.Drag(Bundle()).Onto("note-counter").Wait(2);
        AssertCounted();
        string count = town.Find<Label>("note-counter/text").text;
        town.Restart().Expect("note-counter/text").Reads(count);
        // A second bundle in the two seconds after the first is not forgotten with it.
        town.Drag(Counted()).ToAFreeSpot().Drag(Bundle()).Onto("note-counter").Wait(3);
        AssertCounted();
        town.Drag(Counted()).To(2100, 1080).Wait(2).Expect("note-counter/text").Reads(".....");

        // The upper one of those on the counter.
        IObject Bundle() => town.Things.OfType<IOStack>()
            .First(pile => pile is { stackCategory: StackObjects.NoteBudles, childObj: null, Parent.Name: "top" or "notes" });
        IObject Counted() => town.Things.Single(thing => thing.Parent is CashCounting_Machine);
        void AssertCounted() => Assert.InRange(town.Find<Label>("note-counter/text").Number, 80, 99);
    }

    [Fact]
    public void The_board_turns_to_other_countries_and_its_arrows_tell_the_truth()
    {
        using var town = Open();
        var board = town.Find<CurrencyBoard>("rate-board");
        for (int turn = 0; turn < 12; turn++)
        {
            town.Expect("rate-board/country0").Reads(turn % 2 == 0 ? "IDR" : "PESO");
            town.Expect("rate-board").Shows(turn % 2 == 0 ? "flagA4" : "flagB4").Hides(turn % 2 == 0 ? "flagB4" : "flagA4");
            for (int row = 0; row < 5; row++)
            {
                var (rate, moved) = (board.currentvalue[row].Number, board.variablevalue[row].Number);
                Assert.NotEqual(board.uparrow[row].ActiveSelf, board.downarrow[row].ActiveSelf);
                // An up arrow allows a second value from the rate to 98, a down arrow from 2 to
                // one below the rate. With a rate of 50 that is 50 to 98 or 2 to 49.
                Assert.InRange(moved, board.uparrow[row].ActiveSelf ? rate : 2, board.uparrow[row].ActiveSelf ? 98 : rate - 1);
            }
            town.Tap("rate-board");
        }
    }

    [Fact]
    public void Tickets_come_in_their_order_one_at_a_time_until_there_are_no_more()
    {
        using var town = Open();
        for (int number = 1; number <= 6; number++)
        {
            town.Tap("ticket-machine").Wait(2).Tap("ticket-machine").Heard("wrong", times: 1)
                .Expect("ticket-machine/mytext").Reads($"{number}");
            // Each ticket gets its own place, from 430 for the first to 1080 for the sixth, which
            // also clears the machine for the next.
            town.Drag($"ticket-{number}").To(300 + 130 * number, 1090);
        }
        for (int more = 0; more < 2; more++)
            town.Tap("ticket-machine").Wait(2).Heard("wrong", times: 1).Expect("ticket-machine/mytext").Reads("....");
        Assert.Equal(0, town.HowMany("ticket-moon"));
        town.LeaveAndReturn().Tap("ticket-machine").Wait(2);
        // A new visit starts the numbers again, so a second ticket-1 joins the one put aside
        // before.
        Assert.Equal(2, town.HowMany("ticket-1"));
    }

    [Fact]
    public void The_robot_rides_from_pad_to_pad_and_does_the_last_wish_afterwards()
    {
        using var town = Open();
        var robot = town.Find<IEPathFollowRobot>("robot");
        float home = robot.robot.Position.X;
        town.Drag("counter-bell").Onto("robot/tray");
        // The robot is on its way to pad 3 when the wishes for 1 and 4 come. The last one wins:
        // had it obeyed 1 as well, the list would show it turning back after 3.
        town.Tap(robot.diases[3]).Wait(1).Tap(robot.diases[1]).Tap(robot.diases[4]);
        List<int> visited = [0];
        town.WaitUntil(() => Passes(4), "the robot is at the last pad");
        Assert.Equal([0, 1, 2, 3, 4], visited);
        town.WaitUntil(() => town.Expect("pad-4").Hides("glow")).Expect("counter-bell").In("robot/tray");
        Assert.Equal(robot.diases[4].Position.Z - 0.1f, robot.robot.Position.Z, 3);
        town.Expect("pad-1").Shows("glow");

        town.Restart().Expect("counter-bell").In("robot/tray");
        // Looked up again, as the earlier reference belongs to the session that has ended.
        robot = town.Find<IEPathFollowRobot>("robot");
        Assert.Equal(4, robot.CurrentDias);
        town.Tap(robot.diases[0]).WaitUntil(() => robot.CurrentDias == 0, "the robot is at home")
            .WaitUntil(() => town.Expect("pad-1").Hides("glow"));
        Assert.Equal(home, robot.robot.Position.X, 3);

        bool Passes(int last)
        {
            // WaitUntil calls this again and again, and each change of pad is added to the list.
            // The list must not be empty, hence the 0 it starts with.
            if (visited[^1] != robot.CurrentDias) visited.Add(robot.CurrentDias);
            return robot.CurrentDias == last;
        }
    }

    [Fact]
    public void The_shelf_calls_the_robot_and_sends_it_home()
    {
        using var town = Open();
        var robot = town.Find<IEPathFollowRobot>("robot");
        town.Drag("counter-bell").Onto("robot-shelf").Expect("counter-bell").In("robot-shelf");
        town.WaitUntil(() => robot.CurrentDias == 4, "the robot has come");
        town.Drag("counter-bell").ToAFreeSpot().WaitUntil(() => robot.CurrentDias == 0, "the robot has gone home");
    }

    [Fact]
    public void The_book_has_two_new_cheques_at_each_opening_and_keeps_none_that_was_left_in_it()
    {
        using var town = Open().Tap("account-book");
        Assert.Equal(2, town.HowMany("cheque"));
        town.Drag("newest cheque").ToAFreeSpot().Restart().Expect("account-book").IsOpen();
        Assert.Equal(2, town.HowMany("cheque"));
        town.Tap("account-book").Expect("cheque").OnTheFloor();
        // Shutting the book removes the cheque left in it; the one on the floor stays. Opening it
        // brings two more, 1 + 2 = 3.
        Assert.Equal(1, town.HowMany("cheque"));
        town.Tap("account-book");
        Assert.Equal(3, town.HowMany("cheque"));
    }

    [Fact]
    public void One_toy_hatches_from_the_golden_egg_at_each_visit()
    {
        using var town = Open();
        int things = town.Things.Count;
        town.Tap("golden-goose/egg").Tap("golden-goose/egg").Wait(2).Heard("egg-crack", times: 1);
        Assert.Equal(things + 1, town.Things.Count);
        town.Restart();
        Assert.Equal(things + 1, town.Things.Count);
        // After a return to the room the egg hatches once more; the first toy was kept, so there
        // are two more things than at the start.
        town.Drag(town.Things.Single(thing => thing.Parent is SecretToy)).ToAFreeSpot().LeaveAndReturn().Tap("golden-goose/egg").Wait(2);
        Assert.Equal(things + 2, town.Things.Count);
    }
}
