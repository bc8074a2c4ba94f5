/*
 * Plays the station's ticket machine, gate, kangaroo, frog, escalator and lockers, and the cart
 * and the pickaxe in the tunnel. Paying, by card at the reader or with a note in the frog, opens
 * the machine's display. A tap on the machine then gives a ticket, and the gate uses it up. Most
 * of the money tests follow that circle and count notes and tickets on the way, to show that
 * nothing is given twice or taken for nothing.
 */
using Wuvi.Kit.Codes;
using Wuvi.Kit.Tickets;

namespace Wuvi.Tests.Play.Worlds.Station;

public class StationTests
{
    static Playtime Open() => Town.Open("station/station").Wait(2.5f);

    /// <summary>
    /// The display is active in the tree while a ticket is paid for and not yet taken, so this
    /// answers whether a payment was accepted.
    /// </summary>
    static bool IsOpen(Playtime town) => town.Find<IODisplayPanel>("ticket-machine/display").Node.ActiveInTree;

    /// <summary>Holds the card to the reader for a second, and puts it down beside it.</summary>
    static Playtime Hold(Playtime town, string card)
    {
        // The card is carried on to a free place before it is let go, so that it does not drop
        // onto the reader.
        town.Drag(card).HoldOver("card-reader", 1.2f).Over(2700, 1060).LetGo();
        return town.Wait(3);
    }

    [Fact]
    public void A_bank_card_pays_for_one_ticket_which_opens_the_gate_and_then_there_is_another()
    {
        using var town = Open();
        town.Tap("ticket-machine").Wait(1.5f);
        Assert.Equal(0, town.HowMany("ticket"));

        Assert.True(IsOpen(Hold(town, "bank-card")));
        // The second tap must give nothing, since the card has paid for one ticket.
        town.Tap("ticket-machine").Wait(2).Tap("ticket-machine").Wait(1);
        Assert.Equal(1, town.HowMany("ticket"));
        // While that ticket is about, the card is not accepted again. Once the gate has used it
        // up, the same card pays at the end of the test.
        Assert.False(IsOpen(Hold(town, "bank-card")), "one ticket at a time");

        town.Drag("newest ticket").HoldOver("gate", 1.2f).LetGo();
        Assert.Equal(1, town.Find<CardScanner>("gate").states);
        town.Wait(1);
        Assert.Equal(0, town.HowMany("ticket"));
        Assert.True(IsOpen(Hold(town, "bank-card")));
    }

    [Fact]
    public void A_ticket_that_has_opened_the_gate_is_used_up_even_if_it_is_grabbed_again_at_once()
    {
        using var town = Open();
        Hold(town, "bank-card").Tap("ticket-machine").Wait(2);
        var ticket = town.Drag("newest ticket").HoldOver("gate", 0.2f);
        // Waits with the ticket still in the hand, so that letting go and grabbing again fall into
        // the short time before it vanishes.
        town.WaitUntil(() => town.Find<CardScanner>("gate").states == 1, "the gate opens");
        // Three ticks after the first finger lifts, a second one presses on the middle of the
        // ticket. Holding it for a second must not save it.
        ticket.Finger.Lift().Tick(3).Finger(1)
            .Press(town.Scene.Camera.ToView(town.Newest("ticket").MainCollider.Bounds.Centre)).Rest(1).Lift().Expect("ticket").IsGone();
    }

    [Fact]
    public void A_false_card_pays_for_nothing()
    {
        using var town = Open();
        Assert.False(IsOpen(Hold(town, "fox-card")));
        town.Heard("card-bad").Tap("ticket-machine").Wait(1.5f);
        Assert.Equal(0, town.HowMany("ticket"));
    }

    [Fact]
    public void The_kangaroo_gives_notes_and_the_frog_takes_one_for_each_ticket_and_cheats_nobody()
    {
        using var town = Open();
        town.Tap("cash-kangaroo").Wait(1).Tap("cash-kangaroo/panel").Wait(2);
        Assert.Equal(2, town.HowMany("note"));
        // Restarts at once after the note is dropped, without waiting, so the payment has to be in
        // the save already.
        town.Drag("newest note").Onto("money-frog").Restart().Wait(2);
        Assert.Equal(1, town.HowMany("note"));
        Assert.True(IsOpen(town), "what was paid is paid after a restart");

        // The display is still open from the first note, so the frog must leave this one alone.
        town.Drag("note").Onto("money-frog").Wait(2);
        Assert.Equal(1, town.HowMany("note"));
        // The ticket is out now, and the frog still refuses. The notes thus go from 2 to 1 and
        // stay there, with one ticket to show for it.
        town.Tap("ticket-machine").Wait(2).Drag("note").Onto("money-frog").Wait(2);
        Assert.Equal((1, 1), (town.HowMany("note"), town.HowMany("ticket")));
    }

    [Fact]
    public void The_escalator_takes_everybody_up_to_the_gallery_where_they_stay()
    {
        using var town = Open();
        town.Drag("jaro").Onto("escalator/track");
        // Jaro got on first, so by the time Emre is at the top he must be there too.
        town.Drag("emre").Onto("escalator/track").WaitUntil(() => town.Expect("emre").On("gallery/floor"))
            .Expect("jaro").On("gallery/floor");
        town.Restart().Expect("jaro").On("gallery/floor");
    }

    [Fact]
    public void The_false_card_opens_the_locker_of_the_fox_and_lies_in_its_place_at_the_next_visit()
    {
        using var town = Open();
        town.Expect("glasses-fox").IsShutAway();
        // The card is taken away to the side again, so the locker opens by its being held there
        // and does not need to keep it.
        town.Drag("fox-card").HoldOver("lockers", 1.2f).Over(1000, 1000).LetGo().Wait(1.5f).Expect("glasses-fox").IsWithinReach();
        town.Restart().Expect("glasses-fox").IsShutAway();
        // Let go in the open locker, it comes out before that shuts.
        town.Drag("fox-card").HoldOver("lockers", 3).LetGo().Expect("glasses-fox").IsWithinReach();
        // Long enough for the locker to shut again by itself; the card must not be shut in with
        // the glasses.
        town.Wait(25).Expect("glasses-fox").IsShutAway();
        town.Expect("fox-card").IsWithinReach();
    }

    [Fact]
    public void Whoever_is_put_on_the_upper_end_of_the_escalator_slides_down_and_stays_there()
    {
        using var town = Town.Open("station/station").Wait(2.5f);
        town.Drag("jaro").Over(990, 560).Finger.Lift().WaitUntil(() => town.Expect("jaro").OnTheFloor());
    }

    [Fact]
    public void Who_sits_in_the_mine_cart_rides_along_and_sits_there_tomorrow()
    {
        using var town = Town.Open("station/tunnel").Wait(2.5f);
        // The cart is moved with Tove in it, and she must still be its passenger at the far end.
        town.Drag("tove").Onto("mine-cart/seat").Drag("mine-cart").To(2600, 1110).Expect("tove").In("mine-cart/seat");
        town.Restart().Expect("tove").In("mine-cart/seat");
    }

    [Fact]
    public void A_pickaxe_that_is_let_go_on_the_rock_lies_before_it()
    {
        using var town = Town.Open("station/tunnel").Wait(2.5f);
        town.Drag("pickaxe").Over(1370, 1000).Finger.Lift().Settle().Expect("pickaxe").IsWithinReach();
        // A smaller Z is nearer to the viewer, so the pickaxe is not hidden behind the rock.
        Assert.True(town.Find<IObject>("pickaxe").Position.Z < town.Find<IObject>("diamond-rock").Position.Z);
    }
}
