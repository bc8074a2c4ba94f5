/*
 * Plays through posters (interstitials), strips (banners) and films (rewarded adverts) in a
 * simulated town, with and without consent, a connection or a second network. Many tests start
 * with Open, which restarts the town with adverts on, then press real buttons and let game time
 * pass. House.Trouble makes the town's own network misbehave from that moment on, so its place
 * among the steps decides which load or showing is hit. The shortcuts look up AdsHandler.Instance
 * at each use, so nothing is held across a restart. Failures that a test provokes are taken out of
 * town.Errors by the test itself.
 */
using Wuvi.Characters.Wearables;
using Wuvi.Desktop;
using Wuvi.Services;
using Wuvi.Services.Ads;
using Wuvi.Shell.Gifts;
using Wuvi.Shell.Home;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Services;

/// <summary>Posters, strips and films of the town's own network, and all that goes wrong with them.</summary>
public class AdvertisingTests
{
    const string Board = SceneNames.LevelSelectionScene, Agreed = "CONSENT_AGREEMENT";

    static AdsHandler Ads => AdsHandler.Instance;

    /// <summary>
    /// The cast throws if another kind of network is in place, so this suits only towns that run on
    /// their own one.
    /// </summary>
    static HouseNetwork House => (HouseNetwork)Ads.Network;

    static InterstitialAdViewer Posters => Ads.interstitialAdViewers[AdPlacements.Default];

    /// <summary>A town whose grown-ups have agreed to its own terms long ago, so that only advertising asks.</summary>
    static Playtime Open(string scene, Surroundings? surroundings = null)
    {
        var town = Town.Open(scene);
        town.Town.Preferences.Set(Agreed, "agreed");
        // Agreement and surroundings are set before Restart, because the restarted town is the one
        // that has to begin with them. The four seconds after it leave time for the first adverts
        // to load.
        town.Surroundings = surroundings ?? Fixtures.WithPosters();
        return town.Restart().Wait(4);
    }

    /// <summary>
    /// Presses the button on the screen with the hand instead of calling OnBack. It does not wait
    /// for the journey, so callers add Settle, Wait or WaitUntil as they need.
    /// </summary>
    static Playtime PressBack(Playtime town)
    {
        town.Hand.Press(town.Town.GameManager.backButton.CentreInView).Lift();
        return town;
    }

    static Playtime GoHome(Playtime town)
    {
        // Back leads one scene nearer home at a time, and a poster may come in between. Four
        // seconds are enough for one to appear and for its close button to come alive, which takes
        // about three. At home already, the loop does nothing.
        while (town.SceneName != SceneNames.HomeScreen)
        {
            PressBack(town).Wait(4);
            if (House.OnScreen is { } poster) town.Click(poster.close);
            town.Settle();
        }
        return town;
    }

    [Fact]
    public void As_shipped_nothing_is_shown_asked_or_waited_for()
    {
        using var town = Town.Open(Fixtures.Kitchen);
        Assert.Equal((false, ConsentStatus.Unknown, null), (Ads.adData.HasUnits, Ads.ConsentStatus, town.Town.Plugin.UI.Open));
        Assert.False(Ads.ShowInterstitialAd(out _) || Ads.ShowRewardedAd(out _) || Ads.IsBannerAdShowing() || Ads.IsInitialized);
        // The first press leads from the kitchen to the scene selection, the second on to the
        // board. Neither is held up by a poster.
        Assert.Equal(Board, PressBack(PressBack(town).Settle()).Settle().SceneName);
    }

