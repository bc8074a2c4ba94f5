/*
 * Plays the dining room: the order machine and its serving belt, the cupcake machine, the mirror
 * with its keypad, and the guests at table. Every test opens a town of its own and disposes of it
 * at the end. For orders, Pull moves the menu to a dish, and Order prints a ticket, lays it on the
 * belt and waits until the plate should have come. Many tests restart midway, to check that what
 * lies about is kept and nothing is doubled or lost.
 */
using Wuvi.Characters.Parts;
using Wuvi.Kit.Codes;
using Wuvi.Kit.Cooking;
using Wuvi.Kit.Tickets;
using Wuvi.Kit.Vaults;
using Wuvi.Worlds.Restaurant;

namespace Wuvi.Tests.Play.Worlds.Restaurant;

public class DiningRoomTests
{
    /// <summary>
    /// How far the finger slides to move the menu by one dish. Pulling by 0.3 slides 48.9, which is
    /// too little to leave the first dish.
    /// </summary>
    const float StripItem = 163;

    static Playtime Open() => Town.Open("restaurant/dining-room").Wait(2.5f);

    /// <summary>
    /// Null for an empty plate. SingleOrDefault throws if the plate holds more than one thing, so a
    /// doubled dish fails the test as well.
    /// </summary>
    static string? DishOn(IObject plate) => plate.Node.HeldObjects().SingleOrDefault()?.Name;

    /// <summary>Pulls the menu by so many dishes, one after the other, and lets it come to rest.</summary>
    static Playtime Pull(Playtime town, float dishes)
    {
        var display = town.Find<IODisplayPanel>("order-machine/display");
        // One stroke moves the menu by one dish at most. Pulling by 8 makes eight strokes, by -3
        // three strokes the other way, and by 2.5 leaves 1.5, then 0.5, then 0. The last step
        // subtracts all that is left, so the loop ends at exactly 0.
        for (float left = dishes; left != 0; left -= Math.Clamp(left, -1, 1))
        {
            town.Look(390).Hand.Press(town.Scene.Camera.ToView(display.MainCollider.Bounds.Centre))
                .Slide(-Math.Clamp(left, -1, 1) * StripItem, 0, 20).Rest(0.3f).Lift();
            town.Wait(0.4f);
        }
        return town;
    }

    /// <summary>
    /// Prints the dish that the menu shows. The wait at the end lets callers look at the newest
    /// plate at once.
    /// </summary>
    static Playtime Order(Playtime town)
    {
        town.Tap("order-machine").Wait(1.5f).Drag("newest ticket").Onto("serving-belt");
        return town.Wait(4);
    }

    /// <summary>
    /// The menu settles on the nearest dish and stops at both ends: eight dishes forward end at 5,
    /// three backward at 0. Pulling must not count as a tap on the machine, hence no ticket.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(0.7f, 1)]
    [InlineData(1, 1)]
    [InlineData(8, 5)]
    [InlineData(-3, 0)]
    public void The_menu_is_pulled_and_comes_to_rest_on_a_dish(float dishes, int expected)
    {
        using var town = Open();
        Pull(town, dishes);
        Assert.Equal(expected, town.Find<IODisplayPanel>("order-machine/display").CurrentIndex);
        Assert.Equal(0, town.HowMany("ticket"));
    }

    [Fact]
    public void Dinner_for_four_stands_in_a_row_on_the_belt_and_as_much_again_above_it()
    {
        using var town = Open();
        string[] dishes = ["spaghetti", "pizza", "burger-plate", "golden-chicken"];
        foreach (string dish in dishes)
        {
            Order(town).Expect("newest plate").On("serving-belt/deck");
            Assert.Equal(dish, DishOn(town.Newest("plate")));
            Pull(town, 1);
        }
        var plates = Waiting();
        Assert.Equal(4, plates.Count);
        // The plates come from right to left, so each one's left edge must not lie beyond the
        // right edge of the next. The 0.01 allows for rounding where they touch.
        Assert.All(plates.Zip(plates.Skip(1)), pair => Assert.True(pair.First.Left >= pair.Second.Right - 0.01f));
        // With the deck full, four more go to the warm place above it. The ninth order finds no
        // room, and its ticket drops to the floor.
        for (int more = 0; more < 4; more++) Order(town).Expect("newest plate").On("serving-belt/warm");
        Order(town).Heard("wrong").Expect("newest ticket").OnTheFloor();
        town.Restart();
        Assert.Equal(dishes, Waiting().Select(DishOn));
        // Taking one of the eight plates away makes room for one order, so nine plates exist
        // afterwards.
        town.Drag("newest plate").ToAFreeSpot();
        Order(town);
        Assert.Equal(9, town.HowMany("plate"));

        // The first one served is at the far end.
        List<IOPlateSimple> Waiting() =>
            [.. town.Things.OfType<IOPlateSimple>().Where(plate => plate.Parent?.Name == "deck").OrderByDescending(plate => plate.Left)];
    }

