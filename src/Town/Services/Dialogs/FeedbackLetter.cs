using System.Globalization;
using System.Runtime.InteropServices;

namespace Wuvi.Services.Dialogs;

/// <summary>
/// A sheet to write on. What is said of the machine goes along with it and is seen before it is sent. A letter that did not go out says so,
/// and is found again with its words.
/// </summary>
public sealed class FeedbackLetter : Component
{
    const float SecondsToSayThanks = 1.8f;
    const string Good = "#1D8453", Bad = "#C22828";

    /// <summary>The field in which the letter is written.</summary>
    [Own] public TextField feedback = null!;

    /// <summary>The button that sends the letter.</summary>
    [Own] public Button send = null!;

    /// <summary>Shows what goes along with the letter.</summary>
    [Own] public Label details = null!;

    /// <summary>Says how it went.</summary>
    [Own] public Label notice = null!;

    string added = "";
    (string, string)[] fields = [];

    /// <summary>It has arrived.</summary>
    public event Action? Sent;

    /// <param name="withVersion">Whether the version goes along too.</param>
    /// <param name="fields">What else the makers' address expects.</param>
    public void Open(bool withVersion, params (string, string)[] fields)
    {
        this.fields = fields;
        details.text = (added = Details(withVersion)).TrimStart();
        notice.text = "";
        feedback.Text = PluginManager.Instance.UI.UnsentFeedback;
        feedback.Changed += () => PluginManager.Instance.UI.UnsentFeedback = feedback.Text;
        send.Clicked += Send;
    }

    void Send()
    {
        if (string.IsNullOrWhiteSpace(feedback.Text)) Say("feedback_empty", "Please write something first.", Bad);
        else PluginManager.Instance.Host.Run(Post());
    }

    /// <summary>It goes on when the sheet is closed.</summary>
    Steps Post()
    {
        var ui = PluginManager.Instance.UI;
        string written = feedback.Text;
        send.interactable = false;
        Say("feedback_sending", "Sending...", Good);
        var answer = Town.Current.Web.Post(Town.Current.Surroundings.Services.Feedback, [("message", written + added), .. fields]);
        yield return Wait.Until(() => answer.IsDone);
        if (answer.Error != null) Log.Warning($"The letter to the makers was not sent: {answer.Error}");
        else if (ui.UnsentFeedback == written) ui.UnsentFeedback = "";
        if (IsDestroyed) yield break;
        if (answer.Error != null)
        {
            Say("feedback_failed", "It could not be sent. Your text is kept: please try again later.", Bad);
            send.interactable = true;
            yield break;
        }
        Say("feedback_thanks", "Thank you! Your letter is on its way.", Good);
        yield return Wait.Seconds(SecondsToSayThanks);
        if (!IsDestroyed) Sent?.Invoke();
    }

    void Say(string key, string english, string colour)
    {
        notice.text = LocalizationManager.Instance.GetText(key, english);
        notice.tint = Tint.Parse(colour)!.Value;
    }

    /// <summary>The makers read it in English, whoever sends it.</summary>
    string Details(bool withVersion) =>
        string.Create(CultureInfo.InvariantCulture, $"""



            App Name - Wuvi{(withVersion ? $"\nApp version - {PluginManager.Instance.PlayerInfo.currentLaunchVersion}" : "")}
            Device Model - {RuntimeInformation.OSArchitecture} computer
            Device Type - Desktop
            Operating System - {RuntimeInformation.OSDescription}
            System Memory Size - {Town.Current.Surroundings.Memory} MB
            Processor Type - {RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores
            Graphics Device Name - {Stage.Screen?.GraphicsName ?? "none"}
            """).ReplaceLineEndings("\n");
}
