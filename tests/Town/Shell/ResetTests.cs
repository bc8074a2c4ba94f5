/*
 * Covers the erasing of saved scenes by request, after an older version's files are found, and at
 * what looks like a first start. xUnit builds a new instance for each case, so each begins with a
 * fresh town at home and the same few files, written by the constructor. `AssertSaved` then tells
 * whether the scenes are gone, and insists in both cases that the creations remain. A reset by
 * request must pass a confirmation and then the parental gate, which `SayYesAsAGrownUp` does in
 * one go.
 */
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

/// <summary>The three ways in which saved scenes are erased, and all that they must spare.</summary>
public sealed class ResetTests : IDisposable
{
    /// <summary>
    /// There are two scene files on purpose, because a single one counts as none when the start
    /// looks for old files.
    /// </summary>
    static readonly string[] Scenes = ["apartment_roof.json", "b.png"], Creations = ["CharacterBehaviour/mine"];

    /// <summary>
    /// Field initialisers run before the constructor's body, so the town is open when the files are
    /// written.
    /// </summary>
    readonly Playtime town = Town.Open(SceneNames.HomeScreen);

    public ResetTests()
    {
        foreach (string file in Scenes.Concat(Creations)) StorageManager.Write(file, "{}");
    }

    string PreferencesFile => Path.Combine(town.Folder, "preferences.json");

    UIScreen? Panel => town.Town.Screens.CurrentScreen;

    public void Dispose() => town.Dispose();

    [Fact]
    public void Reset_game_asks_erases_the_scenes_and_nothing_else_and_ends_with_its_animation()
    {
        town.Click("open").Click("soundButton").Click("reset").Click("cancel");
        AssertSaved(scenes: true);
        SayYesAsAGrownUp(town.Click("open").Click("reset"));
        AssertSaved(scenes: false);
        // The files are already gone while the panel still plays its animation.
        Assert.NotNull(Panel);
        town.Wait(3.5f);
        Assert.Null(Panel);
        // The time was stamped when the erasing happened, not when the panel closed, so after the
        // wait of 3.5 seconds it lies 3 to 5 seconds back.
        Assert.InRange(town.Town.Now.ToUnixTime() - town.Town.Preferences.GetInt(GameUpdateScreen.LAST_ERASED_TIME, 0), 3, 5);
        Assert.True(town.Restart().Stage.IsSilenced);
    }

    /// <summary>
    /// Neither 2022 twice nor 1990 once is enough, and 1990, 1991, 1990 holds no equal neighbours.
    /// The last row erases although its first two years differ, so a mismatch does not lock the
    /// gate.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(false, 2022, 2022)]
    [InlineData(false, 1990)]
    [InlineData(false, 1990, 1991, 1990)]
    [InlineData(true, 1990, 1991, 1991, 1991)]
    public void Only_a_grown_ups_year_typed_twice_running_erases(bool erases, params int[] years)
    {
        town.Click("open").Click("reset").Click("confirm");
        foreach (int year in years) town.TypeYear(year);
        town.Town.OnBack();
        town.Wait(2);
        AssertSaved(scenes: !erases);
    }

    [Fact]
    public void Half_an_hour_of_hammering_on_the_gates_keys_erases_nothing()
    {
        town.Click("open").Click("reset").Click("confirm");
        // The keys' places are read once and struck blindly afterwards, even if the gate should
        // close meanwhile.
        var keys = town.Stage.Overlay.GetBelow<ParentalGateAge>()!.keypad.GetAllBelow<Button>().Select(key => key.CentreInView).ToList();
        // A fixed seed repeats the same keys on every run. The loop lasts until 1800 seconds of
        // stage time, which at 0.2 seconds a press is at most 9000 presses.
        var chance = new Random(1);
        while (town.Stage.Time < 1800) town.Hand.Press(keys[chance.Next(keys.Count)]).Lift().Wait(0.2f);
        AssertSaved(scenes: true);
    }

    [Fact]
    public void A_reset_that_sweeps_todays_gift_away_offers_it_again()
    {
        void ClaimTheFirstGift() => town.Click("gift").Click("box-1").WaitUntil(() => Panel == null, "the gift has landed").Settle();
        ClaimTheFirstGift();
        SayYesAsAGrownUp(town.GoBack().GoBack().Click("open").Click("reset"))
            .WaitUntil(() => Assert.Equal("ready", town.Button("gift").Get<Animator>()!.CurrentClip));
        ClaimTheFirstGift();
        var gifts = town.Stage.Content.FindTemplate("gifts/rewards")!.Get<Wuvi.Shell.Gifts.RewardList>()!.AllDaily;
        // The gift was claimed twice, but the first one was swept away by the reset, so exactly
        // one may remain.
        Assert.Single(town.Things, thing => gifts.Contains(thing.PrefabGuid));
    }

    [Fact]
    public void After_a_reset_things_and_people_are_back_where_they_began()
    {
        var story = town.GoTo(Fixtures.Kitchen).Story();
        town.Drag("ana").ToAFreeSpot().Drag("apple").ToAFreeSpot();
        SayYesAsAGrownUp(town.GoTo(SceneNames.HomeScreen).Click("open").Click("reset"));
        // Back closes the panel before its animation is over, and the reset must be complete all
        // the same.
        town.Town.OnBack();
        Assert.Null(Panel);
        town.GoTo(Fixtures.Kitchen).AssertStoryIs(story);
    }