    [Fact]
    public void A_ticket_orders_the_same_dish_after_a_restart()
    {
        using var town = Open();
        // The ticket is still in the machine when the game restarts. It has to keep its dish by
        // itself, as nothing has been ordered yet.
        Pull(town, 4).Tap("order-machine").Wait(1.5f).Restart();
        // On the belt it is taken as well as at the oven.
        town.Drag("ticket").Onto("serving-belt/deck").Wait(5).Expect("ticket").IsGone();
        Assert.Equal("pancakes", DishOn(town.Newest("plate")));
    }

    [Fact]
    public void A_second_tap_prints_a_second_ticket_and_only_that_one_falls()
    {
        using var town = Open().Tap("order-machine").Tap("order-machine").Wait(1.5f);
        var tickets = town.Things.OfType<IOFoodTicket>().ToList();
        // The first ticket still hangs in the machine, the second has no hold there and falls.
        Assert.Equal([true, false], tickets.Select(ticket => ticket.Parent is IOFoodOrderMachine));
        // With the two taps above and the one after the restart, 33 taps leave no more than 8
        // tickets.
        for (int tap = 0; tap < 30; tap++) town.Tap("order-machine");
        // Nor do they heap up from visit to visit.
        town.Wait(1.5f).Restart().Tap("order-machine");
        Assert.Equal(8, town.Wait(1.5f).HowMany("ticket"));
    }

    [Fact]
    public void What_rides_on_a_trolley_stays_on_it_in_a_shut_cupboard_too()
    {
        using var town =
            Open().Tap("sideboard/doorRight").Drag("serving-trolley").Onto("sideboard/right").Tap("sideboard/doorRight").Wait(1);
        town.Restart().Expect("apple-jug").In("serving-trolley/deck");
    }

    [Fact]
    public void What_was_ordered_before_does_not_stay_at_hand()
    {
        using var town = Open().Tap("order-machine").Tap("order-machine").Wait(1.5f);
        Pull(town, 1).Tap("order-machine").Wait(1.5f);
        Assert.DoesNotContain(town.Things.OfType<IOFoodTicket>(), ticket => ticket.Parent != null);
        // Two tickets were printed for dish 0 and one for dish 1. None hangs in the machine any
        // longer, and sorting makes the order in which they are found irrelevant.
        Assert.Equal([0, 0, 1], town.Things.OfType<IOFoodTicket>().Select(ticket => ticket.index).Order());
    }

    [Fact]
    public void The_oven_takes_one_ticket_at_a_time_and_none_that_names_no_dish()
    {
        using var town =
            Open().Tap("order-machine").Wait(1.5f).Tap("order-machine").Wait(1.5f).Drag("ticket").Onto("serving-belt").Heard("scanner");
        // The second ticket comes while the first is being worked on. It must not be scanned, so
        // after the wait it is the one ticket left.
        town.Drag("newest ticket").Onto("serving-belt").Heard("scanner", times: 0).Wait(4);
        Assert.Equal(1, town.HowMany("ticket"));
        // The menu stops at 0, so a ticket without a dish has to be made by hand.
        town.Find<IOFoodTicket>("ticket").index = -1;
        town.Drag("ticket").Onto("serving-belt").Heard("wrong").Expect("ticket").OnTheFloor();
    }

    /// <summary>
    /// Unlike a ticket dropped on the belt as a whole, one that is laid on its deck waits there
    /// until the order before it is done. In the end both tickets have become plates.
    /// </summary>
    [Fact]
    public void A_ticket_that_is_laid_onto_the_running_belt_is_the_next_order()
    {
        using var town = Open().Tap("order-machine").Wait(1.5f).Tap("order-machine").Wait(1.5f).Drag("ticket").Onto("serving-belt");
        town.Drag("newest ticket").Onto("serving-belt/deck");
        town.WaitUntil(() => Assert.Equal((0, 2), (town.HowMany("ticket"), town.HowMany("plate"))));
    }

