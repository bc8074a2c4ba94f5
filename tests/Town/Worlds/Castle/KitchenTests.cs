/*
 * Plays the castle kitchen: the pie, the fire, the way from dough to pizza, the ticket locker and
 * the larder with the juice machine. Each test gets its own town from Open and closes it through
 * its using declaration. Many checks count things by name, because dough, raw pizza and baked
 * pizza replace one another and a mistake shows as one too many or too few. Where a thing refuses
 * what it is given, the test also checks that the refused thing can still be reached.
 */
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Castle.Kitchen;

namespace Wuvi.Tests.Play.Worlds.Castle;

public sealed class KitchenTests
{
    static Playtime Open() => Town.Open("castle/kitchen").Wait(2.5f);

    [Fact]
    public void The_birds_in_the_pie_sing_for_as_long_as_its_crust_is_up()
    {
        using var town = Open();
        town.Tap("bird-pie").Wait(1);
        foreach (int bird in (int[])[1, 2, 3]) town.Tap($"bird-pie/bird{bird}").Heard($"pie-bird-{bird}");
        // The crust comes down by itself, without a tap. The next tap has to bring the birds back.
        town.WaitUntil(() => town.Expect("bird-pie").Hides("bird1"));
        town.Tap("bird-pie").Wait(1).Expect("bird-pie").Shows("bird1");
    }

    [Fact]
    public void Logs_burn_and_come_back_and_flour_dusts_the_floor()
    {
        using var town = Open();
        town.Drag("plate").Onto("fire-place").Expect("plate").IsWithinReach();
        town.Drag("wood-log").Onto("fire-place").Expect("fire-place").Plays("anim1");
        // One log has gone into the fire, so the count reaches three when another has taken its
        // place.
        town.WaitUntil(() => Assert.Equal(3, town.HowMany("wood-log")));
        var floor = town.Find<IEntity>("kitchen-floor");
        // The flour node is there from the start, switched off. The bag switches it on.
        Assert.False(floor.Node.Find("flour")!.ActiveInTree);
        town.Drag("flour-bag").To(1900, 1050);
        Assert.True(floor.Node.Find("flour")!.ActiveInTree);
        town.Expect("flour-bag").IsWithinReach();
    }

    [Fact]
    public void Dough_becomes_a_pizza_under_the_pin_and_is_baked_in_the_oven()
    {
        using var town = Open();
        // The scene starts with one dough and one raw pizza, so four more from the trough make six
        // pieces.
        for (int press = 0; press < 4; press++) town.PullFrom("dough-trough/dough").ToAFreeSpot();
        town.Heard("dough-burps").Drag("rolling-pin").HoldOver("newest baking-dough", 1.5f).ToAFreeSpot().Wait(2);
        int pizzas = town.HowMany("raw-mouse-pizza");
        // The pin may roll over neighbouring doughs on its way, so the number of pizzas is a
        // range. The sum below stays exact: with 3 pizzas there must be 3 doughs left.
        Assert.InRange(pizzas, 2, 6);
        Assert.Equal(6, pizzas + town.HowMany("baking-dough"));

        town.Drag("newest raw-mouse-pizza").Onto("bear-oven").Wait(2.5f).Expect("mouse-pizza").In("bear-oven");
        // The raw pizza is used up by the oven and does not stay beside the baked one.
        Assert.Equal(pizzas - 1, town.HowMany("raw-mouse-pizza"));
        // One at a time, until the baked one has been taken out. It is there at the next visit, too.
        town.PullFrom("dough-trough/dough").ToAFreeSpot().Drag("rolling-pin").HoldOver("newest baking-dough", 1.5f).ToAFreeSpot().Wait(2);
        // Counted again, because the new dough and the pin have changed the number since.
        pizzas = town.HowMany("raw-mouse-pizza");
        town.Drag("newest raw-mouse-pizza").Onto("bear-oven").Wait(2.5f);
        // The oven still holds the baked pizza, so the raw one is refused and the count stays as
        // it was.
        Assert.Equal(pizzas, town.HowMany("raw-mouse-pizza"));
        town.Restart().Wait(1).Expect("mouse-pizza").In("bear-oven");
        // With the baked pizza out of the way the oven takes the next, which leaves two baked and
        // one raw fewer.
        town.Drag("mouse-pizza").To(2700, 1110).Drag("newest raw-mouse-pizza").Onto("bear-oven").Wait(2.5f);
        Assert.Equal((2, pizzas - 1), (town.HowMany("mouse-pizza"), town.HowMany("raw-mouse-pizza")));
    }

    [Fact]
    public void Whoever_leaves_while_a_pizza_bakes_finds_one_pizza_and_not_two()
    {
        using var town = Open();
        // The town is left 0.4 seconds after the finger lifts, while a bake is given 2.5 seconds
        // elsewhere. The raw pizza must be gone and the baked one there, not both.
        town.Drag("raw-mouse-pizza").Over(town.Find<IEntity>("bear-oven")).Finger.Lift();
        town.Wait(0.4f).LeaveAndReturn().Expect("mouse-pizza").In("bear-oven");
        Assert.Equal((1, 0), (town.HowMany("mouse-pizza"), town.HowMany("raw-mouse-pizza")));
    }

