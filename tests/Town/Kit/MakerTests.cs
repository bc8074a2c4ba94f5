/*
 * Tests the machines that make things: vending machine, printers, copier, scanner, and the bowl
 * and basket that hand out food. Makers opens the workshop scene after its silent start and gives
 * PullFrom for drawing something out of a bowl in one movement. The tests tap a machine, wait a
 * stated time, and count or locate what it made, often with a restart in between. Their waits are
 * tied to how long the machines work, so a change in a clip's length can upset them.
 */
using Wuvi.Kit.Machines;

namespace Wuvi.Tests.Play.Kit;

static class Makers
{
    /// <summary>The scene, once its silent start is over.</summary>
    public static Playtime Open() => Town.Open("workshop/machines").Wait(2.5f);

    /// <summary>Presses a bowl, and answers what the finger then holds.</summary>
    public static Carrying PullFrom(this Playtime town, string source)
    {
        // The finger stays down after the press. Value throws if the source cannot be reached, and
        // Single throws unless exactly one thing is selected, so a failed pull stops the test
        // here.
        town.Hand.Press(town.TryReach(town.Find<IObject>(source), toCarry: true)!.Value);
        return new(town, town.Hand, town.Things.Single(thing => thing.IsSelected));
    }
}

public class OutputSlotTests
{
    /// <summary>
    /// Each pair names a machine and the thing it makes; a new machine with one output place joins
    /// three theories by a line here.
    /// </summary>
    public static TheoryData<string, string> Machines =>
        new() { { "vending-machine", "juice" }, { "picture-printer", "boat-picture" }, { "ticket-printer", "ticket" } };

    [Theory]
    [MemberData(nameof(Machines))]
    public void A_busy_or_full_machine_says_no_and_gives_the_next_when_the_last_is_taken(string machine, string thing)
    {
        using var town = Makers.Open();
        // The second tap falls while the machine is at work and is refused once; the first thing
        // still arrives.
        town.Tap(machine).Tap(machine).Heard("wrong", times: 1).Wait(2).Expect(thing).In(machine).IsWithinReach();
        // Now the machine is idle but its place is taken, so this tap is refused too and the count
        // stays at 1.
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
        var rest = town.Find<IObject>(thing).Position;
        // The moments are spread over the making, from just begun to finished, so that the restart
        // cuts it off at different stages.
        foreach (float seconds in (float[])[0.05f, 0.7f, 1.15f, 1.3f, 2])
        {
            // The last thing goes into the dustbin first, so the 1 counted after the restart must
            // be the one just begun.
            town.Drag(thing).Onto("dustbin").Tap(town.Find<IObject>(machine)).Wait(seconds);
            Assert.Equal(1, town.Restart().HowMany(thing));
            // This tap meets a place that is already filled, so it must neither make a second
            // thing nor block the first.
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
        // Each way of leaving gets a town of its own, opened and disposed within the loop, so the
        // second does not start from what the first left behind.
        foreach (var leave in (Func<Playtime, Playtime>[])[town => town.LeaveAndReturn(), town => town.Restart()])
        {
            using var town = Town.Open(scene).Wait(2.5f);
            Script.Play(town, steps);
            // The slot must still be empty here, or the test would not catch the machine in the
            // middle of its work.
            Assert.Null(town.Find<OutputSlot>(machine).Thing);
            Assert.NotNull(leave(town).Find<OutputSlot>(machine).Thing);
        }
    }

    [Theory]
    [MemberData(nameof(Machines))]
    public void A_machine_goes_on_after_it_was_hidden_at_work_or_its_thing_vanished(string machine, string thing)
    {
        using var town = Makers.Open();
        // The machine is switched off 0.2 seconds into its work and on again a tick later, and it
        // must still accept the next tap.
        town.Tap(town.Find<IObject>(machine)).Wait(0.2f).Node(machine).SetActive(false);
        town.Tick().Node(machine).SetActive(true);
        town.Tap(machine).Wait(2).Expect(thing).IsWithinReach();
        // The thing is destroyed without being dragged out, so the slot has to notice by itself
        // that it is free.
        town.Find<IObject>(thing).DestroySceneObject();
        town.Tap(machine).Wait(2).Expect(thing).In(machine);
    }
}

public class DispenserTests
{
    [Fact]
    public void The_vending_machine_gives_what_its_dial_says_a_moment_later_and_that_is_eaten_for_good()
    {
        using var town = Makers.Open();
        town.Tap("vending-machine/dial").Tap("vending-machine/dial").Tap(town.Find<IObject>("vending-machine")).Heard("vending");
        // Right after the tap the cupcake is there but out of reach; a second later the machine
        // plays anim0, and anim1 once it is taken.
        town.Expect("cupcake").IsShutAway();
        town.Wait(1).Expect("vending-machine").Plays("anim0");
        town.Drag("cupcake").ToAFreeSpot().Expect("vending-machine").Plays("anim1");
        town.Restart().Drag("cupcake").Onto("zoe/Mouth_Script").Wait(8).Expect("cupcake").IsGone();
    }

