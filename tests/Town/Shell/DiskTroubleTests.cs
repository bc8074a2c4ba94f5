/*
 * Blocks files with Hold, which keeps them from being read, or with Jam, which keeps them from
 * being written, and checks that no story is lost. Each test starts from the same town, with the
 * robot saved on the kitchen stool and the child on the balcony. What must survive is then looked
 * for in the rooms, often after KillAndRestart, which leaves only what is on the disk. Told gives
 * the message shown to the grown-ups, if there is one.
 */
using Wuvi.Palette;
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Shell;

/// <summary>The disk is full, or another program holds a file.</summary>
public sealed class DiskTroubleTests : IDisposable
{
    const string Kitchen = "apartment_kitchen.json", People = CharacterDatabase.CHARACTER_DATA_FILE;

    /// <summary>
    /// The test runner makes a new instance for each test, so this journey is played anew every
    /// time. The restart makes the kitchen come from its file and not from memory.
    /// </summary>
    readonly Playtime town = Town.Open(Fixtures.Kitchen).Drag("robot").Onto("stool").GoTo(Fixtures.Balcony).Restart();

    /// <summary>
    /// Null when nothing is open or when it is not a question.
    /// </summary>
    string? Told => (town.Town.Plugin.UI.Open as QuestionDialog)?.message.text;

    public void Dispose()
    {
        // Failed writes are expected here and are taken off the list before the town closes. Other
        // errors stay on it.
        town.Errors.RemoveAll(error => error.Contains("could not be written"));
        town.Dispose();
    }

    [Fact]
    public void A_room_whose_file_is_held_for_a_moment_opens_a_moment_later_as_it_was_left()
    {
        using (town.Hold(Kitchen))
        {
            // WalkTo only begins the journey. The child is still on the balcony two seconds later,
            // as the file is held all that time.
            town.Town.GameManager.WalkTo(Fixtures.Kitchen);
            Assert.Equal(Fixtures.Balcony, town.Wait(2).SceneName);
        }
        // Nobody asks again: once the file is free, the journey that was begun comes to its end.
        town.Settle().Expect("robot").In("stool");
        Assert.Null(Told);
    }

    [Fact]
    public void A_room_whose_file_stays_held_is_not_entered_and_the_way_back_is_as_it_was()
    {
        // A refused journey must not leave a step in the history, or the way back would lead
        // through a room never entered.
        int history = town.Town.GameManager.HistoryCount;
        using (town.Hold(Kitchen)) town.GoTo(Fixtures.Kitchen).Tick();
        Assert.Equal((Fixtures.Balcony, history), (town.SceneName, town.Town.GameManager.HistoryCount));
        Assert.Contains("cannot be read", Told);
        town.Click("OK").GoTo(Fixtures.Kitchen).Expect("robot").In("stool");
    }

    [Theory]
    [InlineData(Kitchen)]
    [InlineData(People)]
    [InlineData(ISystemTab.SYSTEM_TABS_FILE)]
    public void A_start_in_a_room_that_cannot_be_read_leads_home_and_leaves_the_files_alone(string file)
    {
        var story = town.GoTo(Fixtures.Kitchen).Drag("ana").ToAFreeSpot().Story();
        // Everything is written before the file is held, so the story can be compared with the
        // disk afterwards.
        town.Town.OnClosing();
        using (town.Hold(file)) town.KillAndRestart().Settle().Wait(1);
        Assert.Equal(SceneNames.HomeScreen, town.SceneName);
        Assert.Contains("cannot be read", Told);
        town.GoTo(Fixtures.Kitchen).AssertStoryIs(story);
    }

