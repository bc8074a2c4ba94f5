namespace Wuvi.Services.Web;

/// <summary>
/// Shows a <see cref="WebPage"/> in a panel of the window. Any other page is the business of the system's browser, behind the gate.
/// </summary>
public sealed class WebViewManager
{
    string page = "";
    Func<string, string?>? redirect;
    Action<string>? followed;
    WebPage? content;
    Sprite? picture;
    TimedTask? loading;
    Link<WebViewUI> view;

    static PluginManager Plugin => PluginManager.Instance;

    /// <summary>Fetches a page without showing it.</summary>
    /// <param name="redirect">Is asked for each address that is about to open, and names the one to open in its place, or none.</param>
    /// <param name="urlHandler">Hears of each link that is tapped.</param>
    public void loadWebView(string address, Func<string, string?>? redirect, Action<string>? urlHandler)
    {
        (this.redirect, followed) = (redirect, urlHandler);
        if (Redirected(address) is { } target) Load(target);
    }

    /// <summary>Shows the page that was loaded last, as soon as it is there.</summary>
    public void displayWebView()
    {
        if (loading == null) return;
        var shown = Plugin.UI.Show<WebViewUI>(Town.Current.Stage.Content.FindTemplate("shell/web-view")!);
        view = shown;
        shown.LinkTapped += Follow;
        shown.webViewClosed += () => Plugin.OnWebViewClosed(1);
        shown.Run(Fill(shown));
    }

    public void closeWebView()
    {
        if (view.Value is not { IsLive: true } shown) return;
        shown.Remove();
        Plugin.OnWebViewClosed(0);
    }

    string? Redirected(string address) => redirect == null ? address : redirect(address);

    void Load(string address)
    {
        (content, picture, page) = (null, null, address);
        loading?.Stop();
        loading = Plugin.Host.Run(Fetch());
    }

    Steps Fetch()
    {
        var answer = Town.Current.Web.Get(page, WebPage.MostBytes);
        yield return Wait.Until(() => answer.IsDone);
        if (answer.Error != null) Log.Warning($"{page}: {answer.Error}");
        if (WebPage.Read(answer.Bytes, page) is not { } read) yield break;
        if (!Town.Current.Surroundings.Services.Promotion.MayLead(page, read.Picture))
        {
            Log.Warning($"{page} may not show \"{read.Picture}\"");
            yield break;
        }
        var drawn = Town.Current.Web.Get(read.Picture);
        yield return Wait.Until(() => drawn.IsDone);
        if (drawn.Error != null) Log.Warning($"{read.Picture}: {drawn.Error}");
        var unpacking = Stage.Current.InBackground(() => StoredPictures.Unpack(read.Picture, drawn.Bytes, WebViewUI.Room));
        yield return Wait.Until(() => unpacking.IsCompleted);
        (content, picture) = (read, unpacking.Result);
    }

    Steps Fill(WebViewUI shown)
    {
        yield return Wait.For(loading!);
        if (content != null && picture != null) shown.Fill(content, picture);
        else
        {
            string address = page;
            shown.Cancel();
            Plugin.UI.OpenBehindGate(address);
        }
    }

    void Follow(string address)
    {
        followed?.Invoke(address);
        if (redirect == null) Plugin.UI.OpenBehindGate(address);
        else if (Redirected(address) is { } target)
        {
            Load(target);
            displayWebView();
        }
    }
}
