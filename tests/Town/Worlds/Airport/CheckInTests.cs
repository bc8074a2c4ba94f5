/*
 * Plays the terminal station by station: scale, scanner, gate, printers, card reader, walkway,
 * plane and whale. Each test opens its own town in a using declaration, which closes it even when
 * an assertion fails. The usual path is to drop something on a station, let it settle, check its
 * holder or its reach, and check again after a Restart to see what was saved. The last theory uses
 * KillAndRestart instead, to break off in the middle of a movement. People are at scale 0.4 in the
 * plane and on the runway, and must be back at 1 once taken out.
 */
using Wuvi.Worlds.Airport.Terminal;

namespace Wuvi.Tests.Play.Worlds.Airport;

public class CheckInTests
{
    /// <summary>
    /// Terminal is a scene, while the other three are paths of a thing and its part inside that
    /// scene.
    /// </summary>
    const string Terminal = "airport/terminal", Scale = "luggage-scale/plate", Gate = "sun-gate/gate", Weight = "luggage-scale/number";

    [Fact]
    public void The_scale_shows_what_lies_on_it_also_tomorrow_and_nothing_when_that_is_gone()
    {
        using var town = Town.Open(Terminal);
        town.Expect(Weight).Reads("0.00");
        town.Drag("red-suitcase").Onto(Scale).Settle();
        // Kept as text, since the same characters must be shown again once the teddy is gone and
        // the room is reloaded.
        string shown = town.Find<Label>(Weight).text;
        // The weight comes from the width, twenty for each unit with the fraction cut off: a width
        // of 1.56 gives 31.2 and reads as 31.
        Assert.Equal((int)(town.Find<IObject>("red-suitcase").Width * 20), town.Find<Label>(Weight).Number);
        town.UseMouse().Drag("teddy").To(1650, 755).Settle();
        Assert.True(town.Find<Label>(Weight).Number > double.Parse(shown));
        town.Drag("teddy").ToAFreeSpot().Settle().Restart().Expect(Weight).Reads(shown);
        town.Drag("red-suitcase").ToAFreeSpot().Settle().Expect(Weight).Reads("0.00");
    }

    [Fact]
    public void The_frog_sees_through_luggage_but_not_through_what_only_stands_before_it_or_is_too_large()
    {
        using var town = Town.Open(Terminal).Wait(2);
        // The three drops share x 2970. At y 990 the suitcase is too low and stays on the floor
        // before the scanner, at y 800 tarek is refused, and at y 800 the same suitcase goes into
        // the tunnel.
        town.Drag("red-suitcase").Over(2970, 990).Finger.Lift().Settle().Expect("red-suitcase").OnTheFloor();
        town.Drag("tarek").Over(2970, 800).Finger.Lift().Settle().Expect("tarek").OnTheFloor().IsWithinReach();
        town.Drag("tarek").ToAFreeSpot().Drag("red-suitcase").Over(2970, 800).Finger.Lift()
            .WaitUntil(() => town.Expect("frog-scanner").Shows("found")).Expect("red-suitcase").In("frog-scanner/tunnel");
        // The suitcase still lies in the tunnel during these three seconds, so a single sound
        // means that the scanner does not start over with it.
        town.Wait(3).Heard("scanning", times: 1);
        town.Restart().Expect("red-suitcase").In("frog-scanner/tunnel").IsWithinReach();
    }

    [Fact]
    public void An_apple_that_comes_back_onto_a_shelf_steps_aside_only_as_far_as_things_stand_there()
    {
        // The plate gets a placementRange of its own here, 0.4, so the apple and the passport have
        // to share a narrow place.
        using var town = Fixtures.OpenRoom("""
            "fixed": [ { "is": "airport/luggage-scale", "at": [1000, 905],
                         "nodes": { "plate": { "IEWeighMachine": { "placementRange": 0.4 } } } } ],
            "things": [ { "is": "food/apple", "at": [1500, 1050] }, { "is": "airport/passport", "at": [1300, 1050] } ],
            "people": [ { "is": "people/theo", "at": [1700, 1100] } ]
            """);
        town.Drag("apple").Onto(Scale).Settle().Restart().Drag("apple").HoldOver("theo/Mouth_Script", 5).LetGo();
        // Nobody drags the apple back. It returns by itself while the passport already lies on the
        // scale, which is why the test waits for it.
        town.Drag("passport").Onto(Scale).Settle().WaitUntil(() => town.Expect("apple").In(Scale)).Settle();
        // Taken only after Settle, when nothing moves any more. The places the two things found
        // must be the same after leaving and coming back.
        var story = town.Story();
        town.LeaveAndReturn().AssertStoryIs(story);
    }

