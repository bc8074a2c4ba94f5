/*
 * Plays the built program through xdotool on an Xvfb screen and checks its exit code, its output,
 * its log and the files that it leaves. A test calls StartScreen first, because that sets the
 * display for the programs after it; then it starts the game, mostly waits for a line in the log
 * or a saved state, and sends mouse commands. In two tests a windowless Playtime tells where to
 * click. The helpers share the list of processes, the temporary folder, the display and the window
 * id, and Dispose ends the processes and deletes the folder.
 */
using System.Diagnostics;
using System.Text.Json;
using System.Text.RegularExpressions;
using Wuvi.Engine.Host;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Desktop;

public sealed class LinuxFactAttribute : FactAttribute
{
    public LinuxFactAttribute() => Skip = OperatingSystem.IsLinux() ? null : "needs Xvfb, openbox and xdotool";
}

/// <summary>Real time passes here, so nothing else may use the processors meanwhile.</summary>
[CollectionDefinition(nameof(RealWindowTests), DisableParallelization = true)]
public class RealTime;

/// <summary>The real program on a virtual screen, under a window manager, played with the X server's own mouse.</summary>
[Collection(nameof(RealWindowTests))]
public sealed class RealWindowTests : IDisposable
{
    const int ScreenWidth = 1600, ScreenHeight = 900;
    /// <summary>
    /// Turns view units into window pixels, 0.625 to a unit: a view x of 1024 is pixel 640.
    /// </summary>
    const float WindowScale = 1280 / 2048f;

    /// <summary>Less than the time between two saves that nobody asked for, so that one of those cannot hide a missing one.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(25);

    /// <summary>
    /// In order of starting. StartScreen reads from entries 0 and 1, the X server and the window
    /// manager, and Game is the last entry, so whatever is added after a game takes its place.
    /// </summary>
    readonly List<Process> running = [];
    readonly string folder = Directory.CreateTempSubdirectory("wuvi-").FullName;
    string display = "", window = "";

    JsonNode? Saved => Path.Combine(folder, "Storage", "apartment_kitchen.json") is var file && File.Exists(file)
        ? JsonNode.Parse(File.ReadAllText(file))
        : null;

    string LogFile => Path.Combine(folder, "log.txt");

    /// <summary>The game holds its log locked, which only a program that ignores locks can read.</summary>
    string Logged => Programs.Run("cat", LogFile).Output;

    Process Game => running[^1];

    [LinuxFact]
    public void From_the_intro_to_the_kitchen_an_apple_goes_into_the_fridge_the_window_is_closed_and_next_time_it_is_there()
    {
        // The same play without a window tells where things are.
        using var rehearsal = new Playtime(SceneNames.HomeScreen, Playtime.SharedContent, watched: false).UseMouse();
        Vector2 Place(string name) => rehearsal.TryReach(rehearsal.Find<IObject>(name), toCarry: false)!.Value;
        // Pairs a scene to wait for with the place to click in it. Both are noted before the
        // rehearsal clicks, since the click leads on to another scene.
        List<(string Scene, Vector2 Click)> wayToKitchen = [(rehearsal.SceneName, rehearsal.Button("play").CentreInView)];
        rehearsal.Click("play").Wait(1).Settle();
        foreach (string tile in (string[])["Apartment", "kitchen"])
        {
            wayToKitchen.Add((rehearsal.SceneName, Place(tile)));
            rehearsal.Tap(tile);
        }
        var (door, apple) = (Place("fridge/door"), Place("apple"));
        var carrying = rehearsal.Tap("fridge/door").Drag("apple").Over(rehearsal.Find<IEntity>("fridge/shelf"));
        // Read while the finger still holds the apple. The 20 units go upwards, as y grows
        // downwards in the view, and are 12.5 pixels.
        var overShelf = carrying.Finger.Position - new Vector2(0, 20);
        carrying.LetGo();
        var (appleInFridge, overFloor) = (Place("apple"), new Vector2(340, 1130));

        StartScreen();
        StartGame(wayToKitchen);
        Mouse(door, "click", "1");
        WaitUntil("the fridge is open", () => Saved.Item("fridge")?.Part("door").Text("state") == "1");
        Carry(apple, overShelf);
        // A negative y lies above the view, in the frame that the window manager draws. 16 units
        // are 10 pixels, so this hits the closing button near the right end.
        Mouse(new(Units.View.X - 16, -16), "sleep", "0.3", "click", "1");
        Assert.Equal((0, "", ""), Programs.Finish(Game));
        Assert.NotNull(Saved.Item("fridge")!.Part("shelf")!.Part("apple"));

        StartGame(wayToKitchen);
        Carry(appleInFridge, overFloor);
        // In the fridge the apple is a child of the shelf; it is among the scene's own items only
        // when it is out.
        WaitUntil("the apple has come out of the fridge", () => Saved.Item("apple") != null);
    }

