/*
 * Drives two coin machines and a coin card by simulated finger or mouse and counts the coins that
 * come out. The tests open a room from the Machine layout, act on it through a Playtime and then
 * read counters, slots and totals. TakeCoins clears the slots in between, and the coins it moves
 * still count in HowMany, so totals grow from one reading to the next.
 */
using Wuvi.Kit.Coins;
using Wuvi.Kit.Panels;

namespace Wuvi.Tests.Play.Kit;

public sealed class CoinTests
{
    const string Machine = """
        "fixed": [{ "is": "arcade/token-machine", "at": [700, 910] }, { "is": "machines/coin-card", "at": [1200, 500] },
                  { "id": "mall", "is": "mall/coin-hippo", "at": [1600, 910] }]
        """;

    static void TakeCoins(Playtime town, string machine)
    {
        for (int place = 0; town.Find<TokenMachine>(machine).IsCoinPresent(); place++)
        {
            var slots = town.Find<TokenMachine>(machine).slots;
            var coin = slots.First(slot => slot.Thing != null).Thing!;
            town.Drag(coin).ToAFreeSpot().Wait(0.5f);
        }
    }

    [Fact]
    public void A_card_fetches_coins_once_each_time_and_waits_while_the_counter_fills_up()
    {
        using var town = Fixtures.OpenRoom(Machine).Wait(2.5f);
        var card = town.Find<IOCoinCard>("coin-card");
        // The holds below lie on either side of these two seconds: 0.3 is too short to be read, 3
        // is long enough.
        card.secondsToRead = 2;
        town.Drag(card).HoldOver("token-machine", 0.3f).To(1100, 700).Wait(2);
        Assert.Equal(0, town.HowMany("game-coin"));
        foreach (string left in (string[])["6", "3", "0"])
        {
            int before = town.HowMany("game-coin");
            // Three readings take the counter from 9 to 0 at three coins apiece, so a fourth adds
            // nothing and the total stays at 9 until the counter has refilled.
            town.Drag(card).HoldOver("token-machine", 3).LetGo().Expect("token-machine/count").Reads(left);
            Assert.Equal(before + 3, town.HowMany("game-coin"));
            TakeCoins(town, "token-machine");
        }
        town.Drag(card).HoldOver("token-machine", 3).LetGo();
        Assert.Equal(9, town.HowMany("game-coin"));
        town.Wait(18).Expect("token-machine/count").Reads("9");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_card_that_is_let_go_on_it_is_read_all_the_same_and_first_tips_out_what_was_left(bool mouse)
    {
        using var town = Fixtures.OpenRoom(Machine).UseMouse(mouse).Wait(2.5f);
        var (card, machine) = (town.Find<IOCoinCard>("coin-card"), town.Find<TokenMachine>("token-machine"));
        town.Drag(card).Onto("token-machine").Wait(2);
        Assert.Equal(3, town.HowMany("game-coin"));
        Assert.True(card.Get<LoosePart>()!.IsHome);

        // One coin is taken by hand and the card tips out the other two: 1 + 2 = 3 with empty
        // slots, so the next reading makes 6.
        town.Drag(machine.slots[0].Thing!).ToAFreeSpot().Wait(0.5f).Drag(card).Onto("token-machine").Wait(2);
        Assert.False(machine.IsCoinPresent());
        Assert.Equal(3, town.HowMany("game-coin"));
        town.Drag(card).Onto("token-machine").Wait(2);
        Assert.Equal(6, town.HowMany("game-coin"));
    }

    [Fact]
    public void The_other_machine_gives_them_at_its_button_or_for_the_card_and_they_are_there_tomorrow()
    {
        using var town = Fixtures.OpenRoom(Machine).Wait(2.5f);
        town.Tap("mall/button").Wait(5).Expect("mall/count").Reads("8");
        Assert.Equal(2, town.Restart().HowMany("game-coin"));
        Assert.True(town.Find<TokenMachine>("mall").IsCoinPresent());
        // The two coins from the button have to leave their slots first; the card then adds two
        // more, which makes 4.
        TakeCoins(town, "mall");
        town.Drag("coin-card").HoldOver("mall", 3).LetGo();
        Assert.Equal(4, town.HowMany("game-coin"));
    }
}
