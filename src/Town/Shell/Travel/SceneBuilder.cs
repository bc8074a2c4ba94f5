using System.Diagnostics;
using Wuvi.Services;
using Wuvi.Shell.Screens;

namespace Wuvi.Shell.Travel;

/// <summary>
/// Changes the scene: curtain shut, the old scene settled and saved, the new one made, restored and settled, curtain open.
/// </summary>
public sealed class SceneBuilder : Component, IUpdates
{
    /// <summary>The most that a scene is given to come to rest. With the curtain's opening it uses up a new scene's silence.</summary>
    public const float SettleSeconds = 2;

    const float LongestHandOver = 30, SecondsBetweenReads = 0.25f;
    const int MostReads = 9;

    /// <summary>The loading screen: a template with a <see cref="SceneTransition"/>.</summary>
    public Template curtain = null!;

    /// <summary>The player of the scene's music.</summary>
    [Own] public IAudioSystem iAudioSystem = null!;

    /// <summary>The winter's snow, with its button.</summary>
    [Own] public SnowFall snow = null!;

    /// <summary>Hears of a room whose files the disk refuses.</summary>
    [Own] public DiskWatch diskWatch = null!;

    (string Name, JsonNode Config)? wanted;
    TimedTask? travelling;
    bool isRoomUnread, hasMusic;

    public static SceneBuilder Instance => Town.Current.SceneBuilder;

    public SceneDelegate SceneDelegate { get; } = new();

    /// <summary>
    /// From the request until the new scene is restored. The curtain stays a little longer: see <see cref="IsTravelling"/>.
    /// </summary>
    public bool IsSceneLoading => wanted != null;

    public bool IsTravelling => travelling is { IsRunning: true };

    /// <summary>The configuration of the scene on screen; none while travelling.</summary>
    public JsonNode? currentConfigData { get; private set; }

    /// <summary>Takes the place of the curtain for one journey.</summary>
    public Template? NextCurtain { get; set; }

    public int CurrentMonth { get; private set; }

    public InteractiveSystem? GetInteractiveSystem() => SceneDelegate.InteractiveSystem;

    /// <summary>Shows the strip of advertising anew, also when a drawer, a window or a game has gone that lay in its place.</summary>
    public void showbanner_ad()
    {
        AdsHandler.Instance.HideBannerAd();
        AdsHandler.Instance.ShowBannerAd();
    }

    /// <summary>A request during a load is dropped; one while the curtain is still opening waits for it.</summary>
    public void LoadScene(string sceneName, JsonNode configData)
    {
        wanted ??= (sceneName, configData);
        if (!IsTravelling) travelling = Run(Travel());
    }

    /// <summary>Whatever has turned the music up or down, the scene on screen has the last word.</summary>
    public void Update()
    {
        if (currentConfigData != null) ApplyMusic();
    }

    Steps Travel()
    {
        while (wanted is var (name, config))
        {
            var load = Run(Load(name, config));
            yield return Wait.For(load);
        }
    }

    Steps Load(string sceneName, JsonNode config)
    {
        GameManager_2.Instance.BlockInputs(true);
        GameManager_2.ShowUpDownButtons(false);
        if (config.GetNextSceneType() != SceneType.GAME_SCENE) PluginManager.Instance.LovingTheGame?.StopTimer();
        var configBefore = currentConfigData;
        (CurrentMonth, currentConfigData) = (Town.Current.Now.Month, null);
        var currGO = (NextCurtain ?? curtain).Instantiate(Stage.Overlay, new(0, 0, InteractiveSystem.CameraDepth)).Get<SceneTransition>()!;
        NextCurtain = null;
        bool isLoaded = false;
        try
        {
            var content = Stage.Content;
            Stage.Screen?.MakeRoom();
            var layout = Stage.InBackground(() => SceneLayout.Read(content, sceneName));
            // With nothing to hide yet, the first picture shows the curtain shut.
            Stage.IsHurrying = GetInteractiveSystem() == null;
            var closing = Run(currGO.OnEnter());
            yield return Wait.For(Read(layout));
            yield return Wait.For(closing);

            yield return Wait.For(AwaitFiles(config.GetSceneIDName()?.Trim()));
            if (isRoomUnread)
            {
                yield return Wait.For(StayHere(currGO));
                yield break;
            }

            Stage.IsCovered = Stage.IsHurrying = true;
            long sceneStartTime = Stopwatch.GetTimestamp();
            yield return Wait.For(Exchange(layout.GetAwaiter().GetResult(), config));
            (wanted, isLoaded) = (null, true);
            GetInteractiveSystem()?.Begin();
            GameManager_2.Instance.OnLoadEnded(hasArrived: true);
            SetTheMood(sceneName, config);
            double seconds = Stopwatch.GetElapsedTime(sceneStartTime).TotalSeconds;
            new AnalyticsManager.Builder("Scene_Opened").Add("Time_to_load_in_secs", seconds).Send();

            yield return Wait.For(OpenOn(sceneName, config, currGO));
        }
        finally
        {
            // Whatever went wrong, the child gets picture and fingers back.
            if (!isLoaded)
            {
                (wanted, currentConfigData) = (null, configBefore);
                GameManager_2.Instance.OnLoadEnded(hasArrived: false);
            }
            Stage.IsCovered = Stage.IsHurrying = false;
            currGO.Node.Destroy();
            GameManager_2.Instance.BlockInputs(IsSceneLoading);
        }
    }