    [Fact]
    public void A_poster_comes_on_the_way_back_silences_the_town_and_is_closed_by_a_big_button_even_with_the_curtain_shut()
    {
        using var town = Open(Fixtures.Kitchen);
        PressBack(town).WaitUntil(() => House.OnScreen != null, "a poster shows");
        Assert.True(town.Stage.IsSilenced && !House.OnScreen!.close.IsLive);
        // Neither the back command nor a second finger may end the poster early: 3.1 seconds later
        // it is still there, and its close button has come alive.
        town.Town.OnBack();
        town.Finger(1).Press(500, 500);
        town.Wait(3.1f);
        Assert.True(House.OnScreen!.close.IsLive);
        // Losing the focus shuts the curtain, and the close button has to work all the same.
        town.Town.OnFocusLost();
        Assert.Equal(SceneNames.SceneSelection, town.Click(House.OnScreen.close).SceneName);
        Assert.Equal((false, null), (town.Stage.IsSilenced, House.OnScreen));

        // Going back again straight away brings no poster, because one has just been shown. After
        // a minute in between, the next is due.
        Assert.Equal(Board, PressBack(town).Settle().SceneName);
        PressBack(town.Wait(60).GoTo(Fixtures.Kitchen)).WaitUntil(() => House.OnScreen != null, "the next one shows a minute later");
        // Nobody presses the close button this time, and still the sound has to be back in the
        // end.
        Assert.False(town.Wait(20).Settle().Stage.IsSilenced);
    }

    /// <summary>
    /// The number is how many seconds a trouble may hold the child up. Troubles with loading and a
    /// refusal to open cost nothing, because the town then goes on without the poster.
    /// </summary>
    [Theory]
    [InlineData(Trouble.LoadFails, 0)]
    [InlineData(Trouble.NeverAnswers, 0)]
    [InlineData(Trouble.FailsToOpen, 0)]
    [InlineData(Trouble.NeverOpens, 3)]
    [InlineData(Trouble.NeverCloses, 20)]
    public void Whatever_is_wrong_with_a_poster_the_child_goes_on_with_sound_and_buttons_and_later_ones_come(Trouble trouble, float longest)
    {
        using var town = Open(Fixtures.Kitchen);
        // Open has already loaded a good poster, so a trouble with loading would go unnoticed.
        // Asking for another load while the trouble lasts puts the failure in place before Back is
        // pressed.
        if (trouble is Trouble.LoadFails or Trouble.NeverAnswers)
        {
            House.Trouble = trouble;
            Ads.LoadInterstitialAd(AdPlacements.Default);
            town.Wait(4);
        }
        House.Trouble = trouble;
        // Six seconds are allowed for the journey itself, so a poster that never closes has 20 + 6
        // = 26 seconds to be cleared away.
        PressBack(town).Wait(longest + 6);
        Assert.Equal((SceneNames.SceneSelection, false, false, null),
            (town.SceneName, town.Town.SceneBuilder.IsTravelling, town.Stage.IsSilenced, House.OnScreen));
        House.Trouble = Trouble.None;
        // Ninety seconds outlast both the pause between two posters and the first wait before a
        // failed load is tried again.
        town.Tap("kitchen").Wait(90);
        PressBack(town).WaitUntil(() => House.OnScreen != null, "the next one shows");
        // No number is demanded here, since the troubles need not all leave such a message.
        town.Errors.RemoveAll(error => error.Contains("Interstitial ad failed"));
    }

    [Fact]
    public void Who_goes_on_to_play_while_a_poster_comes_before_the_question_whether_to_leave_is_not_asked_it_elsewhere()
    {
        using var town = Open(SceneNames.HomeScreen);
        // The press sends the child off to the board, and Back comes half a second later, while
        // still at home. The poster it calls for then overlaps with the journey.
        town.Hand.Press(1024, 600).Lift().Wait(0.5f).Town.OnBack();
        town.Tick();
        Assert.NotNull(House.OnScreen);
        // Nobody closes the poster. Once it is gone the child is on the board, where the question
        // whether to leave home must not open.
        town.Wait(18);
        Assert.Equal((Board, null, null), (town.SceneName, House.OnScreen, town.Town.Plugin.UI.Open));
    }

