/*
 * Plays the way from the intro to the board of worlds, with the taps, settings, commands and
 * seasons met at home. Most tests open a town at the intro or at home, act through a finger or by
 * clicking names, and let `Arrive` wait for the next scene to open and settle. `Arrivals` then
 * tells from the log whether a journey happened once or more often. Positions on the screen are
 * often taken before a scene changes, so that later presses strike the same place whatever lies
 * there by then.
 */
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Home;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

/// <summary>From the first second to the board of worlds.</summary>
public class HomeTests
{
    const string Home = SceneNames.HomeScreen, Board = SceneNames.LevelSelectionScene;

    /// <summary>
    /// The scene the town opens with is logged too, so a single journey afterwards gives 2.
    /// </summary>
    static int Arrivals(Playtime town) => town.LogLines.Count(line => line.Contains("Time_to_load"));

    static Playtime Arrive(Playtime town, string scene) => town.WaitUntil(() => town.SceneName == scene, $"{scene} is open").Settle();

    [Fact]
    public void The_logo_sings_and_home_follows_without_a_curtain_and_without_a_way_back()
    {
        using var town = Town.Open(SceneNames.Intro);
        Arrive(town, Home);
        Assert.Single(town.Ear.Heard, "wuvi-song");
        // Whatever was heard before the song is dropped, so a curtain counts only from the song
        // onward.
        Assert.DoesNotContain("curtain", town.Ear.Heard.SkipWhile(sound => sound != "wuvi-song"));
        Assert.Equal(1, town.Town.GameManager.HistoryCount);
    }

    [Fact]
    public void The_intro_can_be_skipped_only_after_five_seconds_and_only_once()
    {
        using var town = Town.Open(SceneNames.Intro);
        // The place is remembered as coordinates, because the third press below comes when the
        // journey has already begun.
        var skip = town.WaitUntil(() => town.Ear.Heard.Contains("wuvi-song"), "it sings").Find<Button>("intro/skipButton").CentreInView;
        // The waiting is counted from the song: a press at 4.8 seconds must do nothing, and one at
        // about 5.1 must start the journey.
        town.Wait(4.8f).Hand.Press(skip).Lift();
        Assert.False(town.Town.SceneBuilder.IsTravelling);
        town.Wait(0.3f).Hand.Press(skip).Lift();
        Assert.True(town.Town.SceneBuilder.IsTravelling);
        town.Hand.Press(skip).Lift();
        // The extra five seconds give a wrongly started second journey time to reach the log.
        // Intro and home make the two arrivals.
        Assert.Equal(2, Arrivals(Arrive(town, Home).Wait(5)));
    }

    [Theory]
    [InlineData(1024, 970)]
    [InlineData(1500, 60)]
    [InlineData(114, 110)]
    [InlineData(130, 460)]
    public void A_tap_anywhere_leads_to_the_board_once_however_often_it_is_repeated(float x, float y)
    {
        using var town = Town.Open(Home);
        // Eight taps at 0.14 seconds apart take a little over a second, and the journey has not
        // begun by their end. So all of them fall into one departure, which the counts below
        // confirm.
        for (int tap = 0; tap < 8; tap++) town.Hand.Press(x, y).Lift().Wait(0.14f);
        Assert.False(town.Town.SceneBuilder.IsTravelling);
        Assert.Equal((2, 2), (Arrivals(Arrive(town, Board).Wait(4)), town.Town.GameManager.HistoryCount));
    }

    [Fact]
    public void One_tap_too_many_on_back_or_on_skip_never_meets_the_settings()
    {
        using var town = Town.Open(SceneNames.Intro);
        Button[] before = [town.Town.GameManager.backButton, town.Find<Button>("intro/skipButton")];
        // Three points for each button, its centre and 100 to either side, because a hasty tap
        // rarely hits the same spot. They must be computed while the intro is still open.
        List<Vector2> places = [.. from button in before from x in (int[])[-100, 0, 100] select button.CentreInView + new Vector2(x, 0)];
        Arrive(town, Home);
        // The pattern is anchored at both ends, so only these two exact names pass; a place with
        // no widget at all fails as well.
        Assert.All(places, place => Assert.Matches("^(touchArea|gift)$", town.Stage.Pointers.WidgetAt(place)!.Name));
    }

