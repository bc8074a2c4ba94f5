using Wuvi.Services;
using Wuvi.Services.Promotion;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Home;

/// <summary>
/// Between the intro and home: a picture of another game, where the settings name a list of them. Nobody waits for it: with nothing to
/// show, home follows by itself.
/// </summary>
public sealed class AdPopupSkip : Component
{
    const float LongestWait = 2;

    /// <summary>The panel; its animator has a clip "In".</summary>
    [Own] public Animator contentCanvas_scroll = null!;

    /// <summary>The picture, with a button.</summary>
    [Own] public SpriteRenderer displayImage = null!;

    /// <summary>Goes on at once, whatever is still on its way.</summary>
    [Own] public Button skipButton = null!;

    /// <summary>Width and height of the room that the picture has.</summary>
    [Size] public Vector2 size = Vector2.One;

    PromotionCache cache = null!;

    /// <summary>Without a list, home follows the intro.</summary>
    public static bool HasList => Settings.PopupList != "";

    static PromotionSettings Settings => Town.Current.Surroundings.Services.Promotion;

    public void NotNow() => GameManager_2.LoadScene(SceneNames.HomeScreen, null);

    protected override void Awake()
    {
        contentCanvas_scroll.Node.Show(false);
        skipButton.Clicked += NotNow;
        cache = new("PopupAds", "AdPopupversion", Settings.PopupList, Settings.PopupVersion);
        if (HasList) Run(DownloadAndDisplay());
    }

    static void OpenLink(string page) =>
        PluginManager.Instance.UI.OpenBehindGate(PromotionSettings.Referred(page, PromotionSettings.Source, "popup", Settings.Campaign));

    Steps DownloadAndDisplay()
    {
        var refreshing = cache.Refresh();
        yield return Wait.Until(() => !SceneBuilder.Instance.IsTravelling);
        yield return Wait.Until(() => !refreshing.IsRunning, LongestWait);
        foreach (var entry in cache.List?.xmlContents_scroll ?? [])
        {
            var reading = cache.Picture(entry.Imagelink, size);
            yield return Wait.Until(() => reading.IsCompleted);
            if (reading.Result is not { } picture) continue;
            Stage.Screen?.PrepareToStay([picture]);
            displayImage.sprite = picture;
            displayImage.Get<Button>()!.Clicked += () => OpenLink(entry.ImageClicklink);
            contentCanvas_scroll.Node.Show(true);
            contentCanvas_scroll.Play("In");
            yield break;
        }
        NotNow();
    }
}
