using Wuvi.Services;
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Screens;

namespace Wuvi.Shell.Travel;

/// <summary>Lives for the whole run: every change of scene is asked of it, and it knows the way back.</summary>
public sealed partial class GameManager_2 : Component, IUpdates, IPromptHost, ITravels
{
    public const string COUNT = "COUNT";

    /// <summary>The scenes in which a banner may lie along the upper edge: it covers nothing there.</summary>
    public List<string> BannerAdsScene = [];

    SceneStack historyS = new(), historyOnScreen = new();

    public static GameManager_2 Instance => Town.Current.GameManager;

    public GameSceneDataScriptable GameSceneData { get => field ??= new(Stage.Content); private set; }

    /// <summary>Of the scene that is being opened or shown.</summary>
    public SceneType CurrentSceneType => historyS.Peek().Config.GetNextSceneType();

    /// <summary>The last scene that was opened with an id: on a board, the room that the child has come from.</summary>
    public GameSceneData currentSceneData { get; private set; } = new(IslandNames.None, "", "");

    public int HistoryCount => historyS.Count;

    /// <summary>Rises by one at every start.</summary>
    public int Count
    {
        get => Town.Current.Preferences.GetInt(COUNT, 5);
        set => Town.Current.Preferences.Set(COUNT, value);
    }

    public bool isRateUsDialogPopped { get; set; }

    static bool IsSceneLoading => SceneBuilder.Instance.IsSceneLoading;

    /// <summary>Ignored while a scene is loading. Opening the scene that is on top again adds nothing to the history.</summary>
    public static void LoadScene(string sceneName, JsonNode? configData)
    {
        if (IsSceneLoading) return;
        // A question belongs to the place where it was asked.
        PluginManager.Instance.UI.Open?.Cancel();
        configData ??= new JsonObject();
        if (configData.GetSceneIDName() is { } id) Instance.currentSceneData = new(configData.GetWorldName(), id, sceneName);
        var history = Instance.historyS;
        if (history.NameBelowTop(0) == sceneName) history.Pop();
        history.Push(sceneName, configData);
        Log.Info($"configData.GetNextSceneType() :: {configData.GetNextSceneType()}");
        SceneBuilder.Instance.LoadScene(sceneName, configData);
    }

    /// <summary>The first scene of a run, above the screens that a child would have come through.</summary>
    public void StartAt(string sceneName)
    {
        Run(AskForConsent());
        if (sceneName is SceneNames.Intro or SceneNames.AdPopup)
        {
            // They are no places to come back to.
            SceneBuilder.Instance.LoadScene(sceneName, new JsonObject());
            return;
        }
        // A board needs a world: asked for by itself, it is that of the first room.
        bool isBoard = sceneName == SceneNames.SceneSelection;
        var config = GameSceneData.ConfigurationOf(isBoard ? Town.FirstScene : sceneName);
        if (sceneName != SceneNames.HomeScreen) ChangeStack(SceneNames.LevelSelectionScene);
        // The creator's house in the street leads straight into it.
        if (config.GetWorldName() is var world and not (IslandNames.None or IslandNames.CharacterCreator))
            historyS.Push(SceneNames.SceneSelection, QX_JSONHelper.SceneBoard(world, config.GetBundleName()!));
        LoadScene(sceneName, isBoard ? historyS.Peek().Config : config);
    }

    /// <summary>
    /// Opens a scene for play. The scene that the child came from is reached by going back, so that doors never pile up history.
    /// </summary>
    public void WalkTo(string sceneName)
    {
        if (IsSceneLoading) return;
        if (historyS.NameBelowTop(1) == sceneName) historyS.Pop();
        LoadScene(sceneName, GameSceneData.ConfigurationOf(sceneName));
    }

    /// <summary>Forgets the way here: from the next scene, back leads home.</summary>
    public void HomeStack()
    {
        if (IsSceneLoading) return;
        historyS = new();
        historyS.Push(GameSceneData.homeSceneName, null);
    }

    /// <summary>Forgets the way here: from the next scene, back leads to that board and then home.</summary>
    public void ChangeStack(string levelSelectScene)
    {
        if (IsSceneLoading) return;
        HomeStack();
        historyS.Push(levelSelectScene, null);
    }

    /// <summary>The back button and the escape key: a question or panel may use it up, then the scene; then it leads back.</summary>
    public void OnBack()
    {
        var scene = SceneBuilder.Instance.GetInteractiveSystem();
        if (AdsHandler.Instance.OnBack() || IsSceneLoading || ScreenManager.OnBack() || scene?.OnBackButton() == true) return;
        if (historyS.Count > 1)
        {
            historyS.Pop();
            var (name, config) = historyS.Peek();
            (config ??= new JsonObject())[ShowInterstitial] = IsInterstitialDue;
            LoadScene(name, config);
        }
        else if (scene?.Layout?.Name == SceneNames.HomeScreen) AskToLeave();
    }

    public void UpdateConsent() => PluginManager.Instance.UI.showConsentDialog();

    /// <summary>Blocking also lets go of whatever is held.</summary>
    public void BlockInputs(bool blocked)
    {
        Stage.Pointers.IsBlocked = blocked;
        if (blocked) Stage.Pointers.CancelAll();
    }

    /// <summary>A scene that could not be read leaves the child, and the way back, as they were.</summary>
    internal void OnLoadEnded(bool hasArrived)
    {
        if (hasArrived) historyOnScreen = historyS.Copy();
        else historyS = historyOnScreen.Copy();
        floors.OnSceneLoad(historyS.Peek().Name);
        ShowUpDownButtons(true);
        ShowGlobalVolumeButton(true);
    }

    protected override void OnEnable()
    {
        AdsHandler.AdShowEvent += MuteSoundCallBack;
        AdsHandler.AdSClosedEvent += PlaySoundCallBack;
        AdsHandler.AdSClosedEvent += ResetInterstitialInterval;
    }

    protected override void OnDisable()
    {
        AdsHandler.AdShowEvent -= MuteSoundCallBack;
        AdsHandler.AdSClosedEvent -= PlaySoundCallBack;
        AdsHandler.AdSClosedEvent -= ResetInterstitialInterval;
    }

    protected override void Awake()
    {
        var plugin = PluginManager.Instance;
        plugin.RemoteConfigManager.Activated += OnRemoteConfigFetchComplete;
        Town.Current.Packages.Changed += () => GameSceneData = new(Stage.Content) { lastVisitIsland = GameSceneData.lastVisitIsland };
        plugin.Init(this);
        Count++;
        historyS.Push(GameSceneData.homeSceneName, null);
        historyOnScreen = historyS.Copy();
        Log.Info($"instance.historyS.Count: {historyS.Count}");
        WireButtons();
        AdsHandler.Instance.BannerAdsScene = BannerAdsScene;
    }

    /// <summary>Only once the advertising side has settled what it asks itself.</summary>
    Steps AskForConsent()
    {
        if (!AdsHandler.Instance.IsConsentStatusSet) yield return Wait.Until(() => AdsHandler.Instance.IsConsentStatusSet);
        if (!ConsentDialogScreen.IsConsentAgreed) UpdateConsent();
    }
}
