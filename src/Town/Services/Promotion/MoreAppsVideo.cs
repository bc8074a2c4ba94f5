namespace Wuvi.Services.Promotion;

/// <summary>
/// A panel that shows the film of another game, chosen anew each time, and its name. A tap leads to that game's page. Without a list, a
/// network or a film there is nothing to see, and nothing in the way of a finger.
/// </summary>
public sealed class MoreAppsVideo : Component, IUpdates
{
    const string ReferalID = "video_moreapps";

    /// <summary>The name of the game.</summary>
    [Own] public Label gameText = null!;

    /// <summary>Where the film is seen.</summary>
    [Own] public SpriteRenderer imageObj = null!;

    /// <summary>The player that fetches and shows the film.</summary>
    [Own] public VideoPlayer screen = null!;

    List<URL> urls = [];
    URL? currentPlaying;

    static PromotionSettings Settings => Town.Current.Surroundings.Services.Promotion;

    public void Update()
    {
        if (!screen.IsPrepared || screen.IsPlaying) return;
        ShowAll(true);
        screen.Play(imageObj);
    }

    protected override void Awake()
    {
        ShowAll(false);
        Get<Button>()!.Clicked += OpenPage;
        screen.ErrorReceived += error =>
        {
            Log.Warning($"VideoLink error {error}");
            urls.Remove(currentPlaying!);
            Prepare();
        };
        if (Town.Current.Web.CanAsk(Settings.VideoList)) Run(DownloadXML());
    }

    /// <summary>The player's own node stays active, or it could fetch nothing.</summary>
    void ShowAll(bool shown)
    {
        foreach (var child in Node.Children) child.Show(shown);
        screen.Node.SetActive(true);
        Get<Button>()!.Enabled = shown;
    }

    Steps DownloadXML()
    {
        var answer = Town.Current.Web.Get(Settings.VideoList, MoreAppsList.MostBytes);
        yield return Wait.Until(() => answer.IsDone);
        string error = $"{answer.Address}: {answer.Error}";
        if (answer.Error == null && MoreAppsList.Read(answer.Bytes, answer.Address, out error) is { } list)
        {
            urls = [.. list.urls];
            Prepare();
        }
        else Log.Warning(error);
    }

    void Prepare()
    {
        if (urls.Count == 0)
        {
            Log.Info("There is no film to show");
            return;
        }
        currentPlaying = urls[Stage.Random.Next(urls.Count)];
        (gameText.text, screen.Url) = (currentPlaying.AppName, currentPlaying.VideoLink);
        screen.Prepare();
    }

    void OpenPage()
    {
        if (currentPlaying is { } game)
            PluginManager.Instance.UI.OpenBehindGate(PromotionSettings.Referred(game.AppLink, ReferalID, Settings.Campaign, ReferalID));
    }
}
