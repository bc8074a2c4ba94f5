using System.Diagnostics;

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
    const float WindowScale = 1280 / 2048f;

    readonly List<Process> running = [];
    readonly string folder = Directory.CreateTempSubdirectory("wuvi-").FullName;
    string display = "", window = "";

    JsonNode? Saved => Path.Combine(folder, "Storage", "apartment_kitchen.json") is var file && File.Exists(file)
        ? JsonNode.Parse(File.ReadAllText(file))
        : null;

    /// <summary>The game holds its log locked, which only a program that ignores locks can read.</summary>
    int Arrivals =>
        int.Parse(Programs.Finish(Programs.Start(null, "grep", "-c", "Time_to_load", Path.Combine(folder, "log.txt"))).Output);

    [LinuxFact]
    public void From_the_intro_to_the_kitchen_an_apple_goes_into_the_fridge_the_window_is_closed_and_next_time_it_is_there()
    {
        // The same play without a window tells where things are.
        using var rehearsal = new Playtime(SceneNames.HomeScreen, Playtime.SharedContent, watched: false);
        Vector2 Place(string name) => rehearsal.TryReach(rehearsal.Find<IObject>(name), toCarry: false)!.Value;
        List<Vector2> wayToKitchen = [rehearsal.Button("play").CentreInView];
        rehearsal.Click("play").Wait(1).Settle();
        foreach (string tile in (string[])["Apartment", "kitchen"])
        {
            wayToKitchen.Add(Place(tile));
            rehearsal.Tap(tile);
        }
        var (door, apple) = (Place("fridge/door"), Place("apple"));
        var carrying = rehearsal.Tap("fridge/door").Drag("apple").Over(rehearsal.Find<IEntity>("fridge/shelf"));
        var overShelf = carrying.Finger.Position - new Vector2(0, 20);
        carrying.LetGo();
        var (appleInFridge, overFloor) = (Place("apple"), new Vector2(340, 1130));

        StartScreen();
        var game = StartGame(wayToKitchen);
        TryUntil("the fridge is open", () => Saved.Item("fridge")?.Part("door").Text("state") == "1", () => Mouse(door, "click", "1"));
        Carry(apple, overShelf);
        Mouse(new(Units.View.X - 16, -16), "sleep", "0.3", "click", "1");
        Assert.Equal((0, "", ""), Programs.Finish(game));
        Assert.NotNull(Saved.Item("fridge")!.Part("shelf")!.Part("apple"));

        StartGame(wayToKitchen);
        TryUntil("the apple has come out of the fridge", () => Saved.Item("apple") != null, () => Carry(appleInFridge, overFloor));
    }

    public void Dispose()
    {
        foreach (var process in Enumerable.Reverse(running))
            try
            {
                process.Kill();
                process.WaitForExit();
            }
            catch (InvalidOperationException)
            {
                // It has ended by itself.
            }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Touches do nothing until the curtain is open, and nobody tells us when that is: so try, and look at what is saved.
    /// </summary>
    static void TryUntil(string what, Func<bool> hasWorked, Action attempt)
    {
        for (int attempts = 0; attempts < 8; attempts++)
        {
            Thread.Sleep(1500);
            attempt();
            if (SpinWait.SpinUntil(hasWorked, TimeSpan.FromSeconds(4))) return;
        }
        Assert.Fail($"waited in vain until {what}");
    }

    void StartScreen()
    {
        running.Add(Programs.Start(null, "Xvfb", "-displayfd", "1", "-screen", "0", "1600x900x24", "-nolisten", "tcp", "-noreset"));
        display = ":" + running[0].StandardOutput.ReadLine();
        running.Add(Programs.Start(display, "openbox", "--startup", "echo ready"));
        while (running[1].StandardOutput.ReadLine() is not (null or "ready")) { }
    }

    /// <summary>Sits through the intro, and then clicks its way from home, one scene a click.</summary>
    Process StartGame(List<Vector2> way)
    {
        running.Add(Programs.Start(display, "env", "ALSOFT_DRIVERS=null", "dotnet", Programs.Game, "--window", "--data", folder));
        window = X("search", "--sync", "--onlyvisible", "--name", "^Wuvi$");
        TryUntil("home follows the intro", () => Arrivals == 2, () => { });
        foreach (var (step, place) in way.Index())
            TryUntil($"click {step} has led on", () => Arrivals == 3 + step, () => Mouse(place, "click", "1"));
        return running[^1];
    }

    void Carry(Vector2 from, Vector2 to)
    {
        Mouse(from, "mousedown", "1");
        for (int step = 1; step <= 10; step++) Mouse(Vector2.Lerp(from, to, step / 10f), "sleep", "0.03");
        X("sleep", "1.5", "mouseup", "1");
    }

    void Mouse(Vector2 inView, params string[] then) =>
        X(["mousemove", "--window", window, "--", $"{(int)(inView.X * WindowScale)}", $"{(int)(inView.Y * WindowScale)}", .. then]);

    string X(params string[] arguments) => Programs.Finish(Programs.Start(display, "xdotool", arguments)).Output;
}

static class SavedScenes
{
    public static JsonNode? Item(this JsonNode? scene, string name) => scene.Items("items").Find(item => item.Text("name") == name);

    public static JsonNode? Part(this JsonNode? item, string name) => item.Items("children").Find(child => child.Text("name") == name);
}
