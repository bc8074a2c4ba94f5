using Wuvi.Shell.Travel;

namespace Wuvi.Playing;

/// <summary>Something that a script expected is not so, or could not be done.</summary>
public sealed class PlayException(string what) : Exception(what);

public static class TownScripts
{
    extension(Town)
    {
        /// <summary>A town of its own for a script to play in, with the scene open and nothing saved yet.</summary>
        public static Playtime Open(string scene, ContentLibrary? content = null, Surroundings? surroundings = null) =>
            new(scene, content ?? Playtime.SharedContent, surroundings: surroundings);
    }
}

/// <summary>
/// Plays the town from code, in a child's words and with a child's means: pointers and patience. It owns the clock and the seed and needs
/// no window. Things are called by their names ("apple", "fridge/door"); places are a scene's drawing units.
/// </summary>
public sealed partial class Playtime : IDisposable
{
    const float Patience = 20;

    static readonly Lazy<ContentLibrary> sharedContent = new(() => Town.LoadContent());

    readonly bool ownsFolder;
    readonly Audience? audience;
    ContentLibrary installed = null!;

    /// <param name="folder">Saves to play on; without one, a new folder that is deleted afterwards.</param>
    public Playtime(string scene, ContentLibrary content, string? folder = null, bool? watched = null, Surroundings? surroundings = null)
    {
        Surroundings = surroundings ?? new();
        ownsFolder = folder == null;
        Folder = folder ?? Directory.CreateTempSubdirectory("wuvi-").FullName;
        if (watched ?? Environment.GetEnvironmentVariable("WUVI_WATCH") != null) audience = new Audience();
        Start(scene, content);
    }

    public static ContentLibrary SharedContent => sharedContent.Value;

    public Town Town { get; private set; } = null!;

    public string Folder { get; }

    public Stage Stage => Town.Stage;

    public InteractiveSystem Scene => Town.Scene ?? throw new PlayException("no scene is open: " + (Errors.Count > 0
        ? string.Join('\n', Errors)
        : $"{SceneName} has been left. The blanket tests keep away only from what says {nameof(IEntity.IsWayOut)}"));

    /// <summary>In the middle of a journey, the scene that was open last.</summary>
    public string SceneName { get; private set; } = "";

    /// <summary>What the clock shows whenever the game is started.</summary>
    public DateTime Morning { get; set; } = new(2026, 5, 4, 9, 0, 0);

    /// <summary>What the game finds around it at its next start.</summary>
    public Surroundings Surroundings { get; set; }

    /// <summary>Time stands still until other machines have answered. Without that, a slow answer is late.</summary>
    public bool WaitsForTheWeb { get; set; } = true;

    public Ear Ear { get; private set; } = null!;

    public List<string> LogLines { get; } = [];

    /// <summary>Any that are still here at the end fail the script.</summary>
    public List<string> Errors { get; } = [];

    public Playtime Tick(int ticks = 1)
    {
        for (int i = 0; i < ticks; i++)
        {
            while (WaitsForTheWeb && Town.Web.UnderWay > 0) Thread.Sleep(1);
            Town.Tick();
            SceneName = Town.Scene?.Layout?.Name ?? SceneName;
            audience?.Watch(Stage);
        }
        return this;
    }

    public Playtime Wait(float seconds) => Tick(Stage.TicksIn(seconds));

    public Playtime WaitUntil(Func<bool> condition, string what)
    {
        for (int left = Stage.TicksIn(Patience); !condition(); Tick())
            if (!Stage.IsHurrying && left-- == 0) throw new PlayException($"waited in vain until {what}");
        return this;
    }

    /// <summary>Until nothing moves, no curtain is up and doors have had their time.</summary>
    public Playtime Settle() => Wait(0.6f).WaitUntil(() => !Town.SceneBuilder.IsTravelling && Scene.IsAtRest, "everything is at rest");

    public Playtime GoTo(string scene)
    {
        Say($"Go to {scene}");
        Town.GameManager.WalkTo(scene);
        return Settle();
    }

    public Playtime LeaveAndReturn()
    {
        Say("Leave and return");
        GameManager_2.LoadScene(SceneName, Town.GameManager.GameSceneData.ConfigurationOf(SceneName));
        return Settle();
    }

    /// <summary>Closes the window and starts the game again, perhaps with other content: the next version.</summary>
    public Playtime Restart(ContentLibrary? content = null, Action? meanwhile = null)
    {
        Say("Restart");
        Town.OnClosing();
        meanwhile?.Invoke();
        return Start(SceneName, content ?? installed);
    }

    /// <summary>Starts the game again without any farewell, as after a power cut.</summary>
    public Playtime KillAndRestart() => Start(SceneName, installed);

    public void Dispose()
    {
        audience?.Dispose();
        if (ownsFolder) Directory.Delete(Folder, recursive: true);
        if (Errors.Count > 0) throw new PlayException("errors were logged:\n" + string.Join('\n', Errors.Distinct()));
    }

    Playtime Start(string scene, ContentLibrary content)
    {
        installed = content;
        Town = new Town(content, Folder, seed: 4, () => Morning.AddSeconds(Stage.Time), (severity, line) =>
        {
            LogLines.Add(line);
            if (severity == Severity.Error) Errors.Add(line);
        }, Surroundings);
        audience?.Seat(Town);
        Stage.Speaker = Ear = new Ear(Stage.Speaker);
        Say($"Start at {scene}");
        Town.GameManager.StartAt(scene);
        return Settle();
    }

    void Say(string step)
    {
        Town.MakeCurrent();
        audience?.Caption = step;
    }
}