    [Theory]
    [InlineData(Scale, "apple", "red-suitcase")]
    [InlineData(Scale, "red-suitcase", "hat-case")]
    [InlineData("croc-trolley/trolley", "apple", "bass-case")]
    [InlineData("croc-trolley/trolley", "striped-bag", "rucksack")]
    public void What_was_there_first_is_found_beside_or_before_what_comes_next_also_tomorrow(string holder, string first, string next)
    {
        using var town = Town.Open(Terminal).Wait(1).Drag(first).Onto(holder).Settle().Drag(next).Onto(holder).Settle();
        // Day 0 checks the room as it was played. The iterator then restarts, and day 1 checks it
        // as it was loaded.
        for (int day = 0; day < 2; day++, town.Restart().Wait(1))
            foreach (string thing in new[] { first, next }) town.Expect(thing).In(holder).IsWithinReach();
    }

    [Fact]
    public void However_many_suitcases_are_put_on_the_scale_each_is_found_again()
    {
        using var town = Town.Open(Terminal);
        string[] luggage = ["moon-trunk", "bee-case", "hat-case", "red-suitcase", "striped-bag", "rucksack"];
        foreach (string suitcase in luggage) town.Drag(suitcase).Onto(Scale).Settle();
        foreach (string suitcase in luggage) town.Expect(suitcase).IsWithinReach();
        // Bags that found no room on the plate have another parent or none, and do not count
        // towards the weight.
        float width = luggage.Select(town.Find<IObject>).Where(bag => bag.Parent?.Name == "plate").Sum(bag => bag.Width);
        // Each bag loses its fraction separately, less than 1 for each, so the sum may fall below
        // the total width times 20. Three bags of 1.56 weigh 93 and not 93.6. The lower bound
        // allows for this loss on all six bags, even if fewer lie there.
        Assert.InRange(town.Find<Label>(Weight).Number, width * 20 - luggage.Length, width * 20 + 1);
    }

    [Fact]
    public void The_gate_looks_at_one_after_the_other()
    {
        using var town = Town.Open(Terminal);
        town.Drag("tarek").Onto(Gate).Settle().Expect("tarek").In(Gate);
        town.Expect(Gate).Plays("anim1");
        // Tarek still stands in the gate, so jonne must end up on the floor. She gets in further
        // down, once he is out and the gate plays anim0 again.
        town.Drag("jonne").Over(3440, 760).Finger.Lift().Settle().Expect("jonne").OnTheFloor();
        town.Restart().Expect("tarek").In(Gate);
        town.Drag("tarek").ToAFreeSpot().Settle().Expect(Gate).Plays("anim0");
        town.Drag("jonne").Onto(Gate).Settle().Expect("jonne").In(Gate);
    }

    [Fact]
    public void The_toucan_gives_a_pass_for_each_tap_and_the_floor_never_fills_up()
    {
        using var town = Town.Open(Terminal);
        town.Tap("toucan-printer").WaitUntil(() => town.Expect("newest boarding-pass").OnTheFloor().IsWithinReach());
        for (int tap = 0; tap < 12; tap++) town.Tap("toucan-printer").Wait(1.2f);
        // After thirteen taps only five to eight passes may be left, so older ones have to go
        // while the child still has several to play with.
        Assert.InRange(town.HowMany("boarding-pass"), 5, 8);
    }

    [Fact]
    public void For_a_ticket_the_plane_opens_its_door()
    {
        using var town = Town.Open(Terminal).Tap("toucan-printer").Wait(2);
        town.Drag("newest boarding-pass").To(4500, 650).Wait(1).Heard("steward-bell").Expect("boarding-plane/door").InState(1);
        // The pass is used up by the plane and does not fall to the floor.
        Assert.Equal(0, town.HowMany("boarding-pass"));
    }

