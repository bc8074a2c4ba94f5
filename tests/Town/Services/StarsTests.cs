/*
 * Follows the request for a rating from the moment it appears to what each answer leads to. Most
 * tests let play time pass in a town whose settings name a store page, then check whether the
 * RateUs panel is the current screen. Stars and years are clicked as a grown-up would, and a
 * replaced browser shows whether the store would open. Walks between scenes and restarts show when
 * the panel may come back.
 */
using Wuvi.Desktop;
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Services;

/// <summary>How the town asks its grown-ups for stars, and what becomes of them.</summary>
public sealed class StarsTests : IDisposable
{
    readonly ExampleServer server = Fixtures.OpenServer();

    public void Dispose() => server.Dispose();

    static bool IsAsking(Playtime town) => town.Town.Screens.CurrentScreen is RateUs;

    Playtime Open() => Town.Open(Fixtures.Kitchen, surroundings: server.Around());

    [Fact]
    public void It_asks_after_three_minutes_of_play_once_nothing_is_held()
    {
        using var town = Open();
        // 100 and 70 seconds in two rooms make 170, still short of the three minutes, which are
        // counted across rooms. The next 30 pass the limit, but a finger is down.
        town.Wait(100).GoTo(Fixtures.Balcony).Wait(70);
        Assert.False(IsAsking(town));
        town.Hand.Press(1000, 300);
        Assert.False(IsAsking(town.Wait(30)));
        town.Hand.Lift().Wait(1).Hand.Press(1000, 300).Lift();
        // A fresh touch puts the question off: 0.7 seconds after it the panel is not there yet,
        // though it comes soon afterwards.
        Assert.False(IsAsking(town.Wait(0.7f)));
        town.WaitUntil(() => IsAsking(town), "it asks");
    }

    [Fact]
    public void It_does_not_ask_in_the_middle_of_a_game()
    {
        using var town = Open();
        town.GoTo("hospital/entrance").Tap("puzzle-picture").Wait(190);
        Assert.False(IsAsking(town));
        // The time spent in the puzzle has counted, so the panel comes within three seconds of
        // leaving it.
        Assert.True(IsAsking(town.GoBack().Wait(3)));
    }

    [Fact]
    public void A_panel_that_is_closed_comes_back_after_a_walk_home_and_half_a_minute_more()
    {
        using var town = Open();
        town.Wait(185);
        Assert.False(town.Town.GameManager.floors.upButton.IsLive);
        town.Click("close");
        Assert.True(town.Tick().Town.GameManager.floors.upButton.IsLive);
        // Neither another room nor 200 more seconds bring the panel back; the visit to the home
        // screen does. After it, 25 seconds are too few and 35 are enough.
        Assert.False(IsAsking(town.GoTo(Fixtures.Balcony).Wait(200)));
        town.GoTo(SceneNames.HomeScreen).GoTo(Fixtures.Kitchen);
        Assert.False(IsAsking(town.Wait(25)));
        Assert.True(IsAsking(town.Wait(10)));
    }

    [Theory]
    [InlineData(5, "1985", true, false)]
    [InlineData(4, "2020", false, false)]
    [InlineData(3, "", false, false)]
    [InlineData(2, "1985", false, true)]
    [InlineData(1, "2020", false, false)]
    public void Many_stars_lead_to_the_store_through_the_gate_and_few_to_a_letter(int stars, string year, bool isRated, bool isLetter)
    {
        using var town = Open();
        List<Uri> opened = [];
        town.Town.Plugin.UI.Browser = opened.Add;
        town.Wait(185).Click("submit");
        // Submitting without having chosen a star changes nothing, and the panel stays.
        Assert.True(IsAsking(town));
        // The stars are numbered from 0, so five stars are "star4".
        town.Click($"star{stars - 1}").Click("submit");
        if (year != "") town.TypeYear(int.Parse(year));
        Assert.Equal(isRated ? [server.Settings.StorePage] : [], opened.Select(page => page.AbsoluteUri));
        Assert.Equal(isLetter, town.Town.Plugin.UI.Open is Feedback);
        // Whoever does not pass the gate has the stars before her again.
        Assert.Equal(stars > 3 && year == "2020", IsAsking(town));
        while (ScreenManager.OnBack()) { }
        // Twenty seconds are less than the half minute that a closed panel needs, so this holds
        // for each case. After a restart the panel returns unless the store was opened.
        Assert.False(IsAsking(town.GoTo(SceneNames.HomeScreen).GoTo(Fixtures.Kitchen).Wait(20)));
        Assert.Equal(!isRated, IsAsking(town.Restart().Wait(185)));
    }

    [Fact]
    public void Where_no_browser_opens_the_store_a_grown_up_is_told_so_and_no_stars_are_counted()
    {
        using var town = Open();
        var ui = town.Town.Plugin.UI;
        // The browser fails as a missing program would. The exception must end in a message over
        // the stars, and the callback must not run.
        ui.Browser = _ => throw new System.ComponentModel.Win32Exception("no such program");
        ui.ShowRateUsWithFeedback(_ => Assert.Fail("no store has opened"));
        town.Click("star4").Click("submit").TypeYear(1985);
        Assert.True(ui.Open is QuestionDialog && IsAsking(town));
    }

    [Fact]
    public void Without_a_store_page_nobody_is_asked()
    {
        // A town opened without surroundings has no store page, so neither the panel nor the
        // letter box appears, however long one plays.
        using var town = Town.Open(Fixtures.Kitchen);
        Assert.False(IsAsking(town.Wait(400)));
        Assert.Null(town.GoTo(SceneNames.SceneSelection).Scene.Node.Find("letter-box"));
    }

    [Fact]
    public void The_short_question_answers_once()
    {
        using var town = Open();
        List<bool> answers = [];
        town.Town.Plugin.UI.ShowRateUsDialog(answers.Add);
        town.Click("later");
        town.Town.Plugin.UI.ShowRateUsDialog(answers.Add);
        town.Click("ok");
        // "later" gives false and "ok" gives true, one answer for each showing, and each leaves
        // one event in the log.
        Assert.Equal([false, true], answers);
        Assert.Equal(["event Rate_Us feedback=Later", "event Rate_Us feedback=Rate Now"],
            town.LogLines.Where(line => line.Contains("Rate_Us")));
    }
}