    [Fact]
    public void A_file_that_is_seized_in_the_middle_of_a_journey_is_known_from_before()
    {
        var story = town.GoTo(Fixtures.Kitchen).Story();
        town.GoTo(Fixtures.Balcony).Town.GameManager.WalkTo(Fixtures.Kitchen);
        // The file is seized only once the curtain is shut, so the journey has to go on with what
        // was read before.
        town.WaitUntil(() => town.Stage.IsCovered, "the curtain is shut");
        using (town.Hold(Kitchen, People)) town.Settle().AssertStoryIs(story);
    }

    [Fact]
    public void Preferences_that_are_held_at_the_start_are_not_lost()
    {
        town.Town.GameManager.ToggleGlobalVolume();
        using (town.Hold("../preferences.json")) town.Restart();
        // The file is free again, and three seconds must be enough for the setting to be on the
        // disk before the kill.
        Assert.True(town.Wait(3).KillAndRestart().Stage.IsSilenced);
    }

    [Fact]
    public void On_a_full_disk_the_story_goes_on_the_grown_ups_are_told_once_and_all_is_written_when_there_is_room()
    {
        List<Stories.Detail> story;
        using (town.Jam(Kitchen, People, ISystemTab.SYSTEM_TABS_FILE, Backlog.Unfinished, "photo.png", "../preferences.json"))
        {
            story = town.GoTo(Fixtures.Kitchen).Drag("apple").Onto("ana/LHand_Script").Story();
            // The picture cannot be written now, yet further down it must be readable while the
            // files are still blocked.
            using (var photo = town.Scene.Camera.Photograph(8, 8)) StoredPictures.Write("photo.png", photo);
            town.Town.GameManager.ToggleGlobalVolume();
            town.GoTo(Fixtures.Balcony).WaitUntil(() => Told != null, "the grown-ups are told");
            Assert.Contains("cannot save", Told);
            // The kitchen is left and entered again while its file cannot be written, so its story
            // has to come from memory.
            town.Click("OK").GoTo(Fixtures.Kitchen).AssertStoryIs(story);
            Assert.NotNull(StoredPictures.Read("photo.png", 100));
            // Forty seconds with the disk still full must not bring the message a second time.
            town.GoTo(SceneNames.HomeScreen).Wait(40);
            Assert.Null(Told);
            // A write that is tried again and again may report its error only once.
            Assert.Equal(town.Errors.Distinct(), town.Errors);
        }
        // The blocks are gone here. After three seconds the kill drops the memory, so the story
        // must have been written by itself.
        town.Wait(3).KillAndRestart().GoTo(Fixtures.Kitchen).AssertStoryIs(story);
        Assert.True(town.Stage.IsSilenced && StoredPictures.Read("photo.png", 100) != null);
    }

    [Fact]
    public void A_warning_that_a_journey_sweeps_away_comes_again_and_so_does_it_before_leaving_the_game()
    {
        using var full = town.Jam("../preferences.json");
        town.Town.GameManager.ToggleGlobalVolume();
        // The journey home closes the message before anyone has answered it, so it has to be shown
        // again on arrival.
        town.WaitUntil(() => Told != null, "the grown-ups are told").GoTo(SceneNames.HomeScreen).Tick();
        Assert.Contains("cannot save", Told);
        town.Click("OK").Town.GameManager.AskToLeave();
        // The question before leaving must name the trouble first and the exit after it.
        Assert.Matches("cannot save.*exit", Told);
    }

    [Fact]
    public void Saves_that_are_away_for_a_while_are_not_taken_for_none()
    {
        string storage = StorageManager.ExternalLocation;
        town.GoTo(SceneNames.HomeScreen);
        Directory.Move(storage, storage + "-away");
        // With the whole folder gone the kitchen is not entered, since a fresh one could later be
        // saved over the real one.
        Assert.Equal(SceneNames.HomeScreen, town.GoTo(Fixtures.Kitchen).SceneName);
        Directory.Move(storage + "-away", storage);
        town.GoTo(Fixtures.Kitchen).Expect("robot").In("stool");
    }