    [Fact]
    public void Sound_switched_off_at_home_stays_off_after_a_restart()
    {
        using var town = Town.Open(Home);
        town.Click("open").Click("soundButton").Click("close").Restart();
        Assert.True(town.Stage.IsSilenced && !town.Find<Toggle>("front/soundButton").isOn);
        Assert.False(town.Click("open").Click("soundButton").Stage.IsSilenced);
    }

    [Theory]
    [InlineData(11, false)]
    [InlineData(12, true)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void In_winter_the_roofs_are_white_and_it_snows(int month, bool snows)
    {
        using var town = Town.Open(Home);
        town.Morning = new(2027, month, 6);
        town.Restart();
        // Without a snowfall node the count is null, and comparing null with 0 gives false, which
        // is what the snowless months expect.
        Assert.Equal((snows, snows), (town.Node("bakery/snow").Visible, town.Scene.Node.Find("snowfall")?.Get<Particles>()!.Count > 0));
    }

    /// <summary>
    /// Capitals matter: "Reset Wuvi" opens nothing while "reset wuvi" opens the reset panel. A web
    /// address is not followed at once but meets the parental gate.
    /// </summary>
    [Theory]
    [InlineData("Reset Wuvi", null)]
    [InlineData("reset wuvi", typeof(GameUpdateScreen))]
    [InlineData("update consent", typeof(ConsentDialogScreen))]
    [InlineData("https://example.org", typeof(ParentalGateAge))]
    public void Commands_are_compared_exactly(string command, Type? opens)
    {
        using var town = Town.Open(Home);
        town.Find<HomeScreenPlayBtn>("front").OnButtonClick(command);
        // What opens may be one of the town's screens or belong to the plugin's UI, so the first
        // that exists is taken. The exact type is compared, and null means that neither is open.
        Assert.Equal(opens, (town.Town.Screens.CurrentScreen ?? (Component?)town.Town.Plugin.UI.Open)?.GetType());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Wild_fingers_and_the_escape_key_from_the_first_second_on_never_leave_the_town_stuck(int seed)
    {
        using var town = Town.Open(SceneNames.Intro);
        var chance = new Random(seed);
        for (int step = 0; step < 5000; step++)
        {
            // Gathered afresh at each step, since scenes and panels come and go. "play" and
            // "touchArea" stay in the draw only about once in 40 steps, which keeps the fingers
            // from leaving home too soon.
            var buttons = town.Stage.Overlay.GetAllBelow<Button>().Concat(town.Stage.Root.GetAllBelow<Button>())
                .Where(button => button.Name is not ("play" or "touchArea") || chance.Next(40) == 0).ToList();
            int id = chance.Next(2);
            // Back comes about once in 25 steps. Otherwise a finger that is down lifts, and one
            // that is up presses a random button, so each finger alternates properly.
            if (chance.Next(25) == 0) town.Town.OnBack();
            else if (town.Stage.Pointers.Down.Any(pointer => pointer.Id == id)) town.Finger(id).Lift();
            else if (buttons.Count > 0) town.Finger(id).Press(buttons[chance.Next(buttons.Count)].CentreInView);
            town.Tick(chance.Next(3));
            Assert.True(town.Stage.Root.GetAllBelow<InteractiveSystem>().Count <= 1 && town.Town.Screens.Node.Children.Count <= 2);
        }
        town.Stage.Pointers.CancelAll();
        // Back is pressed until the plugin's UI opens, twelve times at most, so a town that is
        // stuck ends the loop instead of hanging the test.
        for (int press = 0; press < 12 && town.Wait(2).Settle().Town.Plugin.UI.Open == null; press++) town.Town.OnBack();
        // Closes whatever is still open, one layer a call, until nothing is left that takes the
        // call.
        while (ScreenManager.OnBack()) { }
        if (town.Wait(2).Settle().SceneName == Home) town.Click("play");
        Arrive(town, Board);
    }

    [Fact]
    public void A_still_splash_is_seen_for_its_time_and_is_no_place_to_come_back_to()
    {
        using var town = Fixtures.OpenRoom(""" "screen": true, "fixed": [{ "is": "test/splash", "at": [0, 0] }] """,
            ("test/splash.json", """{ "SplashScreenLegacy": { "loadingDelay": 3 } }"""));
        // The splash is set to stay 3 seconds, so after 2 no journey may have started.
        Assert.False(town.Wait(2).Town.SceneBuilder.IsTravelling);
        Assert.Equal(1, Arrive(Arrive(town, SceneNames.Intro), Home).Town.GameManager.HistoryCount);
    }
}