    [Fact]
    public void The_other_machine_prints_the_journey_that_was_on_its_screen_and_shows_the_first_only_once()
    {
        using var town = Town.Open(Terminal);
        var machine = town.Find<IOTicketMachineAdvance>("trip-machine");
        List<int> shown = [];
        for (int second = 0; second < 20; second++)
        {
            // An index of -1 means that the sprite is not in the list. If a sprite were listed
            // twice, its later place would count.
            int now = machine.spritesOfTicket.FindLastIndex(sprite => sprite == machine.displayRenderer.sprite);
            // Notes only changes, since one picture stays on for several samples. The default of
            // -1 keeps an unknown sprite from becoming the first entry.
            if (shown.LastOrDefault(-1) != now) shown.Add(now);
            town.Wait(1);
        }
        int first = shown.IndexOf(1);
        // Counted from the first 1, so it does not matter how long picture 0 was up. After 4 comes
        // 1 and not 0: a run of 0, 1, 2, 3, 4, 1, 2, 3 passes.
        Assert.Equal([1, 2, 3, 4, 1, 2, 3], shown.Skip(first).Take(7));

        string seen = machine.ticket!.Guid;
        town.WaitUntil(() => machine.ticket!.Guid != seen, "the next journey").Wait(1.7f);
        // Read again just before the tap, because the screen may go on to another journey while
        // the ticket is printed.
        seen = machine.ticket!.Guid;
        town.Tap("trip-machine").Wait(2.5f);
        Assert.Single(town.Things, thing => thing.PrefabGuid == seen);
    }

    [Fact]
    public void The_card_reader_remembers_its_price()
    {
        using var town = Town.Open(Terminal).Tap("card-reader");
        string price = town.Find<IOPayment>("card-reader").numberText.text;
        // Whole amounts from $1.00 to $9999.00 without a leading zero: $7.00 passes, $0.00 and
        // $07.00 do not.
        Assert.Matches(@"^\$[1-9]\d{0,3}\.00$", price);
        Assert.Equal(price, town.Restart().Find<IOPayment>("card-reader").numberText.text);
    }

    [Fact]
    public void Whoever_steps_onto_the_walkway_gets_in_looks_out_of_the_window_and_is_large_again_when_taken_out()
    {
        using var town = Town.Open(Terminal);
        foreach (string traveller in (string[])["tarek", "jonne"])
            town.Drag(traveller).Over(3850, 800).Finger.Lift().Wait(12).Expect(traveller).In("boarding-plane/seats").IsWithinReach();
        town.Expect("boarding-plane/door").InState(1);
        // More than one unit apart, so that the second traveller does not cover the first at the
        // window.
        Assert.True(Math.Abs(town.Find<IObject>("tarek").Position.X - town.Find<IObject>("jonne").Position.X) > 1);

        town.Restart().Expect("tarek").In("boarding-plane/seats");
        Assert.Equal(0.4f, town.Wait(1.5f).Find<IObject>("tarek").LocalScale.X, 0.01f);
        town.Drag("tarek").ToAFreeSpot().Wait(2).Expect("tarek").OnTheFloor();
        Assert.Equal(1, town.Find<IObject>("tarek").LocalScale.X, 0.01f);
    }

    [Theory]
    [InlineData(4320, 700)]
    [InlineData(4320, 640)]
    [InlineData(4460, 640)]
    [InlineData(4780, 680)]
    public void Who_is_let_go_on_the_planes_door_or_a_window_is_inside_by_finger_and_by_mouse(float x, float y)
    {
        using var town = Town.Open(Terminal);
        town.Drag("tarek").Over(x, y).Finger.Lift().Wait(2).Expect("tarek").In("boarding-plane/seats").IsWithinReach();
        // Tarek already sits inside, so the mouse is also tried with a plane that is not empty.
        town.UseMouse().Drag("jonne").To(x, y).Wait(2).Expect("jonne").In("boarding-plane/seats");
    }