    [Fact]
    public void A_tap_on_a_snack_in_the_window_gives_that_one_and_tapped_out_it_does_not_cover_the_next()
    {
        using var town = Makers.Open();
        town.Tap("vending-machine/cupcake").Wait(1).Tap("cupcake").Tap("vending-machine/juice").Wait(1).Tap("juice");
        town.Tap("vending-machine/milk").Expect("milk").In("vending-machine");
        // Juice and cupcake were tapped out of the machine before; the juice must cover neither
        // the cupcake nor the milk that still waits in the machine.
        Assert.False(town.Newest("juice").IsOverlapAABB(town.Newest("milk")) || town.Newest("juice").IsOverlapAABB(town.Newest("cupcake")));
    }

    [Fact]
    public void Without_a_dial_chance_chooses_and_what_is_taken_comes_off_upright_at_its_own_size()
    {
        // The box is flipped on purpose: a thing taken from a mirrored machine must still end up
        // with scale 1 and no rotation.
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "test/box", "at": [500, 910], "flip": true }] """, ("test/box.json", """
            { "drawing": "machines/vending-machine", "BottleGenerator": { "bottles": ["food/apple", "food/pear"] },
              "nodes": { "bottleParent": { "box": [-160, -186, 214, 130], "OutputSlot": {} } } }
            """));
        for (int i = 0; i < 8; i++) town.Tap("box").Drag(town.Find<OutputSlot>("box").Thing!).ToAFreeSpot();
        // Eight draws from a list of two must bring up both kinds, and nothing else may be in the
        // room.
        Assert.Equal(["apple", "pear"], town.Things.Select(thing => thing.Name).Distinct().Order());
        Assert.All(town.Things, thing => Assert.Equal((Vector2.One, 0f), (thing.LocalScale, thing.LocalRotation)));
    }

    [Fact]
    public void A_dial_with_more_states_than_there_are_things_is_told_when_the_scene_loads_and_still_gives_something()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "machines/vending-machine", "at": [500, 910], "BottleGenerator": { "bottles": ["food/pear"] } }]
            """);
        // RemoveAll returns how many messages it took out, so this checks that there was exactly
        // one and clears it from the list.
        Assert.Equal(1, town.Errors.RemoveAll(error => error.Contains("needs 4")));
        // The dial is moved on although there is only one thing to give, and the pear must come
        // all the same.
        town.Tap("vending-machine/dial").Tap("vending-machine").Expect("pear").In("vending-machine");
    }

    [Fact]
    public void The_arrows_go_round_both_ways_and_the_go_button_prints_the_picture_in_the_window_into_the_tray()
    {
        using var town = Makers.Open();
        // One step left from the start goes round to 3; the two steps right then lead by way of 0
        // to 1, which the restart must keep.
        town.Tap("picture-printer/left").Expect("picture-printer/chooser").InState(3);
        town.Tap("picture-printer/right").Tap("picture-printer/right").Restart();
        town.Tap(town.Find<IObject>("picture-printer/go")).Wait(0.6f).Expect("flower-picture").IsGone();
        town.WaitUntil(() => town.Expect("flower-picture").At(1270, 728));
        // The same sprite object is expected, so the printed picture is the one in the window and
        // not just one of that name.
        Assert.Same(town.Find<IOSimple>("flower-picture").GetSprite(), town.Find<IOChooser>("picture-printer").GetSprite());
    }

    [Fact]
    public void The_ticket_printer_counts_its_tickets_also_tomorrow()
    {
        using var town = Town.Open("workshop/machines").Wait(2.5f);
        town.Tap("ticket-printer").Wait(1).Heard("ticket-print").Expect("ticket-printer/number").Reads("01");
        // The first ticket has to be taken out before the printer can give another; the number
        // goes on from 01 to 02 despite the restart.
        town.Restart().Drag("ticket").ToAFreeSpot().Tap("ticket-printer").Wait(1).Expect("ticket-printer/number").Reads("02");
    }

    [Fact]
    public void All_digits_and_all_choices_are_ready_before_the_scene_opens()
    {
        using var town = Makers.Open();
        // These are the sprites that the layout asks for in advance, so digits and pictures not
        // yet shown must be among them.
        var ready = town.Scene.Layout!.NeedsIn(town.Stage.Content).Sprites;
        Assert.All("0123456789", digit => Assert.Contains(town.Stage.Content.Alphabet.SpriteOf(digit, 64, bold: true)!, ready));
        Assert.All(town.Find<IOChooser>("picture-printer").pictures, picture => Assert.Contains(picture, ready));
    }
}

