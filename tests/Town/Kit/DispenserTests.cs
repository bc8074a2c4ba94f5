/*
 * Plays vending machines and printers as a child would, by taps and drags, and checks what comes
 * out, where it lies and what is remembered. The tests open a whole town through Makers or Town,
 * or a bare room through Fixtures when a machine needs other contents. The calls on a town are
 * chained and run in the order written, so the waits between them are part of what is tested.
 * Restart closes and reopens the town in mid-chain to show that state was saved.
 */
using Wuvi.Kit.Machines;

namespace Wuvi.Tests.Play.Kit;

public class DispenserTests
{
    [Fact]
    public void The_vending_machine_gives_what_its_dial_says_a_moment_later_and_that_is_eaten_for_good()
    {
        using var town = Makers.Open();
        // Two steps of the dial select the cupcake. The tap that sells goes to the machine object
        // itself, not to its dial.
        town.Tap("vending-machine/dial").Tap("vending-machine/dial").Tap(town.Find<IObject>("vending-machine")).Heard("vending");
        town.Expect("cupcake").IsShutAway();
        town.Wait(1).Expect("vending-machine").Plays("anim0");
        // Taking the cupcake out is what moves the machine on from anim0 to anim1, so the drag
        // must come before that check.
        town.Drag("cupcake").ToAFreeSpot().Expect("vending-machine").Plays("anim1");
        town.Restart().Drag("cupcake").Onto("zoe/Mouth_Script").Wait(8).Expect("cupcake").IsGone();
    }

    [Fact]
    public void A_tap_on_a_snack_in_the_window_gives_that_one_and_tapped_out_it_does_not_cover_the_next()
    {
        using var town = Makers.Open();
        town.Tap("vending-machine/cupcake").Wait(1).Tap("cupcake").Tap("vending-machine/juice").Wait(1).Tap("juice");
        // The milk is left in the machine while cupcake and juice have been tapped out, so the
        // juice can be compared with a neighbour on either side of it in time.
        town.Tap("vending-machine/milk").Expect("milk").In("vending-machine");
        Assert.False(town.Newest("juice").IsOverlapAABB(town.Newest("milk")) || town.Newest("juice").IsOverlapAABB(town.Newest("cupcake")));
    }

    [Fact]
    public void Without_a_dial_chance_chooses_and_what_is_taken_comes_off_upright_at_its_own_size()
    {
        using var town = Fixtures.OpenRoom(""" "fixed": [{ "is": "test/box", "at": [500, 910], "flip": true }] """, ("test/box.json", """
            { "drawing": "machines/vending-machine", "BottleGenerator": { "bottles": ["food/apple", "food/pear"] },
              "nodes": { "bottleParent": { "box": [-160, -186, 214, 130], "OutputSlot": {} } } }
            """));
        // Dragging the thing away empties the slot for the next round. Both names have to turn up
        // within the eight rounds.
        for (int i = 0; i < 8; i++) town.Tap("box").Drag(town.Find<OutputSlot>("box").Thing!).ToAFreeSpot();
        Assert.Equal(["apple", "pear"], town.Things.Select(thing => thing.Name).Distinct().Order());
        Assert.All(town.Things, thing => Assert.Equal((Vector2.One, 0f), (thing.LocalScale, thing.LocalRotation)));
    }

    [Fact]
    public void A_dial_with_more_states_than_there_are_things_is_told_when_the_scene_loads_and_still_gives_something()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "machines/vending-machine", "at": [500, 910], "BottleGenerator": { "bottles": ["food/pear"] } }]
            """);
        // RemoveAll takes the matching errors out of the list and returns their number, so this
        // asserts exactly one complaint about the four dial states.
        Assert.Equal(1, town.Errors.RemoveAll(error => error.Contains("needs 4")));
        town.Tap("vending-machine/dial").Tap("vending-machine").Expect("pear").In("vending-machine");
    }

    [Fact]
    public void The_arrows_go_round_both_ways_and_the_go_button_prints_the_picture_in_the_window_into_the_tray()
    {
        using var town = Makers.Open();
        // One step left from the opening picture wraps round to state 3, and the two steps right
        // then cross the same seam the other way.
        town.Tap("picture-printer/left").Expect("picture-printer/chooser").InState(3);
        town.Tap("picture-printer/right").Tap("picture-printer/right").Restart();
        // After 0.6 seconds the picture must not be there yet. WaitUntil then tries the
        // expectation again until the picture has reached its place in the tray.
        town.Tap(town.Find<IObject>("picture-printer/go")).Wait(0.6f).Expect("flower-picture").IsGone();
        town.WaitUntil(() => town.Expect("flower-picture").At(1270, 728));
        Assert.Same(town.Find<IOSimple>("flower-picture").GetSprite(), town.Find<IOChooser>("picture-printer").GetSprite());
    }

    [Fact]
    public void The_ticket_printer_counts_its_tickets_also_tomorrow()
    {
        using var town = Town.Open("workshop/machines").Wait(2.5f);
        town.Tap("ticket-printer").Wait(1).Heard("ticket-print").Expect("ticket-printer/number").Reads("01");
        // The first ticket is dragged off after the restart, and the second must read 02, which
        // fails if the count begins anew with the town.
        town.Restart().Drag("ticket").ToAFreeSpot().Tap("ticket-printer").Wait(1).Expect("ticket-printer/number").Reads("02");
    }

    [Fact]
    public void All_digits_and_all_choices_are_ready_before_the_scene_opens()
    {
        using var town = Makers.Open();
        var ready = town.Scene.Layout!.NeedsIn(town.Stage.Content).Sprites;
        // The size and weight must be those the scene asks for, as a digit in another size is
        // another sprite.
        Assert.All("0123456789", digit => Assert.Contains(town.Stage.Content.Alphabet.SpriteOf(digit, 64, bold: true)!, ready));
        Assert.All(town.Find<IOChooser>("picture-printer").pictures, picture => Assert.Contains(picture, ready));
    }
}