    [Fact]
    public void At_home_a_poster_the_question_whether_to_leave_and_the_settings_come_one_after_the_other()
    {
        using var town = Open(SceneNames.HomeScreen).Click("open");
        town.Town.OnBack();
        // After 3.1 seconds Back does close a poster, unlike an earlier one, and the question
        // follows within a second.
        town.WaitUntil(() => House.OnScreen != null, "a poster shows").Wait(3.1f).Town.OnBack();
        Assert.Equal((true, null), (town.Wait(1).Town.Plugin.UI.Open != null, House.OnScreen));
        Assert.False(town.Scene.Node.GetBelow<HomeScreenPlayBtn>()!.column.ActiveInTree);
        // Seventy seconds make another poster due, so this Back calls for one before it can ask
        // its question.
        town.Click("No").Wait(70).Town.OnBack();
        // It takes a moment to be painted, and meanwhile the child goes on.
        ScreenManager.Open<DailyRewardScreen>("DailyReward");
        // The question gives way to the screen that was opened meanwhile: after twenty seconds the
        // screen is still there and no dialog lies over it.
        Assert.Equal((null, true), (town.Wait(20).Town.Plugin.UI.Open, ScreenManager.IsOpen));
    }

    [Fact]
    public void A_film_keeps_the_next_poster_away_and_its_gifts_come_down_where_no_strip_hides_them()
    {
        using var town = Open(SceneNames.HomeScreen).Click("gift").Click("doubleRewardBtn").Wait(8);
        // Nineteen taps, from 100 to 1900 across the picture, make sure that some figure of the
        // film is hit; the next line looks for one that has moved up.
        for (int x = 100; x < 2000; x += 100) town.Hand.Press(x, 900).Lift();
        Assert.Contains(House.OnScreen!.picture.Children[0].Children, figure => figure.Flourish.Move.Y > 0);
        town.WaitUntil(() => House.OnScreen == null, "the film is over");
        // Counts the ticks in which the strip shows while the gifts are still coming down, leaving
        // out those when the stage is covered or the scene is not in play.
        int ticksWithStrip = 0;
        for (; town.Town.Screens.CurrentScreen != null; town.Tick())
            if (!town.Stage.IsCovered && town.Scene.IsPlayMode && Ads.IsBannerAdShowing()) ticksWithStrip++;
        // It comes back when the last gift has landed, and the panel ends a tick later.
        Assert.InRange(ticksWithStrip, 0, 1);
        Assert.Equal(Ads.BannerAdsScene.Contains(town.SceneName), Ads.IsBannerAdShowing());
        // A back press would bring a poster at this point, had the film not just been shown. Both
        // count towards the same pause.
        PressBack(town).Wait(4);
        Assert.Equal((SceneNames.LevelSelectionScene, null), (town.SceneName, House.OnScreen));
    }

    [Fact]
    public void Nobody_waits_for_settings_from_afar_that_never_come_and_posters_come_all_the_same()
    {
        using var server = Fixtures.OpenServer();
        server["remote.json"] = Manners.Silent;
        using var town = Town.Open(Fixtures.Kitchen);
        var posters = Fixtures.WithPosters();
        // The copy made by "with" changes just the address of the settings and keeps the posters
        // as they are.
        town.Surroundings = posters with { Services = posters.Services with { RemoteConfig = $"{server.Address}/remote.json" } };
        // Without this the restart would wait for an answer that the silent server does not give.
        town.WaitsForTheWeb = false;
        // Straight after the restart the matter of consent is settled although the adverts are not
        // ready yet. Nine seconds later a poster has been loaded without the settings.
        Assert.True(town.Restart().Town.Plugin.Ads is { IsConsentStatusSet: true, IsInitialized: false });
        Assert.True(town.Wait(9).Town.Plugin.Ads.IsInterstitialAdReady(AdPlacements.Default));
    }

