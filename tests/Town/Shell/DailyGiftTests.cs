/*
 * Plays the daily gift from the calendar at home to the toy that lands in a room. The tests move
 * the clock with Later, open the calendar, tap a box and let Delivered wait until the calendar has
 * closed. Then they compare up to three records: the day count in the preferences, the gifts in
 * the open room and the gift guids in the saved files. Restarts and kills in between show what has
 * reached the disk.
 */
using Wuvi.Services;
using Wuvi.Services.Ads;
using Wuvi.Shell.Gifts;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

/// <summary>The daily gift, from the present at home to the toy in a room.</summary>
public class DailyGiftTests
{
    const string Home = SceneNames.HomeScreen;

    static RewardList Rewards => Playtime.SharedContent.FindTemplate("gifts/rewards")!.Get<RewardList>()!;

    /// <summary>
    /// Joins the daily and the weekly gifts of the gathered lists, and is worked out again at each
    /// use.
    /// </summary>
    static IEnumerable<string> AllGifts =>
        Playtime.SharedContent.Gather<RewardList>("rewards").SelectMany(list => list.rewardItemsGUIDs.Concat(list.weeklyRewardGUIDs));

    /// <summary>
    /// Null when no screen is open or one of another kind, which is how the tests notice that the
    /// calendar has closed.
    /// </summary>
    static DailyRewardScreen? Panel(Playtime town) => town.Town.Screens.CurrentScreen as DailyRewardScreen;

    static int Day(Playtime town) => town.Town.Preferences.GetInt("CurrentDay", 0);

    /// <summary>
    /// Goes by the guid of the prefab and not by the name, so it also finds gifts from earlier
    /// days.
    /// </summary>
    static List<IObject> GiftsHere(Playtime town) => town.Things.FindAll(thing => AllGifts.Contains(thing.PrefabGuid));

    /// <summary>Every gift in every saved room.</summary>
    static List<string> GiftsSaved(Playtime town) =>
    [
        .. from file in new DirectoryInfo(town.Folder).GetFiles("*.json", SearchOption.AllDirectories)
           let text = File.ReadAllText(file.FullName)
           from gift in AllGifts
           from _ in text.Split($"\"guid\":\"{gift}\"").Skip(1)
           select gift,
    ];

    /// <summary>
    /// Goes back as often as needed, so it can be called from a room, a board or the street.
    /// </summary>
    static Playtime OpenCalendar(Playtime town)
    {
        while (town.SceneName != Home) town.GoBack();
        return town.Click("gift");
    }

    /// <summary>
    /// The calendar stays on the screen until the gift has come down, so its closing is the sign to
    /// wait for.
    /// </summary>
    static Playtime Delivered(Playtime town) => town.WaitUntil(() => Panel(town) == null, "the gift has landed").Settle();

    /// <summary>
    /// The day is read after the calendar has opened. With a day count of 0 this taps box-1.
    /// </summary>
    static Playtime Claim(Playtime town) => Delivered(OpenCalendar(town).Click($"box-{Day(town) + 1}"));

    /// <summary>
    /// Moves only the clock and lets no tick pass. Negative hours set it back.
    /// </summary>
    static Playtime Later(Playtime town, double hours)
    {
        town.Morning = town.Morning.AddHours(hours);
        return town;
    }

    [Fact]
    public void The_first_gift_lands_in_view_can_be_carried_and_stays_and_the_next_one_has_to_be_waited_for()
    {
        using var town = Town.Open(Home);
        Assert.Equal("Reward Ready", Panel(OpenCalendar(town))!.showTimer.text);
        // The second box is not due yet, so it rattles and leads nowhere.
        Assert.Contains("gift-rattle", town.Click("box-2").Wait(5).Ear.Heard);
        Assert.Equal(Home, town.SceneName);

        var gift = Assert.Single(GiftsHere(Delivered(town.Click("box-1"))));
        Assert.True(town.Scene.IsInsideCamera(gift.Position.AsVector2()));
        // The gift is carried off and the game restarted, so it must come back from the saved
        // room.
        town.Drag(gift).ToAFreeSpot().Restart().Expect(gift.Name).IsWithinReach();

        OpenCalendar(town).Click("box-1").Click("box-2").Wait(5);
        // The wait is twelve hours from the claim, so the timer stands at 12:00:00 or somewhat
        // below.
        Assert.Matches(@"^1[12]:\d\d:\d\d$", Panel(town)!.showTimer.text);
        Assert.Equal((Home, 1), (town.SceneName, Day(town)));
        Assert.Null(Panel(town.GoBack()));
    }