    /// <summary>The child sees the new scene when everything in it has come to rest.</summary>
    Steps OpenOn(string sceneName, JsonNode config, SceneTransition shut)
    {
        yield return Wait.For(SettleAndPaint());
        if (config.Flag(GameManager_2.ShowInterstitial)) yield return Wait.For(GameManager_2.Instance.RequestInterstitialAd());
        config.AsObject().Remove(GameManager_2.ShowInterstitial);
        // The curtain hides that this takes a moment.
        Stage.Screen?.MakeRoom();
        Stage.IsCovered = false;
        yield return Wait.For(shut.OnExit());
        currentConfigData = config;
        if (config.GetNextSceneType() == SceneType.GAME_SCENE) PluginManager.Instance.LovingTheGame?.tryShowDialog();
        Log.Info($"The curtain is open on {sceneName}");
    }

    /// <summary>A room that the disk does not give is not entered: it would begin anew, and replace good files.</summary>
    Steps StayHere(SceneTransition shut)
    {
        diskWatch.TellOfUnreadRoom();
        if (GetInteractiveSystem() != null) yield return Wait.For(shut.OnExit());
        else this.Invoke(() => GameManager_2.Instance.StartAt(SceneNames.HomeScreen), 0);
    }

    /// <summary>Another program may hold a file for a moment: the room's files are asked for a few times.</summary>
    Steps AwaitFiles(string? id)
    {
        for (int reads = 1; (isRoomUnread = id != null && !InteractiveSystem.CanBeRestored(id)) && reads < MostReads; reads++)
        {
            Stage.IsHurrying = false;
            yield return Wait.Seconds(SecondsBetweenReads);
        }
    }

    /// <summary>The new scene's files are read and its pictures drawn while the curtain closes.</summary>
    Steps Read(Task<SceneLayout> layout)
    {
        if (!layout.IsCompleted) yield return Wait.Until(() => layout.IsCompleted);
        var scene = layout.GetAwaiter().GetResult();
        if (Stage.Screen is not { } screen) yield break;
        var content = Stage.Content;
        var needs = Stage.InBackground(() => scene.NeedsIn(content));
        yield return Wait.Until(() => needs.IsCompleted);
        // Whatever hides this journey, the usual curtain will close over the new scene.
        screen.PrepareScene(needs.Result.Sprites.Union(Renderer.SpritesBelow(Stage.Overlay)).Union(Renderer.SpritesBelow(curtain.Root)));
    }

    Steps Exchange(SceneLayout layout, JsonNode config)
    {
        if (GetInteractiveSystem() is { } old)
        {
            old.Audio.DisableSoundFor(SettleSeconds + LongestHandOver);
            yield return Wait.Until(() => old.IsAtRest, SettleSeconds);
            // What has been used up in this very tick is still there, and would be written.
            yield return Wait.Frame;
            yield return Finished(SceneDelegate.OnSceneUnload());
            old.Node.Destroy();
            yield return Wait.Frame;
        }
        SceneDelegate.InteractiveSystem = layout.Instantiate(Stage);
        yield return Finished(SceneDelegate.OnSceneLoaded(config));
    }

    /// <summary>Music belongs to home and the boards. The intro sings by itself, on a summer morning, which lasts until home.</summary>
    void SetTheMood(string sceneName, JsonNode config)
    {
        hasMusic = sceneName != SceneNames.Intro && config.GetNextSceneType() != SceneType.GAME_SCENE;
        ApplyMusic();
        bool isInWorld = config.GetWorldName() != IslandNames.None;
        if (config.GetNextSceneType() is SceneType.SCENE_SELECTION || config.GetNextSceneType() is SceneType.GAME_SCENE && isInWorld)
            showbanner_ad();
        else AdsHandler.Instance.HideBannerAd();
        if (sceneName is not (SceneNames.Intro or SceneNames.AdPopup) && !config.Flag(nameof(IslandNames.CharacterCreator)))
            snow.PlayAndStopSnowFall(GetInteractiveSystem()!, CurrentMonth);
    }

    void ApplyMusic()
    {
        if (hasMusic) iAudioSystem.PlaySound();
        else iAudioSystem.MuteSound();
    }

    Steps SettleAndPaint()
    {
        if (Stage.Screen is { } screen)
        {
            var needs = new Needs(Stage.Content, [Stage.Root]);
            screen.CompleteScene(needs.Sprites);
            foreach (var sound in needs.Sounds) Stage.Speaker?.Prepare(sound);
        }
        yield return Wait.Seconds(SettleSeconds);
        Stage.IsHurrying = false;
        yield return Wait.Until(() => Stage.Screen?.IsReady != false, LongestHandOver);
    }

    static Wait Finished(TimedTask? task) => Wait.Until(() => task is not { IsRunning: true }, LongestHandOver);
}