    [LinuxFact]
    public void Without_a_sound_device_the_game_prints_nothing_and_the_mouse_alone_leaves_it_from_home()
    {
        using var rehearsal = new Playtime(SceneNames.HomeScreen, Playtime.SharedContent, watched: false);
        StartScreen();
        // Launch will not do here, as its null driver counts as a working device. OpenAL may try
        // nothing but ALSA, whose configuration is empty.
        running.Add(Programs.Start(
            display, "env", "ALSOFT_DRIVERS=alsa", "ALSA_CONFIG_PATH=/dev/null",
            "dotnet", Programs.Game, "--window", "--data", folder, "--scene", SceneNames.HomeScreen));
        WaitForCurtain(SceneNames.HomeScreen);
        Assert.Contains("running already", Programs.Run("dotnet", Programs.Game, "--data", folder, "--do", "wait 1").Errors);
        window = X("search", "--sync", "--onlyvisible", "--name", "^Wuvi$");
        foreach (string button in (string[])["open", "exit", "Yes"])
        {
            // The rehearsal clicks the same button afterwards, so that the next one exists when
            // its place is asked for.
            Mouse(rehearsal.Button(button).CentreInView, "click", "1", "sleep", "1");
            rehearsal.Click(button);
        }
        Assert.Equal((0, "", ""), Programs.Finish(Game));
        Assert.Contains("no sound device", Logged);
    }

    [LinuxFact]
    public void A_window_from_a_larger_screen_is_all_in_sight_on_this_one_also_the_button_that_closes_it()
    {
        string preferences = Path.Combine(folder, "preferences.json");
        File.WriteAllText(preferences, """{ "Window": { "FullScreen": false, "Width": 60000, "Height": 60000, "X": 1700, "Y": -300 } }""");
        StartScreen();
        running.Add(Launch("--data", folder, "--scene", SceneNames.HomeScreen));
        WaitForCurtain(SceneNames.HomeScreen);
        // No window is named, so these are pixels of the screen: (1590, 10), where a window that
        // fills the screen has its closing button.
        X("mousemove", $"{ScreenWidth - 10}", "10", "sleep", "0.3", "click", "1");
        Assert.Equal((0, "", ""), Programs.Finish(Game));
        var place = JsonNode.Parse(File.ReadAllText(preferences))!["Window"].Deserialize<WindowPlace>()!;
        // The right edge must lie from 1580 to 1600: the window is pulled into sight and yet fills
        // the screen.
        Assert.InRange(place.X!.Value + place.Width, ScreenWidth - 20, ScreenWidth);
        Assert.InRange(place.Y!.Value + place.Height, ScreenHeight - 20, ScreenHeight);
    }

    /// <summary>Times depend on the machine; these figures hardly do.</summary>
    [LinuxFact]
    public void A_walk_takes_little_memory_and_a_picture_few_draw_calls_also_when_twenty_people_have_just_come_in()
    {
        StartScreen();
        var (exitCode, table, errors) = Programs.Finish(Launch("--measure", "--scene", "workshop/engine"), minutes: 5);
        Assert.Equal((0, ""), (exitCode, errors));
        var rows = Regex.Matches(table, @"^.{23} +\d+ +(?<calls>\d+) .*", RegexOptions.Multiline);
        // Assert.All finds nothing wrong with an empty list, so a table that the pattern does not
        // fit has to fail here.
        Assert.Equal(3, rows.Count);
        Assert.All(rows, row => Assert.True(int.Parse(row.Groups["calls"].Value) < 10, row.Value));
        // This short walk takes about 260 MB. The rest is for other machines' libraries.
        Assert.InRange(int.Parse(Regex.Match(table, @"peak: (\d+) MB").Groups[1].Value), 1, 320);
    }

    [LinuxFact]
    public void A_tour_pictures_the_one_world_that_it_is_given_and_keeps_no_picture_in_memory()
    {
        StartScreen();
        var tour = Launch("--tour", folder, "--world", "apartment");
        running.Add(tour);
        var memory = new List<long>();
        // Each picture is told of in a line. After the last, the program may be gone before it can be asked.
        while (tour.StandardOutput.ReadLine() is { } picture && !picture.Contains("secrets-"))
        {
            // A Process keeps the figures that it has once read until it is refreshed.
            tour.Refresh();
            memory.Add(tour.WorkingSet64 >> 20);
        }
        Assert.Equal(0, Programs.Finish(tour).ExitCode);
        // What stands before the first hyphen of a file name tells the package that the picture
        // belongs to.
        var packages = Directory.GetFiles(folder).Select(file => Path.GetFileName(file).Split('-')[0]);
        Assert.Equal(["apartment", "secrets"], packages.Distinct().Order());
        Assert.True(memory.Count > 10 && memory[^1] - memory[0] < 150, string.Join(", ", memory));
    }

