namespace Wuvi.Services.Promotion;

/// <summary>
/// Small pictures that tell of the makers' other games, for screens that want them: one in a corner, which opens a page inside the
/// window, and a row of icons, each of which leads to a store.
/// </summary>
public sealed class MoreAppsThumb
{
    const string IndexKey = "index", Medium = "moreapps", BackCommand = "back";
    const float Nearness = 5, IconSize = 1.8f, IconPitch = 2.1f;
    const int IconsOnPage = 5;

    readonly PromotionCache cache = new("MoreApps", "version", Settings.ThumbsList, Settings.ThumbsVersion);
    XmlContent[] slots = [];
    XmlContent? currentXmlContent;
    Link<Node> canvas, moreAppsButton;
    string scene = "", targetUrl = "";
    bool isListening;

    public MoreAppsThumb() => cache.MakeFolder();

    /// <summary>The picture in the corner was tapped.</summary>
    public event Action? MoreAppsButtonClickedHandler;

    static PromotionSettings Settings => Town.Current.Surroundings.Services.Promotion;

    static PluginManager Plugin => PluginManager.Instance;

    /// <summary>Shows the next picture in a corner of the view, if that scene is still open once it has arrived.</summary>
    /// <param name="wantedCanvas">A node in the middle of the view that goes along with it; left out, the last one or the scene's.</param>
    public void DisplayMoreAppsThumb(Node? wantedCanvas, string sceneName)
    {
        (canvas, scene) = (wantedCanvas ?? canvas.Value ?? Plugin.FetchCanvas(), sceneName);
        Plugin.Host.Run(Display());
    }

    /// <summary>Fills a row with icons, and shows the panel that it is in.</summary>
    /// <param name="content">Where the left end of the row is; the row may lie on <see cref="ScrollPages"/>.</param>
    /// <param name="contentCanvas">Its animator has a clip "In".</param>
    public void DisplayMoreAppsThumb_Scroll(Node content, Node contentCanvas) => Plugin.Host.Run(DisplayRow(content, contentCanvas));

    /// <summary>Each entry has as many turns as its priority says. Their order is drawn anew each time the list is read.</summary>
    void InitializePrioritiesArray(MoreAppsList list)
    {
        slots = [.. list.xmlContents.SelectMany(entry => Enumerable.Repeat(entry, Math.Max(entry.priority, 0)))];
        Town.Current.Stage.Random.Shuffle(slots);
    }

    XmlContent? GetXmlContent()
    {
        var preferences = Town.Current.Preferences;
        int index = preferences.GetInt(IndexKey, 0);
        if (index < 0 || index >= slots.Length) preferences.Set(IndexKey, index = 0);
        return slots.ElementAtOrDefault(index);
    }

    Steps Display()
    {
        yield return Wait.For(cache.Refresh());
        if (cache.List is not { } list) yield break;
        InitializePrioritiesArray(list);
        if (GetXmlContent() is not { } entry) yield break;
        var reading = cache.Picture(entry.buttonDownloadLink, new(entry.scale * Units.View.Y / Units.PerWorldUnit));
        yield return Wait.Until(() => reading.IsCompleted);
        if (reading.Result is { } picture && canvas.Value is { } place && Town.Current.Scene?.Layout?.Name == scene)
            DisplayThumb(entry, picture, place);
    }

    void DisplayThumb(XmlContent entry, Sprite picture, Node place)
    {
        if (!isListening) Plugin.webViewClosed += WebViewClosed;
        (isListening, currentXmlContent) = (true, entry);
        Plugin.WebView.loadWebView(entry.buttonClickLink, RedirectURL, link => Log.Info($"link = {link}"));
        moreAppsButton.Value?.Destroy();
        var corner = new Vector2(entry.align.Contains("left") ? -1 : 1, entry.align.Contains("bottom") ? -1 : 1);
        var at = corner * (Units.View / Units.PerWorldUnit - picture.Bounds.Size) / 2;
        moreAppsButton = MakeButton("MoreApps", place, new(at, Nearness), picture, OpenWebView);
    }

    void OpenWebView()
    {
        MoreAppsButtonClickedHandler?.Invoke();
        moreAppsButton.Value?.Show(false);
        Plugin.WebView.displayWebView();
        var preferences = Town.Current.Preferences;
        preferences.Set(IndexKey, preferences.GetInt(IndexKey, 0) + 1);
    }

    /// <summary>Only the page itself opens in the window. Any other address closes it and is for the browser, behind the gate.</summary>
    string? RedirectURL(string url)
    {
        if (url == currentXmlContent?.buttonClickLink) return url;
        new AnalyticsManager.Builder("MoreApps_Redirect").Add("url", url).Send();
        Plugin.WebView.closeWebView();
        if (MoreAppsList.FileName(url) != BackCommand) AskAndOpen(url);
        return null;
    }

    void AskAndOpen(string url)
    {
        targetUrl = Settings.Bucket == "" ? url : url.Replace(Settings.Bucket + ".", "");
        if (!Settings.MayLead(currentXmlContent!.buttonClickLink, targetUrl)) Log.Warning($"The page may not lead to \"{targetUrl}\"");
        else
            Plugin.UI.ShowParentalDialog(passed =>
            {
                if (passed) Plugin.UI.OpenOutside(new(targetUrl));
                OpenWebView();
            });
    }

    void WebViewClosed(int status)
    {
        if (status != 0 && Town.Current.Web.CanAsk(Settings.ThumbsList)) DisplayMoreAppsThumb(canvas, scene);
    }

    Steps DisplayRow(Node content, Node contentCanvas)
    {
        contentCanvas.Show(false);
        yield return Wait.For(cache.Refresh());
        if (cache.List is not { } list) yield break;
        var reading = list.xmlContents_scroll.Select(entry => (entry, Picture: cache.Picture(entry.Imagelink, new(IconSize)))).ToList();
        yield return Wait.Until(() => reading.TrueForAll(icon => icon.Picture.IsCompleted));
        if (content.IsDestroyed || contentCanvas.IsDestroyed) yield break;
        int count = 0;
        foreach (var (entry, picture) in reading)
        {
            if (picture.Result is not { } icon) continue;
            var at = new Vector3(IconPitch * (count + 0.5f), 0, 0);
            MakeButton($"MoreApps{++count}", content, at, icon, () => OpenLink(entry.ImageClicklink));
        }
        if (count == 0) yield break;
        content.GetAbove<ScrollPages>()?.pageCount = (count + IconsOnPage - 1) / IconsOnPage;
        contentCanvas.Show(true);
        contentCanvas.Get<Animator>()!.Play("In");
    }

    /// <summary>Makes a button as large as its picture.</summary>
    static Node MakeButton(string name, Node parent, Vector3 at, Sprite picture, Action clicked)
    {
        var node = new Node(name, parent) { LocalPosition = at };
        node.Add(new SpriteRenderer { sprite = picture, mask = parent.GetAbove<SpriteMask>() });
        node.Add<Collider>().shape = Shape.Box(picture.Bounds);
        node.Add<Button>().Clicked += clicked;
        node.Stage!.Screen?.PrepareToStay([picture]);
        return node;
    }

    static void OpenLink(string url) =>
        Plugin.UI.OpenBehindGate(PromotionSettings.Referred(url, PromotionSettings.Source, Medium, Settings.Campaign));
}