public class CopierTests
{
    [Fact]
    public void Three_quick_taps_give_three_sheets_which_lie_in_the_tray_even_if_the_window_closes_on_their_way()
    {
        using var town = Makers.Open();
        var copier = town.Find<IObject>("copier");
        // Unlike the slot machines, the copier takes taps while it works: three taps 0.2 seconds
        // apart sound three times.
        town.Tap(copier).Wait(0.2f).Tap(copier).Wait(0.2f).Tap(copier).Heard("copying", times: 3).Expect("copier").Shows("smile");
        // The restart comes while sheets are still on their way; they must be found in the tray
        // and not where they were at that moment.
        town.Restart();
        Assert.Equal(3, town.HowMany("sheet"));
        town.Expect("sheet").In("copier").At(587, 864);
        town.Tap("copier").Wait(2).Expect("newest sheet").At(587, 864);
        town.WaitUntil(() => town.Expect("copier").Hides("smile"));
        for (int tap = 0; tap < 20; tap++) town.Tap(town.Find<IObject>("copier"));
        // Four sheets are there already, so 20 more taps would make 24, but the copier stops at 8.
        Assert.Equal(8, town.Settle().HowMany("sheet"));
    }

    [Fact]
    public void A_sheet_that_is_snatched_on_its_way_stays_where_the_child_puts_it()
    {
        using var town = Makers.Open();
        // The sheet is caught 0.2 seconds after the tap, and the 2 seconds of waiting would show
        // if the copier still pulled it to the tray.
        town.Tap(town.Find<IObject>("copier")).Wait(0.2f).Drag("sheet").To(1000, 1080).Wait(2).Expect("sheet").At(1000, 1080);
    }
}

public class ScannerTests
{
    [Fact]
    public void Whoever_is_stood_on_the_plate_is_scanned_each_time()
    {
        using var town = Makers.Open();
        for (int time = 0; time < 2; time++)
        {
            town.Drag("zoe").Onto("scanner/plate").Heard("scanning", times: 1).Expect("scanner").Shows("beam");
            // The beam has to be gone before the next round, in which Zoe is set on the plate
            // where she already stands and must be scanned again.
            town.WaitUntil(() => town.Expect("scanner").Hides("beam"));
        }
        town.Restart().Expect("zoe").On("scanner/plate");
    }

    [Fact]
    public void The_first_steps_down_for_the_second_who_gets_a_tick()
    {
        using var town = Makers.Open();
        town.Drag("zoe").Onto("scanner/plate").Drag("theo").Onto("scanner/plate").WaitUntil(() => town.Expect("scanner").Shows("tick"));
        // The plate holds one person, so Theo's arrival sends Zoe to the floor, and both places
        // survive the restart.
        town.Restart().Expect("zoe").OnTheFloor();
        town.Expect("theo").On("scanner/plate");
    }

    [Theory]
    [InlineData(400)]
    [InlineData(750)]
    [InlineData(925)]
    public void A_toy_that_is_let_go_on_it_lands_before_it(float height)
    {
        using var town = Makers.Open().Drag("duck").To(2490, height).Restart();
        // The smaller Z lies in front, so from each of the three heights the duck must end up
        // before the lamp.
        Assert.True(town.Find<IObject>("duck").Position.Z < town.Node("scanner/lamp").Position.Z);
    }
}

public class SpawnerTests
{
    [Fact]
    public void A_pull_from_the_bowl_brings_a_new_fruit_along_and_a_tap_lays_one_before_it()
    {
        using var town = Makers.Open();
        List<IObject> announced = [];
        town.Find<IOInstantiate>("fruit-bowl").OnObjectInstantiated += announced.Add;
        // The argument is worked out after the calls before it have run, so announced already
        // holds the pulled fruit when its first entry is read.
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
        // Each fruit overlaps itself, so exactly one match in the list means that it touches none
        // of the others.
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
        // The kind drawn is not known beforehand, so the newest thing is found by its highest
        // instance ID and its name is used from then on.
        string fruit = town.Things.MaxBy(thing => thing.GetInstanceID())!.Name;
        if (tomorrow) town.Restart().Restart();
        town.Drag($"newest {fruit}").Onto(end).Wait(8);
        // The count is back to what it was before the pull, and the empty trash list shows that
        // the fruit is not kept there either.
        Assert.Equal(before, town.Things.Count);
        Assert.Empty(town.Scene.Trash.list);
    }

    [Fact]
    public void The_basket_gives_eleven_then_says_no_and_is_full_again_at_the_next_visit()
    {
        using var town = Makers.Open();
        int before = town.Things.Count;
        for (int i = 0; i < 11; i++) town.PullFrom("food-basket").ToAFreeSpot();
        // None of the eleven pulls may have been refused, while the twelfth try is.
        town.Heard("wrong", times: 0).Tap("food-basket").Heard("wrong", times: 1);
        Assert.Equal(before + 11, town.Things.Count);
        // After the new visit a tap gives one more, which makes twelve above the start, since the
        // eleven already taken out are still there.
        Assert.Equal(before + 12, town.LeaveAndReturn().Tap("food-basket").Things.Count);
    }
}