    [Fact]
    public void Three_passengers_have_a_window_each_and_nobody_falls_out_when_five_more_get_in()
    {
        using var town = Town.Open(Terminal);
        string[] first = ["jonne", "tarek", "livia"], others = ["mia", "hugo", "lea", "greta", "kit"];
        foreach (string passenger in first) town.Drag(passenger).To(4304, 860).Wait(1);
        // Sorted, because the order of the seats need not be the order of boarding. The check
        // below then compares neighbours only.
        float[] places = [.. first.Select(passenger => town.Find<IObject>(passenger).Position.X).Order()];
        Assert.True(places[1] - places[0] > 1.5f && places[2] - places[1] > 1.5f, $"they are at {string.Join(", ", places)}");

        foreach (string passenger in others) town.Take(passenger).To(4304, 860).Wait(1);
        town.Wait(2);
        // With eight aboard, the wide spacing is no longer asked for, only that everybody still
        // has a seat.
        foreach (string passenger in first.Concat(others)) town.Expect(passenger).In("boarding-plane/seats");
    }

    [Fact]
    public void The_plane_waits_for_whoever_is_still_on_the_walkway()
    {
        using var town = Town.Open(Terminal);
        // The ride takes longer than these three seconds, so tarek is still under way when the
        // plane is tapped. He must arrive in the cabin with it and not be left in the terminal.
        town.Drag("tarek").Over(3850, 800).Finger.Lift().Wait(3).Tap("boarding-plane/hull")
            .WaitUntil(() => town.SceneName == "airport/cabin", "all are in the cabin").Settle().Wait(4).Expect("tarek").OnTheFloor();
    }

    [Fact]
    public void What_the_whale_found_on_its_tongue_yesterday_is_swallowed_once()
    {
        using var town = Town.Open(Terminal);
        // The restart comes one second after the drop, so the whale has to deal with a toy that it
        // finds on its tongue when the room is loaded.
        town.Drag("teddy").Over(5690, 700).Finger.Lift().Wait(1).Restart()
            .WaitUntil(() => town.Expect("teddy").OnTheFloor().IsWithinReach());
    }

    [Fact]
    public void A_toy_on_the_runway_is_brought_back_and_a_person_there_is_small()
    {
        using var town = Town.Open(Terminal);
        town.Drag("teddy").Over(4900, 820).Finger.Lift().Wait(2).Expect("teddy").OnTheFloor().IsWithinReach();
        // The same runway treats the two differently: the teddy is carried back to the floor,
        // while tarek stays as a child of the runway.
        town.Drag("tarek").Over(4940, 830).Finger.Lift().Wait(2).Expect("tarek").In("boarding-plane/runway").IsWithinReach();
        Assert.Equal(0.4f, town.Find<IObject>("tarek").LocalScale.X, 0.01f);
    }

    /// <summary>
    /// Each row names who is let go, where, and how many seconds later the game is killed. The
    /// whale at 5690 comes twice, to catch an early and a late moment.
    /// </summary>
    [Theory]
    [InlineData("tarek", 3850, 800, 3.5f)]
    [InlineData("tarek", 5240, 700, 1.2f)]
    [InlineData("tarek", 4200, 800, 0.2f)]
    [InlineData("tarek", 3440, 780, 0.1f)]
    [InlineData("teddy", 5240, 760, 1.2f)]
    [InlineData("teddy", 5690, 700, 1)]
    [InlineData("teddy", 5690, 700, 5)]
    [InlineData("teddy", 2970, 800, 0.1f)]
    [InlineData("teddy", 2300, 700, 1)]
    public void Who_closes_the_window_in_the_middle_finds_everybody_and_everything_once_and_in_sight(
        string rider, float x, float y, float after)
    {
        using var town = Town.Open(Terminal);
        // The 14 seconds give whatever was interrupted time to run to its end before anybody is
        // counted.
        town.Drag(rider).Over(x, y).Finger.Lift().Wait(after).KillAndRestart().Wait(14);
        Assert.Equal(1, town.HowMany(rider));
        town.Expect(rider).IsWithinReach();
        town.Drag(rider).ToAFreeSpot().Wait(2).Expect(rider).OnTheFloor();
        // Taking the rider out by hand must bring back full size, also for a person who was loaded
        // small in the plane.
        Assert.Equal(1, town.Find<IObject>(rider).LocalScale.X, 0.01f);
    }
}