    [Fact]
    public void A_network_that_refuses_is_asked_less_and_less_and_then_only_when_a_poster_is_due()
    {
        using var town = Open(Fixtures.Kitchen);
        House.Trouble = Trouble.LoadFails;
        Ads.LoadInterstitialAd(AdPlacements.Default);
        List<double> failures = [];
        // The first failure is followed by five more at growing distances, 20 + 40 + 60 + 80 + 100
        // = 300 seconds in all. A further step of 120 would still fall within the 500 seconds
        // watched, so the exact list also proves that the retries end. Floor drops the fraction of
        // a second that a failing load adds.
        for (double end = town.Stage.Time + 500; town.Stage.Time < end; town.Tick())
            if (town.Errors.RemoveAll(error => error.StartsWith("Interstitial ad failed to load")) > 0) failures.Add(town.Stage.Time);
        Assert.Equal([20, 40, 60, 80, 100], failures.Zip(failures.Skip(1), (one, next) => Math.Floor(next - one)));

        House.Trouble = Trouble.None;
        // With nothing loaded the call has to say no, but being asked for a poster starts a fresh
        // load, which is ready three seconds later.
        Assert.False(Posters.ShowInterstitialAd());
        Assert.True(town.Wait(3).Town.Plugin.Ads.IsInterstitialAdReady(AdPlacements.Default));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void A_unit_that_the_network_does_not_know_shows_something_only_while_trying_out(bool useTestAds, bool isReady)
    {
        // One unknown unit serves as poster and as film, so both kinds are tried at once.
        AdInfo unit = new() { androidAId = "ads/nowhere" };
        AdsPreferencesSO ads =
            new() { NeedsConsent = false, useTestAds = useTestAds, interstitialAdData = [unit], rewardedAdData = [unit] };
        using var town = Open(Fixtures.Kitchen, new() { Services = new() { Ads = ads } });
        Assert.Equal((isReady, isReady), (Ads.IsInterstitialAdReady(AdPlacements.Default), Ads.IsRewardedAdReady(AdPlacements.Default)));
        // The complaint has to be there exactly when nothing is ready, and RemoveAll clears it
        // away in the same step.
        Assert.Equal(!isReady, town.Errors.RemoveAll(error => error.Contains("there is no unit \"ads/nowhere\"")) > 0);
    }

    [Fact]
    public void A_strip_lies_between_the_buttons_and_what_is_carried_stays_below_it()
    {
        using var town = Open(Fixtures.Kitchen);
        // The strip comes with entering a room, hence the leaving and returning.
        Assert.True(town.LeaveAndReturn().Town.Plugin.Ads.IsBannerAdShowing());
        // Each button must be the widget found at its own centre, which fails as soon as the strip
        // lies over one.
        foreach (var button in town.Town.GameManager.Node.GetAllBelow<Button>())
            Assert.Same(button, town.Stage.Pointers.WidgetAt(button.CentreInView));
        var apple = town.Find<IObject>("apple");
        // The apple is carried to the top edge twice, once let go and once held, so that the limit
        // is seen to hold on a second drag too.
        town.Drag(apple).Finger.MoveTo(new(500, 0), 10).Rest(1).Lift();
        town.Settle().Drag(apple).Finger.MoveTo(new(500, 0), 10).Rest(1);
        // The finger is at the very top, yet the apple stops with its upper edge 1.2 units lower,
        // which leaves the strip free.
        Assert.Equal(Camera.NormalSize - 1.2f, apple.Top, 0.01);
        town.Hand.Lift();
        // A dress hangs on its coat hanger meanwhile, and is higher than it lay.
        town.Settle();
        var template = AssetLoader.instance.LoadAssetByGUID<IObject>("clothes/red-dress")!;
        var dress = town.Scene.Spawn(template, town.Find<IObject>("mia").Position);
        town.Drag(dress).Finger.MoveTo(new(500, 0), 10).Rest(1);
        // What must stay below the strip is the collar, not the middle of the dress. The lower
        // bound of 4 shows that the dress was really lifted.
        Assert.InRange(dress.Position.Y + Mannequin.Collar, 4, Camera.NormalSize - 1.2f);
        town.Hand.Lift();

        Assert.False(town.OpenDrawer().Town.Plugin.Ads.IsBannerAdShowing());
        Assert.True(town.ShutDrawer().Town.Plugin.Ads.IsBannerAdShowing());
        Assert.False(town.Tap("mia").Town.Plugin.Ads.IsBannerAdShowing());
        Assert.True(town.Tap("mia").Town.Plugin.Ads.IsBannerAdShowing());
        Assert.False(GoHome(town).Town.Plugin.Ads.IsBannerAdShowing());
    }

    [Fact]
    public void The_strip_makes_room_for_a_game_in_the_arcade()
    {
        using var town = Open("arcade/hall").LeaveAndReturn();
        Assert.True(Ads.IsBannerAdShowing());
        // The coin in the slot and a tap on the face start the game. Back then ends the game
        // without leaving the hall, and the strip returns.
        town.Drag("game-coin").Onto("air-hockey/slot").Tap("air-hockey/face").Wait(1);
        Assert.False(Ads.IsBannerAdShowing());
        PressBack(town).Wait(2);
        Assert.True(Ads.IsBannerAdShowing());
    }

    [Fact]
    public void Wherever_a_strip_may_lie_everything_can_still_be_touched()
    {
        using var town = Open(Fixtures.Kitchen);
        bool CanPress(Widget widget)
        {
            // The view is moved to the widget first, because one that is out of sight could not be
            // pressed with or without a strip.
            town.Look(SceneLayout.ToDrawing(widget.Get<Collider>()!.Bounds.Centre).X);
            return town.Stage.Pointers.WidgetAt(widget.CentreInView) == widget;
        }
        bool IsCovered(Component what) =>
            what is Widget widget ? !CanPress(widget) : town.TryReach((IObject)what, toCarry: false) == null;
        List<string> covered = [];
        foreach (string scene in town.Town.GameManager.BannerAdsScene.Except([SceneNames.SceneSelection]))
        {
            town.GoTo(scene);
            // What can be reached without the strip is the measure. Things that are out of reach
            // anyway are thus not blamed on it.
            Ads.HideBannerAd();
            List<Component> reached =
            [
                .. town.Scene.Objects.OfType<IObject>().Where(thing => town.TryReach(thing, toCarry: false) != null),
                .. town.Scene.Node.GetAllBelow<Widget>().Where(CanPress),
            ];
            // The list above is already filled at this point. Were it a lazy query, it would be
            // worked out with the strip showing and find nothing covered.
            Ads.ShowBannerAd();
            covered.AddRange(reached.Where(IsCovered).Select(what => $"{scene}: {what.Node}"));
        }
        Assert.True(covered.Count == 0, string.Join('\n', covered));
    }

    [Fact]
    public void A_strip_that_fails_is_fetched_anew_every_ten_seconds_and_stays_hidden_until_the_next_room()
    {
        using var town = Open(Fixtures.Kitchen).LeaveAndReturn();
        House.Trouble = Trouble.LoadFails;
        Ads.LoadBannerAd(AdPlacements.Default);
        town.Wait(3);
        // This second request has to replace the waiting retry and not add another series. Loads
        // at about 0 and 3 seconds and then at 13, 23, 33 and 43 make the six failures counted
        // below; two series side by side would make about ten.
        Ads.LoadBannerAd(AdPlacements.Default);
        town.Wait(45);
        Assert.Equal(6, town.Errors.RemoveAll(error => error.StartsWith("Banner view failed to load")));
        House.Trouble = Trouble.None;
        // Twelve seconds include the next retry, which succeeds, but a strip does not pop up in
        // the middle of a room.
        Assert.False(town.Wait(12).Town.Plugin.Ads.IsBannerAdShowing());
        Assert.True(town.LeaveAndReturn().Town.Plugin.Ads.IsBannerAdShowing());
    }

    [Fact]
    public void The_intro_waits_for_the_answer_and_only_a_grown_up_can_say_yes()
    {
        using var town = Town.Open(SceneNames.Intro, surroundings: Fixtures.WithPosters(asks: true));
        // Saying yes takes the year twice. Given once and then closed, the question stays open and
        // the status is still Required.
        town.Click("Yes").TypeYear(1985).Click("close").Wait(4);
        Assert.Equal((false, ConsentStatus.Required), (Ads.IsInitialized, Ads.ConsentStatus));

        town.Restart();
        // The song stands for the intro going on: half a minute without an answer must not start
        // it.
        Assert.DoesNotContain("wuvi-song", town.Wait(30).Ear.Heard);
        town.Click("Yes").TypeYear(1985).TypeYear(1985);
        town.WaitUntil(() => town.Ear.Heard.Contains("wuvi-song"), "it sings");
        Assert.Equal((true, ConsentStatus.Obtained), (Ads.IsInitialized, Ads.ConsentStatus));
        // The answer has been kept, so the next start does not ask.
        Assert.Null(town.Restart().Wait(4).Town.Plugin.UI.Open);
    }

    [Fact]
    public void Who_says_no_sees_nothing_is_not_asked_again_and_can_change_it_at_home_at_any_time()
    {
        using var town = Open(Fixtures.Kitchen, Fixtures.WithPosters(asks: true)).Click("No");
        Assert.Null(town.Restart().Wait(4).Town.Plugin.UI.Open);
        // The status counts as set after a no as well, so nothing goes on waiting for it, while
        // the adverts stay switched off.
        Assert.Equal((false, true), (Ads.IsInitialized, Ads.IsConsentStatusSet));
        // Seventy seconds in the kitchen would make a poster due on each visit, yet Back leads
        // straight to the scene selection.
        for (int visit = 0; visit < 2; visit++)
            Assert.Equal(SceneNames.SceneSelection, PressBack(town.GoTo(Fixtures.Kitchen).Wait(70)).Settle().SceneName);

        // Walks home from wherever the town is and opens the choice there. A yes still needs the
        // year twice afterwards, a no takes effect at once.
        Playtime Answer(string answer) => GoHome(town).Click("open").Click("consent").Click("posters").Click(answer);
        Answer("Yes").TypeYear(1985).TypeYear(1985).GoBack().Wait(4);
        Assert.True(town.GoTo(Fixtures.Kitchen).Town.Plugin.Ads.IsBannerAdShowing());
        Answer("No").GoBack().Wait(4);
        Assert.False(town.GoTo(Fixtures.Kitchen).Town.Plugin.Ads.IsBannerAdShowing());
        PressBack(town.Wait(70)).Wait(8);
        Assert.Null(House.OnScreen);
    }

    [Theory]
    [InlineData(Trouble.LoadFails, 1)]
    [InlineData(Trouble.NeverAnswers, 6)]
    public void A_consent_platform_that_fails_or_never_answers_is_not_waited_for_and_no_film_is_offered(Trouble trouble, int longest)
    {
        using var before = Town.Open(Fixtures.Kitchen);
        // This town is built by hand so that the trouble is in place before StartAt sets it going.
        // It shares the folder of the one before, which therefore has to stay open until the end.
        var town = new Town(Playtime.SharedContent, before.Folder, 1, () => DateTime.Now, (_, _) => { }, Fixtures.WithPosters(asks: true));
        House.Trouble = trouble;
        town.GameManager.StartAt(SceneNames.HomeScreen);
        // Sixty ticks make a second, so a platform that never answers is given 360 ticks.
        for (int tick = 0; tick < longest * 60; tick++) town.Tick();
        Assert.Equal((true, false, false), (Ads.IsConsentStatusSet, Ads.IsInitialized, Ads.HasRewardedAds(AdPlacements.Character)));
        town.OnClosing();
    }

    [Fact]
    public void Without_a_network_the_town_starts_at_once_and_a_network_that_comes_later_interrupts_nobody()
    {
        using var before = Town.Open(Fixtures.Kitchen);
        var town = new Town(Playtime.SharedContent, before.Folder, 1, () => DateTime.Now, (_, _) => { }, Fixtures.WithPosters(asks: true));
        int answers = 0;
        // Counts how often the answer is announced; whoever waits for it should be let go once and
        // not again when the connection returns.
        AdsHandler.OnConsentStatusSet += () => answers++;
        town.Web.IsUnplugged = true;
        town.GameManager.StartAt(Fixtures.Kitchen);
        for (int tick = 0; tick < 600; tick++) town.Tick();
        Assert.Equal((true, 1), (Ads.IsConsentStatusSet, answers));

        town.Web.IsUnplugged = false;
        for (int tick = 0; tick < 600; tick++) town.Tick();
        // Ten seconds with a connection change nothing for a town that has started without one: no
        // adverts, no question, no second announcement.
        Assert.Equal((false, null, 1), (Ads.IsInitialized, town.Plugin.UI.Open, answers));
        town.OnClosing();
    }

    /// <summary>
    /// The second network is switched on by settings fetched from afar, so the server has to be
    /// open before the town starts and for as long as it runs.
    /// </summary>
    static Playtime OpenWithSecondNetwork(string scene, ExampleServer server)
    {
        var posters = Fixtures.WithPosters(usesSecondNetwork: true);
        string remote = $"{server.Address}/remote-second-network.json";
        return Open(scene, posters with { Services = posters.Services with { RemoteConfig = remote } });
    }

    [Theory]
    [InlineData(Trouble.FailsToOpen, 0, true)]
    [InlineData(Trouble.NeverOpens, 3, true)]
    [InlineData(Trouble.NeverCloses, 30, false)]
    public void A_film_of_the_second_network_that_goes_wrong_gives_the_town_back(Trouble trouble, float longest, bool saysSo)
    {
        using var server = Fixtures.OpenServer();
        using var town = OpenWithSecondNetwork(SceneNames.HomeScreen, server).Click("gift");
        // The trouble is set after the gift panel has opened and before the film is asked for.
        House.Trouble = trouble;
        town.Click("doubleRewardBtn").Wait(longest + 0.1f);
        // Foremost must be empty again, or a film that is gone would go on swallowing the touches.
        // Films that do not open are explained in a dialog; one that does not close counts as
        // watched and brings its gifts.
        Assert.Equal((null, null, saysSo), (House.OnScreen, town.Stage.Pointers.Foremost.Value, town.Town.Plugin.UI.Open != null));
        if (saysSo) town.Click("OK").GoBack();
        else town.WaitUntil(() => town.Town.Screens.CurrentScreen == null, "the gifts that it has earned have landed");
        Assert.Null(town.Town.Screens.CurrentScreen);
    }

    [Fact]
    public void Where_the_second_network_serves_its_film_earns_the_gift_and_its_strip_limits_nothing()
    {
        using var server = Fixtures.OpenServer();
        using var town = OpenWithSecondNetwork(Fixtures.Kitchen, server).LeaveAndReturn();
        Assert.Contains(town.Stage.Overlay.Children, node => node.Name.StartsWith("strip") && node.ActiveInTree);
        // The strip can be seen on the overlay while IsBannerAdShowing says no, so whatever goes
        // by that answer keeps no room free for it.
        Assert.Equal((true, false), (Ads.SecondNetworkActive, Ads.IsBannerAdShowing()));

        int earned = 0;
        Assert.True(Ads.ShowRewardedAd(AdPlacements.Character, out var film));
        // The film runs on ticks, and none has passed since it was shown, so listening from here
        // still catches the reward.
        film.OnRewardEarned += () => earned++;
        town.WaitUntil(() => !film.IsOnScreen, "the film is over");
        Assert.Equal((1, null), (earned, House.OnScreen));

        // Posters still come from the town's own network, which is why the close button is found
        // through House.
        Assert.True(Ads.ShowInterstitialAd(AdPlacements.Default, out var poster));
        Assert.Equal(AdLoadState.Showing, poster.State);
        town.Wait(3.1f).Click(House.OnScreen!.close);
        Assert.Equal(AdLoadState.None, poster.State);
    }
}