    [Fact]
    public void An_order_that_lies_on_the_full_belt_is_served_as_soon_as_there_is_room()
    {
        using var town = Open();
        for (int dish = 0; dish < 8; dish++) Order(town);
        LayTicketAtTheBeginning();
        town.Restart().Wait(2).Expect("ticket").On("serving-belt/deck");
        // New plates stand to the left of older ones, so the leftmost on the deck is the one
        // served last. Without it the waiting ticket has room and is used up.
        town.Drag(town.Things.OfType<IOPlateSimple>().Where(plate => plate.Parent?.Name == "deck").MinBy(plate => plate.Left)!)
            .ToAFreeSpot().Wait(4).Expect("ticket").IsGone();
        // Two tickets now wait for one place. Lifting a dish off its plate is enough to free it,
        // which gives 8 + 1 + 1 = 10 spaghetti and leaves one ticket.
        LayTicketAtTheBeginning();
        LayTicketAtTheBeginning();
        // There is room for one.
        town.Drag("newest spaghetti").ToAFreeSpot().Wait(8);
        Assert.Equal((1, 10), (town.HowMany("ticket"), town.HowMany("spaghetti")));

        // The expectation at the end is part of the check: on a full belt the ticket must still
        // lie there after two seconds.
        void LayTicketAtTheBeginning() =>
            town.Tap("order-machine").Wait(1.5f).Drag("newest ticket").To(975, 735).Wait(2).Expect("newest ticket").On("serving-belt/deck");
    }

    [Fact]
    public void What_is_taken_off_the_running_belt_jams_nothing()
    {
        using var town = Open().Tap("order-machine").Wait(1.5f);
        town.Drag("ticket").Over(town.Find<IEFoodCreator>("serving-belt")).LetGo();
        // The plate is pulled off while the belt is still busy with it. It must stay where it
        // fell, and the next order must come through as usual.
        town.WaitUntil(() => town.HowMany("plate") == 1, "the dish is there").Wait(0.9f).Drag("plate").ToAFreeSpot();
        town.Wait(2).Expect("plate").OnTheFloor();
        Order(town).Expect("newest plate").On("serving-belt/deck");
    }

    [Fact]
    public void Empty_plates_make_room_for_the_next_dish()
    {
        using var town = Order(Open());
        town.Drag("spaghetti").Onto(town.Node("odile").First<CharacterMouth>()!).Wait(2);
        float end = town.Newest("plate").Position.X;
        // The new plate stands where the eaten one stood, compared to two decimals. As one plate
        // is left in all, the empty one has been cleared away.
        Assert.Equal(end, Order(town).Newest("plate").Position.X, 2);
        Assert.Equal(1, town.HowMany("plate"));
    }

    /// <summary>
    /// The moments are spread over the time the belt needs for an order. At each of them ticket and
    /// plate must add up to one, and a plate must never come without its spaghetti.
    /// </summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.95f)]
    [InlineData(1.1f)]
    [InlineData(2)]
    public void Whenever_the_game_ends_there_is_either_the_ticket_or_its_dish(float seconds)
    {
        using var town = Open().Tap("order-machine").Wait(1.5f);
        town.Drag("ticket").Over(town.Find<IEFoodCreator>("serving-belt")).LetGo();
        town.Wait(seconds).Restart();
        Assert.Equal(1, town.HowMany("ticket") + town.HowMany("plate"));
        Assert.Equal(town.HowMany("plate"), town.HowMany("spaghetti"));
    }

    [Fact]
    public void A_cupcake_has_the_cake_and_the_topping_that_were_chosen()
    {
        using var town = Open().Tap("cupcake-machine/back").Tap("cupcake-machine/button1").Tap("cupcake-machine/button4");
        town.Expect("cupcake-machine").Shows("shown-bear").Hides("shown-cherry");
        for (int tap = 0; tap < 9; tap++) town.Tap("cupcake-machine/forward");
        town.Tap("cupcake-machine/go").Tap("cupcake-machine/go").Wait(1.5f);
        AssertCake("cake-lemon", "topping-bear");
        town.Restart();
        AssertCake("cake-lemon", "topping-bear");
        // Tapping the same button twice takes the topping off again. The cake still has its
        // topping part, but that shows no sprite.
        town.Tap("cupcake-machine/button2").Tap("cupcake-machine/button2").Tap("cupcake-machine/go")
            .WaitUntil(() => town.Expect("newest cupcake").On("cupcake-machine/tray"));
        Assert.Null(town.Newest("cupcake").Node.Find("topping")!.Get<SpriteRenderer>()!.sprite);

        void AssertCake(string cake, string topping)
        {
            // Go was tapped twice in a row, yet one cake came out.
            Assert.Equal(1, town.HowMany("cupcake"));
            Assert.Equal([$"restaurant/{cake}#body", $"restaurant/{topping}#body"],
                town.Newest("cupcake").Node.GetAllBelow<SpriteRenderer>().Select(part => part.sprite!.Name));
        }
    }

