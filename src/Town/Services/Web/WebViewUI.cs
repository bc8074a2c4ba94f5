using Wuvi.Services.Dialogs;

namespace Wuvi.Services.Web;

/// <summary>The panel in which a page is seen: its picture, a button for each link, and one that closes it.</summary>
public sealed class WebViewUI : Modal
{
    const float Gap = 0.3f, ButtonWidth = 3.6f;

    /// <summary>Shows the page's picture.</summary>
    [Own] public SpriteRenderer webPanel = null!;

    /// <summary>Where the links lie side by side.</summary>
    [Own] public Node buttonStrip = null!;

    /// <summary>The button that closes the page.</summary>
    [Own] public Button closeButton = null!;

    /// <summary>Turns while the page is on its way.</summary>
    [Own] public Node waiting = null!;

    /// <summary>A button with a label, for one link.</summary>
    public Template link = null!;

    public event Action<string>? LinkTapped;

    /// <summary>A finger has closed it, or gone back.</summary>
    public event Action? webViewClosed;

    /// <summary>What a picture has to fit into.</summary>
    internal static Vector2 Room => new(14.4f, 7.2f);

    public override void Cancel()
    {
        base.Cancel();
        webViewClosed?.Invoke();
    }

    internal void Fill(WebPage page, Sprite picture)
    {
        waiting.Show(false);
        Stage.Screen?.Prepare([picture]);
        webPanel.sprite = picture;
        foreach (var (index, (text, address)) in page.Links.Index())
        {
            var place = new Vector3((index - (page.Links.Count - 1) / 2f) * (ButtonWidth + Gap), 0, 0);
            var button = link.Instantiate(buttonStrip, buttonStrip.ToWorld(place));
            button.GetBelow<Label>()!.text = button.Name = text;
            button.Get<Button>()!.Clicked += () => LinkTapped?.Invoke(address);
        }
    }

    internal void Remove() => Close();

    protected override void Awake() => closeButton.Clicked += Cancel;
}