    [Fact]
    public void A_pin_that_leaves_and_comes_back_makes_one_pizza_of_one_dough()
    {
        using var town = Open();
        town.Drag("baking-dough").ToAFreeSpot().Drag("rolling-pin").SweepAcross("baking-dough", 4).LetGo().Wait(2);
        // One dough and one raw pizza at the start become two raw pizzas. A dough that counted
        // each pass of the pin would leave more.
        Assert.Equal((0, 2), (town.HowMany("baking-dough"), town.HowMany("raw-mouse-pizza")));
    }

    [Fact]
    public void The_mouse_in_the_pasta_maker_eats_what_is_made_of_dough()
    {
        using var town = Open();
        town.PullFrom("dough-trough/dough").Onto("pasta-maker").Expect("pasta-maker").Plays("anim1");
        town.WaitUntil(() => town.Heard("pasta-slurped"));
        // The dough from the trough has been eaten, and the one that lay in the scene from the
        // start is left.
        Assert.Equal(1, town.HowMany("baking-dough"));
        town.Drag("apple").Onto("pasta-maker").Heard("wrong").Expect("apple").IsWithinReach();
        town.Drag("apple").Onto("pasta-maker/flap").Expect("apple").OnTheFloor();
        town.PullFrom("dough-trough/dough").Onto("bear-oven").Heard("wrong").Expect("newest baking-dough").IsWithinReach();
    }

    [Fact]
    public void Only_both_tickets_in_their_own_slots_open_the_locker()
    {
        using var town = Open();
        var locker = town.Find<IOCastleLocker>("ticket-locker");
        // The mouse ticket goes into the wrong slot first. Neither it nor the cheese ticket
        // dropped there after it may count.
        town.Drag("ticket-mouse").Onto("ticket-locker/slotCheese").Drag("ticket-cheese").Onto("ticket-locker/slotCheese");
        Assert.Equal(0, locker.ticketsMatched);
        // Let go on the padlock, a ticket finds its slot.
        town.Drag("ticket-mouse").Onto("ticket-locker/slotMouse").Drag("ticket-cheese").To(3735, 760).Heard("locker-opens").Wait(2);
        Assert.True(locker.IsOpen);
        town.Tap("ticket-locker/fondue").Heard("fondue-choir").Drag("ticket-locker/whisk").ToAFreeSpot();
        town.Drag("ticket-mouse").ToAFreeSpot();
        // Taking a ticket out lowers the count from two to one, and putting it back has to be
        // heard as opening again.
        Assert.Equal(1, locker.ticketsMatched);
        town.Drag("ticket-mouse").Onto("ticket-locker/slotMouse").Heard("locker-opens").Wait(2);
        // It is found open, and the tickets lie there again.
        town.Restart().Wait(1).Tap("ticket-locker/fondue").Heard("fondue-choir");
        // The locker is looked up anew because the scene was reopened. It is open although no
        // ticket counts as matched, so being open does not hang on the count.
        Assert.Equal(0, town.Find<IOCastleLocker>("ticket-locker").ticketsMatched);
        town.Drag("ticket-mouse").ToAFreeSpot().Expect("ticket-mouse").OnTheFloor();
    }

    [Fact]
    public void The_larder_wants_its_own_ticket_and_the_juice_machine_any()
    {
        using var town = Open();
        town.Tap("larder").Expect("cake").IsShutAway();
        // The apple ticket is the wrong one: the larder stays shut, and the ticket ends on the
        // floor, as is checked below.
        town.Drag("ticket-apple").Onto("larder").Tap("larder").Expect("cake").IsShutAway();
        town.Drag("ticket-pretzel").Onto("larder").Wait(1).Tap("larder/door").Wait(1);
        town.Expect("ticket-apple").OnTheFloor();
        town.Drag("cake").ToAFreeSpot().Expect("cake").OnTheFloor();
        // Once it is unlocked a ticket is a thing like any other.
        town.Drag("ticket-apple").Onto("larder/shelf3").Expect("ticket-apple").On("larder/shelf3");

        // Without a ticket the press refuses fruit. The apple ticket that the larder did not want
        // unlocks it.
        town.Drag("apple").Onto("cider-press").Expect("apple").IsWithinReach();
        town.Drag("ticket-apple").Onto("cider-press").Wait(1).Drag("apple").Onto("cider-press").Wait(1).Tap("cider-press").Wait(6);
        Assert.Equal(1, town.HowMany("apple-juice"));
        // No ticket is given after the restart, so the pear shows that the press stays unlocked.
        town.Restart().Wait(1).Drag("pear").Onto("cider-press").Wait(1).Tap("cider-press").Wait(6);
        Assert.Equal(1, town.HowMany("pear-juice"));
        town.Drag("bread").ToAFreeSpot().Expect("bread").OnTheFloor();
        // At the very end of its shelf, and not in the juice machine beside that.
        town.Drag("newest cheese").To(4180, 595).Expect("newest cheese").On("larder/shelf1");
        town.Drag("bread").To(4170, 595).Expect("bread").On("larder/shelf1");
    }
}