    [Fact]
    public void Whatever_lies_in_the_tray_makes_room_for_the_new_cake()
    {
        using var town = Open().Drag("croissant").Onto("cupcake-machine/tray").Tap("cupcake-machine/go").Wait(2);
        town.Expect("croissant").OnTheFloor().IsWithinReach();
        town.Expect("newest cupcake").On("cupcake-machine/tray");
        Assert.Equal(town.Node("cupcake-machine/outlet").Position.X, town.Newest("cupcake").Position.X, 0.05f);
    }

    [Fact]
    public void A_cake_on_a_plate_makes_room_for_no_other()
    {
        using var town = Order(Open()).Drag("spaghetti").ToAFreeSpot();
        // The cake drops onto the plate in the tray and leaves with it. Nine more cakes must
        // neither push it off nor join it, and DishOn would throw on a second one.
        town.Drag("plate").Onto("cupcake-machine/tray").Tap("cupcake-machine/go").Wait(1).Drag("plate").Onto("great-table/top");
        for (int tap = 0; tap < 9; tap++) town.Tap("cupcake-machine/go").Wait(0.5f);
        Assert.Equal("cupcake", DishOn(town.Newest("plate")));
    }

    [Theory]
    [InlineData(3900)]
    [InlineData(4870)]
    public void The_mirror_opens_to_the_code_of_the_picture_which_is_seen_beside_the_keypad(float from)
    {
        using var town = Open().Look(from).Tap("mirror").Wait(0.5f).Tap("dome-picture");
        var picture = town.Find<IOSecretCode>("dome-picture");
        var (shown, pad) = (picture.MainCollider.Bounds, town.Find<IOKeyboard>("keypad").MainCollider.Bounds);
        Assert.NotEqual(0, picture.states);
        // Both edges of the picture must be in view and clear of the keypad, from either starting
        // position, or a child could not read the code while typing.
        Assert.True(town.Scene.IsInsideCamera(new(shown.Left, 0)) && town.Scene.IsInsideCamera(new(shown.Right, 0))
            && !shown.Overlaps(pad));

        town.Tap("keypad/key1").Tap("keypad/check").Wait(2.2f).Expect("mouse-lady").IsShutAway();
        // What was typed before the panel was closed is forgotten.
        town.Tap("keypad/key1").Tap("keypad/close").Wait(1).Tap("mirror").Wait(0.5f);
        foreach (char digit in $"{picture.code}") town.Tap($"keypad/key{digit}");
        town.Tap("keypad/check").Wait(2.1f).Heard("mirror-open").WaitUntil(() => town.Expect("mouse-lady").IsWithinReach());
        // A tap on the open mirror shuts it, and the next one brings up the keypad again, so the
        // code is asked for anew.
        town.Tap("mirror").WaitUntil(() => town.Expect("mouse-lady").IsShutAway());
        town.Tap("mirror").Expect("keypad").Shows("body");
    }

    [Fact]
    public void Guests_sit_down_behind_the_long_table_and_what_is_served_stays_on_its_cloth()
    {
        using var town = Order(Open());
        // The drop points here and for the plate are bare positions in the room, not targets. The
        // room itself has to find the podium and the table top for them.
        town.Drag("ottavia").To(5320, 1010).Wait(0.5f).Expect("ottavia").In("podium/player");
        town.Drag("odile").Onto("great-table/seat4").Expect("odile").In("great-table/seat4");
        town.Drag("plate").To(2840, 790).Expect("plate").On("great-table/top");
        town.Drag("spaghetti").Onto(town.Node("odile").First<CharacterMouth>()!).Wait(2).Expect("spaghetti").IsGone();
        town.Restart().Expect("odile").In("great-table/seat4");
    }
}
