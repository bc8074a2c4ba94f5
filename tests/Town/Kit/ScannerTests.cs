/*
 * Plays the scanner through drags: who stands on its plate, what it shows meanwhile, and where a
 * toy lands that is let go over it. Each test opens a town of its own and restarts it before its
 * last look, so the final places must also outlast a restart.
 */
namespace Wuvi.Tests.Play.Kit;

public class ScannerTests
{
    [Fact]
    public void Whoever_is_stood_on_the_plate_is_scanned_each_time()
    {
        using var town = Makers.Open();
        for (int time = 0; time < 2; time++)
        {
            town.Drag("zoe").Onto("scanner/plate").Heard("scanning", times: 1).Expect("scanner").Shows("beam");
            // Without this wait the second round could find the beam of the first one still on,
            // and pass without a new scan.
            town.WaitUntil(() => town.Expect("scanner").Hides("beam"));
        }
        town.Restart().Expect("zoe").On("scanner/plate");
    }

    [Fact]
    public void The_first_steps_down_for_the_second_who_gets_a_tick()
    {
        using var town = Makers.Open();
        town.Drag("zoe").Onto("scanner/plate").Drag("theo").Onto("scanner/plate").WaitUntil(() => town.Expect("scanner").Shows("tick"));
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
        // The smaller Z is the one seen in front.
        Assert.True(town.Find<IObject>("duck").Position.Z < town.Node("scanner/lamp").Position.Z);
    }
}
