using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Home;

/// <summary>The intro. At its end, or when it is skipped, the home screen follows.</summary>
public sealed class SkipVideo : Component
{
    const float SecondsBeforeSkipping = 5;

    /// <summary>The film of the intro.</summary>
    [Own] public Video vp = null!;

    /// <summary>Appears after a while.</summary>
    [Own] public Button skipButton = null!;

    /// <summary>Stands in for the curtain while the next scene is made.</summary>
    public Template loadingPanel = null!;

    /// <summary>The scene that follows.</summary>
    public string? sceneName;

    public void Play()
    {
        vp.Play();
        this.Invoke(() => skipButton.Node.Show(true), SecondsBeforeSkipping);
        // Reading the next scene meanwhile leaves only its pictures to be made at the end.
        var content = Stage.Content;
        if (sceneName is { } next) Stage.InBackground(() => SceneLayout.Read(content, next));
    }

    public void NextLevel()
    {
        vp.Stop();
        if (sceneName == null || SceneBuilder.Instance.IsSceneLoading) return;
        Log.Info("Loading HomeScene");
        SceneBuilder.Instance.NextCurtain = loadingPanel;
        // No place to come back to, as the intro is none.
        if (AdPopupSkip.HasList) SceneBuilder.Instance.LoadScene(SceneNames.AdPopup, new JsonObject());
        else GameManager_2.LoadScene(sceneName, null);
    }

    protected override void Awake()
    {
        skipButton.Node.Show(false);
        skipButton.Clicked += NextLevel;
        vp.Ended += NextLevel;
    }
}
