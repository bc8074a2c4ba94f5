using Wuvi.Kit.Machines;
using Wuvi.Tests.Play.Kit;
using Wuvi.Worlds.Bakery;

namespace Wuvi.Tests.Play.Worlds.Bakery;

public sealed class ShopTests : IDisposable
{
    const string Slot = "claw-machine/slot", Left = "claw-machine/left", Right = "claw-machine/right", Down = "claw-machine/down";

    readonly Playtime town = Town.Open("bakery/shop").Wait(2.5f);

    IOClawMachine Machine => town.Find<IOClawMachine>("claw-machine");

    int Prizes => town.Scene.Ledger.Entries.Made.Count(guid => guid != "machines/game-coin");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_claw_goes_where_it_is_steered_and_brings_up_one_prize_for_each_coin()
    {
        float home = Machine.claw.Position.X;
        town.Tap(Down).Heard("wrong").Wait(3);
        Assert.Equal(0, Prizes);

        PayWithCoin();
        Hold(Right, 1);
        float there = Machine.claw.Position.X;
        Assert.True(there > home + 0.5f);
        town.Wait(1);
        Assert.Equal(there, Machine.claw.Position.X);
        Hold(Left, 0.5f);
        Assert.True(Machine.claw.Position.X < there);

        // The second tap comes while it works.
        town.Tap(Down).Wait(0.5f).Tap(Down).Wait(8);
        Assert.Equal((1, home), (Prizes, Machine.claw.Position.X));
        town.Tap(Down).Heard("wrong").Wait(5);
        Assert.Equal(1, Prizes);
    }

    void PayWithCoin() => town.PullFrom("coin-dish").Onto(Slot).Wait(0.5f);

    void Hold(string button, float seconds) => town.Drag(button).HoldOver(button, seconds).LetGo();
}