    [Fact]
    public void A_reset_holds_although_files_have_been_held_since_the_start()
    {
        town.GoTo(SceneNames.HomeScreen).Town.Preferences.Set("CurrentDay", 3);
        // The unfinished list gets a copy of the old kitchen, which would bring the robot back to
        // the stool if the reset overlooked it.
        StorageManager.Write(Backlog.Unfinished, new JsonObject { [Kitchen] = StorageManager.ReadNow(Kitchen) }.ToJsonString());
        using (town.Hold(Backlog.Unfinished, "../preferences.json"))
            town.KillAndRestart().Click("open").Click("reset").Click("confirm").TypeYear(1990).TypeYear(1990);
        // Five seconds after the files are free the reset must have reached them, the list
        // included.
        town.Wait(5).KillAndRestart().GoTo(Fixtures.Kitchen).Expect("robot").OnTheFloor();
        Assert.Equal(0, town.Town.Preferences.GetInt("CurrentDay", 0));
    }

    [Fact]
    public void A_reset_also_takes_what_is_still_waiting_for_the_disk_but_not_from_the_own_room()
    {
        using (town.Jam(Kitchen, Backlog.Unfinished))
        {
            // Both rooms are changed while the unfinished list is blocked as well, so at least the
            // kitchen's change waits in memory.
            town.GoTo(Fixtures.Kitchen).Drag("robot").Onto("stool").GoTo("own-room/room").Drag("ball").To(900, 1100);
            town.GoTo(SceneNames.HomeScreen);
            StorageManager.EraseEverything();
        }
        // The ball keeps its place because the reset spares the child's own room.
        town.Restart().GoTo("own-room/room").Expect("ball").At(900, 1100);
        town.GoTo(Fixtures.Kitchen).Expect("robot").OnTheFloor();
    }

    [Theory]
    [InlineData("Storage/" + Kitchen + "/letter.txt")]
    [InlineData("Storage/" + Kitchen + ".new/letter.txt")]
    [InlineData("Storage/" + Backlog.Unfinished + "/letter.txt")]
    [InlineData("preferences.json/letter.txt")]
    [InlineData("Storage")]
    public void A_folder_in_a_file_s_place_or_a_file_in_a_folder_s_is_set_aside(string stranger)
    {
        // Runs between the end of one game and the start of the next, so no running game can put
        // the files right.
        town.Restart(meanwhile: () =>
        {
            Directory.Delete(town.Folder, recursive: true);
            string path = Path.Combine(town.Folder, stranger);
            // Makes a folder of every part before the last. A path ending in letter.txt thus turns
            // a save file's name into a folder, while plain Storage becomes a file where the
            // folder belongs.
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, "Dear Wuvi");
        });
        town.GoTo(Fixtures.Kitchen).Drag("robot").Onto("stool").Restart().Expect("robot").In("stool");
        Assert.Empty(town.Errors);
        // The stranger's letter must still exist exactly once, wherever it was moved.
        Assert.Single(Directory.GetFiles(town.Folder, "*", SearchOption.AllDirectories), file => File.ReadAllText(file) == "Dear Wuvi");
    }

    [Theory]
    [InlineData("""{ "apartment_kitchen.json": "{ oops" }""")]
    [InlineData("""{ "apartment_kitchen.json": null }""")]
    [InlineData("""{ "apartment_kitchen.json": 7 }""")]
    [InlineData("""{ "apartment_kitchen.json": "{}" }""")]
    [InlineData("""{ "../preferences.json": "{}" }""")]
    public void A_damaged_list_of_unfinished_files_replaces_no_good_one(string unfinished)
    {
        // The entries are broken text, null, a number and empty objects. None of them may take the
        // place of the good kitchen file, which still has the robot on the stool.
        town.Restart(meanwhile: () => StorageManager.Write(Backlog.Unfinished, unfinished));
        town.Wait(3).GoTo(Fixtures.Kitchen).Expect("robot").In("stool");
        Assert.Empty(town.Errors);
    }
}
