using System.ComponentModel;
using Wuvi.Services.Dialogs;
using Wuvi.Services.Web;
using Wuvi.Shell.Screens;

namespace Wuvi.Services;

/// <summary>Asks questions in front of everything else, one at a time, and guards the way to the web.</summary>
public sealed class UIManager
{
    /// <summary>In front of the back button, behind the curtain.</summary>
    const float Depth = -20;

    Link<Modal> open;

    /// <summary>A letter to the makers that has not gone out yet.</summary>
    public string UnsentFeedback { get; set; } = "";

    /// <summary>The question that is waiting for its answer.</summary>
    public Modal? Open => open.Value is { IsLive: true } modal ? modal : null;

    /// <summary>Shows a page in the system's browser; without one, addresses lead nowhere.</summary>
    public Action<Uri>? Browser { get; set; }

    /// <summary>The handler gets the place of the tapped button in the list, and nothing when the question is left by going back.</summary>
    /// <param name="pictures">Sprites for those who cannot read; left out, the first button has a tick and the last a cross.</param>
    public void showDialog(string title, string message, IReadOnlyList<string> labels, Action<int>? handler, params string[] pictures)
    {
        if (labels.Count == 0) Log.Error("Alert requires at least 1 button");
        else Show<QuestionDialog>(Town.Current.Stage.Content.FindTemplate("shell/question")!)
            .Init(title, message, labels, pictures, handler);
    }

    /// <summary>The handler hears true when a grown-up has passed, false when the gate is closed.</summary>
    /// <param name="onceMore">
    /// For what cannot be undone, and for consent: asks in these words for the same year again, since one year in a hundred typed at random
    /// is a grown-up's.
    /// </param>
    public void ShowParentalDialog(Action<bool> handler, string? onceMore = null) =>
        Show<ParentalGateAge>(PluginManager.Instance.Resources.parentalGateAge).Init(handler, onceMore);

    public void ShowParentalDialog(int width, int height, Action<bool> handler) => ShowParentalDialog(handler);

    /// <summary>Hears true from whoever goes on to the store, false from whoever gives few stars; closing the panel is no answer.</summary>
    public void ShowRateUsWithFeedback(Action<bool> handler)
    {
        var texts = LocalizationManager.Instance;
        if (ScreenManager.Open<IAsksForStars>("RateUs") is not { } stars) handler(false);
        else
            stars.SetButtonText(
                texts.GetText("enjoy", "Enjoying Wuvi?"), texts.GetText("ok", "OK"), texts.GetText("later", "Later"), handler);
    }

    public void ShowRateUsDialog(Action<bool> handler) => Show<RateUsDialog>(PluginManager.Instance.Resources.RateUsDialog).Init(
        LocalizationManager.Instance.GetText("ok", "Ok"), LocalizationManager.Instance.GetText("later", "Later"), handler);

    /// <summary>For a grown-up. Nothing happens where a letter could not be sent.</summary>
    public void ShowFeedbackDialog()
    {
        var services = Town.Current.Surroundings.Services;
        if (services.SupportMail == "" || !Town.Current.Web.CanAsk(services.Feedback)) return;
        ShowParentalDialog(passed =>
        {
            if (passed) Show<Feedback>(PluginManager.Instance.Resources.Feedback);
        });
    }

    /// <summary>Opens a letter in the system's mail program, for a grown-up.</summary>
    public void SendEmail(string body, string subject, string recipient)
    {
        string mailbox = string.Join('@', recipient.Split('@').Select(Uri.EscapeDataString));
        string letter = $"mailto:{mailbox}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}";
        if (!Uri.TryCreate(letter, UriKind.Absolute, out var page)) Log.Warning($"\"{recipient}\" is no mail address");
        else
            ShowParentalDialog(passed =>
            {
                if (passed) OpenOutside(page);
            });
    }

    public void showConsentDialog() => ScreenManager.Open<ConsentDialogScreen>("ConsentDialog");

    /// <summary>Only a whole, safe address is ever handed to the system, and only once a grown-up has passed the gate.</summary>
    public void OpenBehindGate(string address, Action? opened = null)
    {
        if (!WebClient.IsSafe(address, out var page)) Log.Warning($"\"{address}\" is no https address");
        else
            ShowParentalDialog(passed =>
            {
                if (passed && OpenOutside(page)) opened?.Invoke();
            });
    }

    /// <summary>For whoever has passed the gate. On a machine without a program for it, a grown-up is told so.</summary>
    public bool OpenOutside(Uri page)
    {
        try
        {
            Browser?.Invoke(page);
            return true;
        }
        catch (Exception failure) when (failure is Win32Exception or FileNotFoundException)
        {
            Log.Warning($"{page} cannot be opened: {failure.Message}");
            var texts = LocalizationManager.Instance;
            showDialog(texts.GetText("for_grown_ups", "For grown-ups"),
                texts.GetText("no_browser", "This computer has no program that can open this link."), [texts.GetText("ok", "OK")], null);
            return false;
        }
    }

    internal T Show<T>(Template template) where T : Modal
    {
        Open?.Cancel();
        var stage = Town.Current.Stage;
        var modal = template.Instantiate(stage.Overlay, new(0, 0, Depth)).Get<T>()!;
        open = modal;
        return modal;
    }
}