    [Fact]
    public void An_animation_that_never_ends_does_not_hold_the_panel_open()
    {
        // Speed 0 freezes the animation, so its end never comes and the panel has to close by
        // another way within ten seconds.
        SayYesAsAGrownUp(town.Click("open").Click("reset"));
        ((GameUpdateScreen)Panel!).resetAnim.Get<Animator>()!.speed = 0;
        town.Wait(10);
        Assert.Null(Panel);
    }

    [Fact]
    public void Files_of_an_older_version_are_asked_about_at_every_start_until_they_are_erased()
    {
        // "v16" makes the files look older, as the current tag is "v17".
        town.Town.Preferences.Set("reset_key", "v16");
        StartAgain().Click("cancel");
        AssertSaved(scenes: true);
        // Confirming only opens the gate. As no year is typed, the files stay and the next start
        // asks again.
        StartAgain().Click("confirm").Wait(5);
        AssertSaved(scenes: true);
        SayYesAsAGrownUp(StartAgain());
        AssertSaved(scenes: false);
        town.WaitUntil(() => town.SceneName == SceneNames.HomeScreen, "home is open");
        Assert.Equal(("v17", 1), (town.Town.Preferences["reset_key"]!.ToString(), town.Town.Preferences.GetInt("Version", 0)));
    }

    [Fact]
    public void A_single_file_counts_as_none_and_is_tagged_without_a_question()
    {
        StorageManager.Delete(Scenes[1]);
        town.Town.Preferences.Set("reset_key", "v16");
        StartAgain();
        Assert.True(Panel == null && StorageManager.IsFileExist(Scenes[0]) && town.Town.Preferences["reset_key"]!.ToString() == "v17");
    }

    /// <summary>
    /// The three rows are a file that is not JSON, a valid one that lacks the other settings, and
    /// no file at all.
    /// </summary>
    [Theory]
    [InlineData("{ broken")]
    [InlineData("""{ "isLocalizationIssueFixed": 3, "reset_key": "v17" }""")]
    [InlineData(null)]
    public void A_start_that_looks_like_the_first_keeps_what_it_can_read_without_a_question_and_puts_the_rest_aside(string? preferences)
    {
        var story = town.GoTo(Fixtures.Balcony).Invite("people/mia").Story();
        using (var photo = town.Scene.Camera.Photograph(8, 8)) StoredPictures.Write("photo.png", photo);
        town.GoTo(SceneNames.HomeScreen);
        // Taken before the restart, as the list of what must survive. Only the top folder is
        // listed, so neither the creations nor the "set aside" folder enters the comparison.
        var readable = Directory.GetFiles(StorageManager.ExternalLocation).Select(Path.GetFileName).Except(Scenes).Order().ToList();
        StartAgain(() =>
        {
            if (preferences == null) File.Delete(PreferencesFile);
            else File.WriteAllText(PreferencesFile, preferences);
        });
        Assert.Null(Panel);
        Assert.Equal(readable, Directory.GetFiles(StorageManager.ExternalLocation).Select(Path.GetFileName).Order());
        Assert.All(Scenes, file => Assert.Equal("{}", StorageManager.ReadNow("set aside/" + file)));
        AssertSaved(scenes: false);

        foreach (string file in Scenes) StorageManager.Write(file, "{}");
        // The second start is no longer a first one, so the same two files are now left in place.
        StartAgain();
        AssertSaved(scenes: true);
        Assert.Null(Panel);
        town.GoTo(Fixtures.Balcony).AssertStoryIs(story);
    }

    /// <summary>
    /// An update alone makes a reset due if none was ever recorded; with a record the limit lies
    /// between 59 and 61 days.
    /// </summary>
    [Theory]
    [InlineData(false, null, false)]
    [InlineData(true, null, true)]
    [InlineData(true, 59, false)]
    [InlineData(true, 61, true)]
    public void A_reset_is_due_after_an_update_when_the_last_is_long_ago(bool updated, int? daysAgo, bool due)
    {
        if (updated) town.Town.Preferences.Set("lastLaunchVersion", "0.0.1");
        if (daysAgo is { } days)
            town.Town.Preferences.Set(GameUpdateScreen.LAST_ERASED_TIME, $"{town.Morning.AddDays(-days).ToUnixTime()}");
        town.Restart();
        Assert.Equal(due, GameUpdateScreen.IsReadyToReset);
    }

    Playtime StartAgain(Action? meanwhile = null)
    {
        // A test's town opens at home, so it is sent through the intro here to go through the
        // start where the question appears.
        town.Restart(meanwhile: meanwhile).Town.GameManager.StartAt(SceneNames.Intro);
        return town.Settle().Wait(0.5f);
    }

    static Playtime SayYesAsAGrownUp(Playtime town) => town.Click("confirm").TypeYear(1990).TypeYear(1990);

    static void AssertSaved(bool scenes)
    {
        Assert.All(Scenes, file => Assert.Equal(scenes, StorageManager.IsFileExist(file)));
        Assert.All(Creations, file => Assert.True(StorageManager.IsFileExist(file)));
    }
}
