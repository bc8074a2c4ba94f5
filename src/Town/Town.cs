using Wuvi.Engine.Host;
using Wuvi.Palette;
using Wuvi.Services;
using Wuvi.Services.Packages;
using Wuvi.Services.Web;
using Wuvi.Shell.Screens;
using Wuvi.Shell.Travel;

namespace Wuvi;

/// <summary>One run of the game on one folder of saves. All that is static or single in the game belongs to the current town.</summary>
public sealed class Town : IGame
{
    /// <summary>The room that pictures and figures are made of, unless another is named.</summary>
    public const string FirstScene = "apartment/kitchen";

    [ThreadStatic] static Town? current;

    readonly Func<DateTime> clock;
    readonly Backlog backlog;

    /// <param name="listener">Hears the log from its first line.</param>
    /// <param name="surroundings">Left out, the town speaks English and knows no address.</param>
    public Town(
        ContentLibrary content, string dataFolder, int seed, Func<DateTime> clock, Action<Severity, string> listener,
        Surroundings? surroundings = null)
    {
        (DataFolder, this.clock, Surroundings) = (dataFolder, clock, surroundings ?? new());
        backlog = new Backlog(StorageFolder);
        Web = new WebClient(Surroundings.Patience);
        Stage = new Stage(content, seed);
        Stage.Journal.Written += listener;
        MakeCurrent();
        content.Files.Mistakes.ForEach(Log.Error);
        Preferences = new Preferences(dataFolder);
        Assets = new AssetLoader(content);
        Packages = new OpenPackages(Stage);
        Packages.Changed += () => Assets = new AssetLoader(Stage.Content);
        GameUpdateScreen.ResetDataForLocalization();
        GameUpdater.TagFreshStorage();
        // The first of them starts the services, which all others may ask for texts.
        var shell = content.FindTemplate("shell/game")!.Instantiate(Stage.Overlay);
        (GameManager, SceneBuilder) = (shell.Get<GameManager_2>()!, shell.Get<SceneBuilder>()!);
        Screens = content.FindTemplate("shell/screens")!.Instantiate(Stage.Overlay, new(0, 0, ScreenManager.Depth)).Get<ScreenManager>()!;
    }

    /// <summary>The town that this thread opened or ticked last.</summary>
    public static Town Current => current ?? throw new InvalidOperationException("no town is open on this thread");

    public Stage Stage { get; }

    public string DataFolder { get; }

    public string StorageFolder => Path.Combine(DataFolder, "Storage");

    public Surroundings Surroundings { get; }

    public WebClient Web { get; }

    public DateTime Now => clock();

    public Preferences Preferences { get; }

    /// <summary>What another thread is writing just now is written first.</summary>
    public Backlog Backlog
    {
        get
        {
            backlog.Finish();
            return backlog;
        }
    }

    /// <summary>The last save is on its way to the disk.</summary>
    public bool IsWriting => backlog.IsWriting;

    public AssetLoader Assets { get; private set; }

    public OpenPackages Packages { get; }

    public PluginManager Plugin { get; } = new();

    public ScreenManager Screens { get; }

    public GameManager_2 GameManager { get; }

    public SceneBuilder SceneBuilder { get; }

    /// <summary>The scene on screen.</summary>
    public InteractiveSystem? Scene => SceneBuilder.GetInteractiveSystem();

    public bool HasQuit { get; private set; }

    internal PlayerInfo? PlayerInfo { get; set; }

    /// <summary>The components of which there is one, by their classes.</summary>
    internal Dictionary<Type, Link<Component>> Singles { get; } = [];

    internal List<string> RecentCharacters { get; } = [];

    internal OrderedDictionary<string, ISystemTab> SystemTabs { get; } = [];

    internal Dictionary<string, (float X, int Level)> CameraPositions { get; } = [];

    internal Dictionary<string, byte[]> LastSaved { get; } = [];

    internal Template? EmptySign { get; set; }

    /// <summary>By which each ice cream gets another flavour than the last one.</summary>
    internal int IceCreamsServed { get; set; }

    /// <summary>A toilet seat that comes is heard in two ways, in turn.</summary>
    internal bool IsSecondSeatSoundNext { get; set; }

    /// <summary>The content beside the program, or that of the repository which the program was built in.</summary>
    public static ContentLibrary LoadContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "content") is var content && ContentFiles.AreIn(content))
                return new ContentLibrary(new ContentFiles(content), typeof(Town).Assembly);
        throw new DirectoryNotFoundException("the folder \"content\" is missing");
    }

    public void MakeCurrent()
    {
        current = this;
        Stage.MakeCurrent();
    }

    public void Tick()
    {
        current = this;
        Stage.Tick();
    }

    public void OnBack() => GameManager.OnBack();

    public void Quit() => HasQuit = true;

    /// <summary>Offers the disk again what it has refused; true when a power cut would lose nothing.</summary>
    public bool Flush()
    {
        if (!Backlog.IsEmpty) Backlog.Flush();
        Preferences.Flush();
        return Backlog.IsSafe && Preferences.IsSafe;
    }

    public void OnFocusLost()
    {
        Stage.Pointers.CancelAll();
        Scene?.Save();
    }

    /// <summary>
    /// In the middle of a change of scene there is nothing to add: the old scene saves as it is, and a half-made one never does.
    /// </summary>
    public void OnClosing()
    {
        MakeCurrent();
        Stage.Speaker = null;
        Stage.Pointers.CancelAll();
        Stage.IsHurrying = true;
        for (int tick = 0; tick < Stage.TicksIn(SceneBuilder.SettleSeconds) && Scene is { IsAtRest: false }; tick++) Tick();
        SceneBuilder.SceneDelegate.OnSceneUnload();
        Preferences.WriteNotes();
        Flush();
        Web.Dispose();
    }
}
