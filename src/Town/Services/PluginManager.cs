using Wuvi.Services.Dialogs;
using Wuvi.Services.Promotion;
using Wuvi.Services.Web;

namespace Wuvi.Services;

/// <summary>
/// The town's way to everything around it: texts, questions, settings from afar, advertising. <see cref="Init"/> makes them one after the
/// other, when the game manager wakes.
/// </summary>
public sealed class PluginManager
{
    Action? initialized;
    Link<LovingTheGame> lovingTheGame;

    /// <summary>A page in the window is closed: 1 when a finger has done it, 0 when the game has.</summary>
    public event Action<int>? webViewClosed;

    /// <summary>All services are there. Whoever listens must do so before the game manager wakes.</summary>
    public static event Action OnInitialize
    {
        add => Instance.initialized += value;
        remove => Instance.initialized -= value;
    }

    public static PluginManager Instance => Town.Current.Plugin;

    public bool IsReady { get; private set; }

    /// <summary>Runs the services' tasks, for as long as the town is open.</summary>
    [field: Own] public Component Host { get; private set; } = null!;

    /// <summary>Read when it is first asked for: the start has no time for dialogs.</summary>
    [field: Own] public PluginResources Resources => field ??= Host.Stage.Content.FindTemplate("shell/dialogs")!.Get<PluginResources>()!;

    public AnalyticsManager AnalyticsManager { get; } = new();

    public RemoteConfigManager RemoteConfigManager { get; } = new();

    public PlayerInfo PlayerInfo { get; private set; } = null!;

    public UIManager UI { get; private set; } = null!;

    /// <summary>Asks for stars; gone for this run once it is answered.</summary>
    public LovingTheGame? LovingTheGame => lovingTheGame;

    public WebViewManager WebView { get; private set; } = null!;

    public MoreAppsThumb MoreAppsThumb { get; private set; } = null!;

    public LocalizationManager Localization { get; private set; } = null!;

    public AdsHandler Ads => AdsHandler.Instance;

    /// <summary>
    /// The settings from afar have arrived. In a run without them this stays false: see <see cref="RemoteConfigManager.FetchDone"/>.
    /// </summary>
    public bool IsRemoteConfigInitialised { get; private set; }

    /// <summary>The makers have chosen the other advertising network for this country.</summary>
    public bool UsesSecondNetwork { get; private set; }

    public void Init(Component host)
    {
        if (IsReady) return;
        Host = host;
        PlayerInfo = PlayerInfo.GetPlayerInfo();
        host.Run(AnalyticsManager.Init());
        (UI, WebView) = (new(), new());
        lovingTheGame = new Node("LovingTheGame", host.Stage.Overlay).Add<LovingTheGame>();
        MoreAppsThumb = new();
        ReadTexts();
        Town.Current.Packages.Changed += ReadTexts;
        IsReady = true;
        initialized?.Invoke();

        void ReadTexts() => Localization = new(host.Stage.Content, Town.Current.Surroundings.Language);
    }

    internal void OnWebViewClosed(int status) => webViewClosed?.Invoke(status);

    /// <summary>The middle of the open scene's view. What hangs there goes along with the view, and goes with the scene.</summary>
    public Node? FetchCanvas() => Town.Current.Scene?.Camera.Node;

    internal void OnRemoteConfigActivated()
    {
        UsesSecondNetwork = RemoteConfigManager.GetBoolValue("CountryWiseAds");
        IsRemoteConfigInitialised = true;
    }
}
