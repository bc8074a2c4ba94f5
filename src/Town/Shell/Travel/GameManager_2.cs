namespace Wuvi.Shell.Travel;

/// <summary>Lives for the whole run: every change of scene is asked of it, and it knows the way back.</summary>
public sealed class GameManager_2 : Component, IUpdates
{
    /// <summary>Shown while there is somewhere to go back to.</summary>
    [Own] public Button backButton = null!;

    readonly SceneStack historyS = new();

    public static GameManager_2 Instance => Town.Current.GameManager;

    public GameSceneDataScriptable GameSceneData => field ??= new(Stage.Content);

    public SceneType CurrentSceneType { get; private set; }

    public int HistoryCount => historyS.Count;

    /// <summary>Ignored while a scene is loading. Opening the scene that is on top again adds nothing to the history.</summary>
    public static void LoadScene(string sceneName, JsonNode? configData)
    {
        var self = Instance;
        if (SceneBuilder.Instance.IsSceneLoading) return;
        if (!SceneLayout.Exists(self.Stage.Content, sceneName))
        {
            Log.Error($"there is no scene \"{sceneName}\"");
            return;
        }
        configData ??= new JsonObject();
        if (self.historyS.NameBelowTop(0) != sceneName) self.historyS.Push(sceneName, configData);
        Log.Info($"configData.GetNextSceneType() :: {configData.GetNextSceneType()}");
        SceneBuilder.Instance.LoadScene(sceneName, configData);
        self.CurrentSceneType = configData.GetNextSceneType();
    }

    /// <summary>
    /// Opens a scene for play. The scene that the child came from is reached by going back, so that doors never pile up history.
    /// </summary>
    public void WalkTo(string sceneName)
    {
        if (SceneBuilder.Instance.IsSceneLoading) return;
        if (historyS.NameBelowTop(1) == sceneName) historyS.Pop();
        LoadScene(sceneName, GameSceneData.ConfigurationOf(sceneName));
    }

    /// <summary>The back button and the escape key.</summary>
    public void OnBack()
    {
        var builder = SceneBuilder.Instance;
        if (builder.IsSceneLoading || builder.GetInteractiveSystem()?.OnBackButton() == true || historyS.Count < 2) return;
        historyS.Pop();
        var (name, config) = historyS.Peek();
        LoadScene(name, config);
    }

    /// <summary>Blocking also lets go of whatever is held.</summary>
    public void BlockInputs(bool blocked)
    {
        Stage.Pointers.IsBlocked = blocked;
        if (blocked) Stage.Pointers.CancelAll();
    }

    public void Update() => backButton.Node.SetActive(historyS.Count > 1 && !SceneBuilder.Instance.IsSceneLoading);

    protected override void Awake() => backButton.Clicked += OnBack;
}