    [Fact]
    public void In_a_lighthouse_that_was_left_on_its_upper_floor_the_gift_lands_in_view()
    {
        const string Lighthouse = "beach/lighthouse";
        // The other rooms with a storey are taken off the boards, which leaves the lighthouse as
        // the place for the gift.
        var others = Playtime.SharedContent.Files.All(AssetKind.Scene)
            .Where(scene => scene.Guid != Lighthouse && scene.ReadJson()["storey"] != null)
            .Select(scene => (scene.Path, LaterWorlds.SceneOnNoBoard));
        using var town = Town.Open(Lighthouse, Fixtures.Content([.. others])).Look(1200, Units.View.Y * -1.5f);
        var gift = Assert.Single(GiftsHere(Claim(town)));
        Assert.Equal(Lighthouse, town.SceneName);
        // The camera was left far from its usual place, so the gift is measured against what the
        // view shows now.
        Assert.True(new Bounds(default, Units.View).Contains(town.Scene.Camera.ToView(gift.Position.AsVector2())));
    }

    /// <summary>
    /// Claimed at 9, the twelve hours end at 21:00, so 11.9 hours later about six minutes are left.
    /// Claimed at 22, midnight comes first: after one hour a little under an hour is left, and
    /// after 2.1 hours the gift is ready. A clock set back 20 hours hides the timer, and one set
    /// back 400 days starts a wait of nearly twelve hours.
    /// </summary>
    [Theory]
    [InlineData(9, 11.9, "00:0")]
    [InlineData(9, 12.1, "Reward Ready")]
    [InlineData(22, 1, "00:5")]
    [InlineData(22, 2.1, "Reward Ready")]
    [InlineData(9, -20, null)]
    [InlineData(9, -400 * 24, "11:5")]
    public void The_next_gift_is_ready_after_the_cool_down_or_at_midnight(int claimedAt, double hoursLater, string? shown)
    {
        using var town = Town.Open(Home);
        // The difference to the present hour brings the clock to claimedAt before the first gift
        // is taken.
        Claim(Later(town, claimedAt - town.Morning.Hour));
        var timer = Panel(OpenCalendar(Later(town, hoursLater)))!.showTimer;
        if (shown == null) Assert.False(timer.Node.Visible);
        else Assert.StartsWith(shown, timer.text);
        // The second box may open a room only if the timer said that it was ready.
        Assert.Equal(shown == "Reward Ready", town.Click("box-2").Wait(6).SceneName != Home);

        // Where the box was still shut, three more days must open it, even after the clock was set
        // back. The tick lets the open calendar notice the new time.
        if (town.SceneName == Home) Later(town, 72).Tick().Click("box-2");
        Assert.Equal(2, Day(Delivered(town)));
    }

    [Theory]
    [InlineData(1970), InlineData(2000)]
    public void With_the_clock_of_an_empty_battery_a_gift_still_comes_every_day(int year)
    {
        using var town = Town.Open(Home);
        town.Morning = new(year, 1, 1, 9, 0, 0);
        // The clock is moved on before each claim, so the three gifts are taken on the second,
        // third and fourth of January.
        for (int day = 1; day <= 3; day++) Assert.Equal(day, Day(Claim(Later(town, 24))));
    }

    [Theory]
    [InlineData(0, "gifts/carousel")]
    [InlineData(5, "gifts/dragon")]
    public void The_seventh_box_holds_the_gift_of_its_week_and_begins_the_next(int week, string gift)
    {
        using var town = Town.Open(Home, LaterWorlds.LeftOut(), Fixtures.WithPosters()).Click("privacyPolicy").Click("confirmButton");
        // Six days are done, so box-7 is next, and the week count chooses what it holds: the
        // carousel for 0, the dragon for 5.
        town.Town.Preferences.SetAll(("Timer", "10:00:00"), ("Date", 2000), ("CurrentDay", 6), ("WeekCount", week));
        Assert.False(Panel(OpenCalendar(town))!.doubleRewardBtn.IsLive);
        Assert.Equal([gift], GiftsSaved(Delivered(town.Click("box-7"))));
        // The seventh gift sets the day count back to 0 and raises the week count by one.
        Assert.Equal((0, week + 1), (Day(town), town.Town.Preferences.GetInt("WeekCount", 0)));
    }

