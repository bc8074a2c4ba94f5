/*
 * Taps a copier quickly, interrupts it and snatches a sheet, to show that paper is neither lost
 * nor piled up without end.
 */
namespace Wuvi.Tests.Play.Kit;

public class CopierTests
{
    [Fact]
    public void Three_quick_taps_give_three_sheets_which_lie_in_the_tray_even_if_the_window_closes_on_their_way()
    {
        using var town = Makers.Open();
        var copier = town.Find<IObject>("copier");
        town.Tap(copier).Wait(0.2f).Tap(copier).Wait(0.2f).Tap(copier).Heard("copying", times: 3).Expect("copier").Shows("smile");
        town.Restart();
        // The sheets were still on their way at the restart, yet three exist and lie at the tray's
        // position.
        Assert.Equal(3, town.HowMany("sheet"));
        town.Expect("sheet").In("copier").At(587, 864);
        town.Tap("copier").Wait(2).Expect("newest sheet").At(587, 864);
        town.WaitUntil(() => town.Expect("copier").Hides("smile"));
        // Four sheets exist by now, and twenty more taps raise that to 8 and no further.
        for (int tap = 0; tap < 20; tap++) town.Tap(town.Find<IObject>("copier"));
        Assert.Equal(8, town.Settle().HowMany("sheet"));
    }

    [Fact]
    public void A_sheet_that_is_snatched_on_its_way_stays_where_the_child_puts_it()
    {
        using var town = Makers.Open();
        town.Tap(town.Find<IObject>("copier")).Wait(0.2f).Drag("sheet").To(1000, 1080).Wait(2).Expect("sheet").At(1000, 1080);
    }
}