    public void Dispose()
    {
        // Newest first, so that a game goes before the window manager and the X server that it
        // draws on.
        foreach (var process in Enumerable.Reverse(running))
            try
            {
                process.Kill();
                // Kill does not wait for the end. Without this a dying game might still write into
                // the folder while it is deleted.
                process.WaitForExit();
            }
            catch (InvalidOperationException)
            {
                // It has ended by itself.
            }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Nobody can look at this screen afterwards, so a failure tells all that is known about the game.</summary>
    void WaitUntil(string what, Func<bool> isSo)
    {
        // The condition is asked before anything else, ten times a second. A game that has ended
        // fails the test at once instead of after 25 seconds.
        for (var waiting = Stopwatch.StartNew(); !isSo(); Thread.Sleep(100))
            if (Game.HasExited) Assert.Fail($"the game ended before {what}: {Programs.Finish(Game)}\n{Logged}");
            else if (waiting.Elapsed > Patience) Assert.Fail($"waited in vain until {what}; the mouse: {X("getmouselocation")}\n{Logged}");
    }

    /// <summary>Touches do nothing before that.</summary>
    void WaitForCurtain(string scene) => WaitUntil($"{scene} is open", () => Logged.Contains($"The curtain is open on {scene}"));

    void StartScreen()
    {
        string size = $"{ScreenWidth}x{ScreenHeight}x24";
        // With "-displayfd 1" Xvfb picks a free display number and writes it to its output when it
        // is ready, so reading that line also waits for the server.
        running.Add(Programs.Start(null, "Xvfb", "-displayfd", "1", "-screen", "0", size, "-nolisten", "tcp", "-noreset"));
        display = ":" + running[0].StandardOutput.ReadLine();
        running.Add(Programs.Start(display, "openbox", "--startup", "echo ready"));
        // A null means that openbox has ended, and stops the loop, which would otherwise go round
        // for ever.
        while (running[1].StandardOutput.ReadLine() is not (null or "ready")) { }
    }

    Process Launch(params string[] arguments) =>
        Programs.Start(display, "env", ["ALSOFT_DRIVERS=null", "dotnet", Programs.Game, .. arguments]);

    /// <summary>Sits through the intro, and then clicks its way from home, one scene a click.</summary>
    void StartGame(List<(string Scene, Vector2 Click)> way)
    {
        // An earlier run has left the same curtain lines in it, and the waiting below would end on
        // those.
        File.Delete(LogFile);
        running.Add(Launch("--window", "--data", folder));
        // Not earlier: windows come and go while the graphics start, and the search dies on one that vanishes under it.
        WaitForCurtain(SceneNames.Intro);
        window = X("search", "--sync", "--onlyvisible", "--name", "^Wuvi$");
        foreach (var (scene, place) in way)
        {
            WaitForCurtain(scene);
            Mouse(place, "click", "1");
        }
        WaitForCurtain(Town.FirstScene);
    }

    void Carry(Vector2 from, Vector2 to)
    {
        Mouse(from, "mousedown", "1");
        // Moves in ten short steps, as a hand would, and not in one leap; the last, 10 / 10, lies
        // exactly on the target.
        for (int step = 1; step <= 10; step++) Mouse(Vector2.Lerp(from, to, step / 10f), "sleep", "0.03");
        X("sleep", "1.5", "mouseup", "1");
    }

    /// <summary>
    /// The "--" keeps a negative coordinate from being read as an option. What is in "then" runs in
    /// the same xdotool call, after the move.
    /// </summary>
    void Mouse(Vector2 inView, params string[] then) =>
        X(["mousemove", "--window", window, "--", $"{(int)(inView.X * WindowScale)}", $"{(int)(inView.Y * WindowScale)}", .. then]);

    string X(params string[] arguments)
    {
        var (exitCode, output, errors) = Programs.Finish(Programs.Start(display, "xdotool", arguments));
        Assert.True(exitCode == 0, $"xdotool {string.Join(' ', arguments)}: {errors}");
        return output;
    }
}

static class SavedScenes
{
    public static JsonNode? Item(this JsonNode? scene, string name) => scene.Items("items").Find(item => item.Text("name") == name);

    /// <summary>
    /// Looks one level down only, so a deeper thing takes a call for each level: fridge, shelf,
    /// apple.
    /// </summary>
    public static JsonNode? Part(this JsonNode? item, string name) => item.Items("children").Find(child => child.Text("name") == name);
}
