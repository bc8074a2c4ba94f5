using Wuvi.Kit.Codes;
using Wuvi.Kit.Tickets;

namespace Wuvi.Tests.Play.Worlds.Station;

public class StationTests
{
    static Playtime Open() => Town.Open("station/station").Wait(2.5f);

    static bool IsOpen(Playtime town) => town.Find<IODisplayPanel>("ticket-machine/display").Node.ActiveInTree;

    /// <summary>Holds the card to the reader for a second, and puts it down beside it.</summary>
    static Playtime Hold(Playtime town, string card)
    {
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
        town.Tap("ticket-machine").Wait(2).Tap("ticket-machine").Wait(1);
        Assert.Equal(1, town.HowMany("ticket"));
        Assert.False(IsOpen(Hold(town, "bank-card")), "one ticket at a time");

        town.Drag("newest ticket").HoldOver("gate", 1.2f).LetGo();
        Assert.Equal(1, town.Find<CardScanner>("gate").states);
        town.Wait(1);
        Assert.Equal(0, town.HowMany("ticket"));
        Assert.True(IsOpen(Hold(town, "bank-card")));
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
        town.Drag("newest note").Onto("money-frog").Restart().Wait(2);
        Assert.Equal(1, town.HowMany("note"));
        Assert.True(IsOpen(town), "what was paid is paid after a restart");

        town.Drag("note").Onto("money-frog").Wait(2);
        Assert.Equal(1, town.HowMany("note"));
        town.Tap("ticket-machine").Wait(2).Drag("note").Onto("money-frog").Wait(2);
        Assert.Equal((1, 1), (town.HowMany("note"), town.HowMany("ticket")));
    }
}
