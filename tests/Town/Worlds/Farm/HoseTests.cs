/*
 * Tries the water hose in the farm's fields: its tap, its plug and the nozzle that waters a bed.
 * Water runs only while the plug is in and the tap is open, so the test goes through the parts in
 * that order and ends by pulling the plug out. The town is opened for the test and disposed after
 * it.
 */
using Wuvi.Kit.Plants;
using Wuvi.Worlds.Farm.Fields;

namespace Wuvi.Tests.Play.Worlds.Farm;

public sealed class HoseTests : IDisposable
{
    readonly Playtime town = Town.Open("farm/fields").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_hose_waters_what_it_is_held_over_while_it_is_plugged_in()
    {
        var nozzle = town.Find<IOPipe>("water-hose/nozzle");
        town.Tap("water-hose/tap").Tap("water-hose/tap");
        // Without the plug, tapping must not turn the nozzle on.
        Assert.False(nozzle.IsOn);
        town.Drag("water-hose/plug").Onto("water-hose");
        town.Expect("water-hose/plug").In("water-hose");
        town.Expect("water-hose").Hides("hint");
        town.Tap("water-hose/tap");
        Assert.True(nozzle.IsOn);

        var patch = town.Find<IEGrowableField>("patch-7");
        Assert.False(patch.IsPlantReady);
        town.Drag(nozzle).HoldOver("patch-7", 12).LetGo();
        Assert.True(patch.IsPlantReady);

        // Each part goes only so far, and comes home.
        var home = nozzle.StartPosition.AsVector2();
        town.Drag(nozzle).Over(5000, 900);
        // The finger goes much further than the hose is long. The nozzle must have left its place
        // by at least 1 and stop at its length, with 0.1 to spare.
        Assert.InRange(Vector2.Distance(home, nozzle.Position.AsVector2()), 1, nozzle.pipeLength + 0.1f);
        town.Hand.Lift();
        town.WaitUntil(() => Vector2.Distance(home, nozzle.Position.AsVector2()) < 0.1f, "the hose is wound up");

        town.Drag("water-hose/plug").To(2100, 1000);
        // The tap has not been touched since it was opened, so it is pulling the plug that stops
        // the water.
        Assert.False(nozzle.IsOn);
        town.Expect("water-hose").Shows("hint");
    }
}