    [Fact]
    public void Back_and_two_wild_fingers_all_through_a_claim_bring_one_gift_and_leave_the_room_alive()
    {
        using var town = Town.Open(Home);
        // The spot is kept because the box itself is gone once the calendar closes.
        var box = OpenCalendar(town).Button("box-1").CentreInView;
        Vector2[] targets = [box, new(114, 110), new(1620, 90), new(1770, 90), new(1024, 900)];
        // Both fingers are down on the same box before either is lifted, so two taps end on it.
        town.Finger(0).Press(box);
        town.Finger(1).Press(box);
        town.Stage.Pointers.Release(0, box);
        town.Finger(1).Lift();
        // Fingers 0 and 1 take turns over the five targets, with a step back before each tap. The
        // limit of 3000 rounds ends the test if the calendar never closes.
        for (int i = 0; Panel(town) != null && i < 3000; i++)
        {
            town.Town.OnBack();
            town.Finger(i % 2).Press(targets[i % targets.Length]).Lift();
        }
        town.Settle().Expect(Assert.Single(GiftsHere(town)).Name).IsWithinReach();
        Assert.Equal((1, 1), (GiftsSaved(town).Count, Day(town)));
        Assert.Equal(SceneNames.LevelSelectionScene, town.GoBack().SceneName);
        Assert.Equal(Home, town.GoBack().SceneName);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Ending_the_game_at_any_moment_of_a_claim_neither_loses_nor_doubles_nor_changes_the_gift(bool isKilled)
    {
        using var town = Town.Open(Home);
        string? promised = null;
        // Each round ends the game 0.6 seconds later after the tap than the one before, until a
        // round lasts long enough for the day to be counted.
        for (float seconds = 0; Day(town) == 0; seconds += 0.6f)
        {
            // As long as the day count is 0, no gift may be in a saved room, or the next claim
            // would double it.
            Assert.Empty(GiftsSaved(town));
            town.Hand.Press(OpenCalendar(town).Button("box-1").CentreInView).Lift();
            // Taken in the first round only. The stored number counts from 1, hence the step down
            // to the index.
            promised ??= Rewards.AllDaily[town.Town.Preferences.GetInt("FirstReward", 0) - 1];
            // Moves the random numbers on, so a gift drawn afresh in a later round would be likely
            // to differ from the promised one.
            town.Stage.Random.Next();
            for (int tick = 0; tick < Stage.TicksIn(seconds) && Day(town) == 0; tick++) town.Tick();
            _ = isKilled ? town.KillAndRestart() : town.Restart();
        }
        Assert.Equal(promised, Assert.Single(GiftsSaved(town)));
        town.Expect(Assert.Single(GiftsHere(town)).Name).IsWithinReach();
    }

    [Fact]
    public void A_gift_whose_room_cannot_be_saved_is_given_once_and_is_owed_again_after_a_power_cut()
    {
        using var town = Town.Open(Home);
        OpenCalendar(town).Click("box-1").WaitUntil(() => town.SceneName != Home, "a room is open");
        // The folder may not exist this early, and the obstacle has to be put into it before the
        // room is first saved.
        Directory.CreateDirectory(StorageManager.ExternalLocation);
        // The room's own file and the list of unfinished files are both blocked, so the gift can
        // reach the disk by neither way.
        using var obstacle = town.Jam(Path.GetFileName(town.SaveFile()), Backlog.Unfinished);
        Assert.Equal(1, Day(Delivered(town)));
        // The day count must not get to the disk ahead of the gift, or the kill would cost the
        // child a present.
        Assert.Equal(0, Day(town.KillAndRestart()));
        Assert.NotEqual(0, town.Errors.RemoveAll(error => error.Contains("could not be written")));
    }

    [Fact]
    public void A_film_seen_to_its_end_earns_two_gifts_that_outlast_a_power_cut_and_are_drawn_anew_the_next_time()
    {
        using var town = Town.Open(Home);
        Assert.False(Panel(OpenCalendar(town))!.doubleRewardBtn.IsLive);
        // The new surroundings are there for the restart on the next line, after which the films
        // can be offered.
        town.Surroundings = Fixtures.WithPosters();
        town.Restart().Click("privacyPolicy").Click("confirmButton").Wait(2);
        HouseNetwork house = (HouseNetwork)AdsHandler.Instance.Network;

        town.Town.Web.IsUnplugged = true;
        // Without a connection the button only brings up a message, which OK puts away.
        OpenCalendar(town).Click("doubleRewardBtn").Click("OK");
        town.Town.Web.IsUnplugged = false;
        // This film is closed after five seconds, so it earns nothing and the button stays live.
        town.Click("doubleRewardBtn").Wait(5).Click(house.OnScreen!.close).Wait(2);
        Assert.Equal((0, true), (Day(town), Panel(town)!.doubleRewardBtn.IsLive));
        // This one runs to its end, and the kill right after it shows that the two gifts are
        // already stored.
        town.Click("doubleRewardBtn").WaitUntil(() => house.OnScreen == null, "the film is over").Wait(2).KillAndRestart();

        OpenCalendar(town).Click("box-1");
        // Reward_2 is cleared first, so the kill falls between the two landings.
        town.WaitUntil(() => town.Town.Preferences["Reward_2"] == null, "the first has landed").KillAndRestart();
        // The second claim brings only the gift still owed: two are saved in all, and they count
        // as one day.
        Assert.Equal((2, 1), (GiftsSaved(Claim(town)).Count, Day(town)));
        Assert.Null(town.Town.Preferences["Reward_1"] ?? town.Town.Preferences["Reward_2"]);
    }

    [Fact]
    public void Four_weeks_of_gifts_all_come_down_within_reach_in_rooms_that_the_boards_lead_to()
    {
        using var town = Town.Open(Home);
        for (int day = 1; day <= 28; day++)
        {
            var before = GiftsSaved(town);
            OpenCalendar(Later(town, 24)).Click($"box-{Day(town) + 1}")
                .WaitUntil(() => town.SceneName != Home && !town.Town.SceneBuilder.IsTravelling, "a room is open");
            // Read after the room has opened and before the new gift lands, so that gifts of
            // earlier days in the same room can be taken away from the result.
            var old = GiftsHere(town);
            var gift = Assert.Single(GiftsHere(Delivered(town)).Except(old));
            Assert.True(town.TryReach(gift, toCarry: true) != null, $"{gift.Name} is hidden in {town.SceneName}");
            Assert.Equal(before.Count + 1, GiftsSaved(town).Count);
            var scene = town.Stage.Content.Files.Find(AssetKind.Scene, town.SceneName)!.ReadJson();
            // A room without a storey has no tile, and the child's own room is no place for a gift
            // either.
            Assert.True(scene["storey"] != null && scene["world"]!.Text != "SceneCreator", town.SceneName);
        }
        Assert.Empty(Rewards.weeklyRewardGUIDs.Except(GiftsSaved(town)));
    }

    [Fact]
    [Trait("Package", "any")]
    public void Every_gift_sounds_at_a_tap_and_stands_in_no_room()
    {
        using var town = Fixtures.OpenRoom("\"things\": []");
        foreach (string guid in AllGifts)
        {
            var gift = town.Scene.Spawn(AssetLoader.instance.LoadAssetByGUID<IObject>(guid)!, new(10, -4.5f, -15));
            gift.OnReleased();
            // Sounds of the fall are cleared away, so that only the tap is judged.
            town.Wait(3).Ear.Heard.Clear();
            // These four sounds come from handling and landing, so the gift needs at least one
            // other to pass.
            Assert.True(town.Tap(gift.Name).Wait(1).Ear.Heard.Except(["pick-up", "release", "ground-hit", "soft-impact"]).Any(),
                $"the gift {guid} is silent at a tap");
            gift.Node.Destroy();
        }
        Assert.DoesNotContain(town.Stage.Content.Files.All(AssetKind.Scene), scene => AllGifts.Any(scene.ReadText().Contains));
    }
}
