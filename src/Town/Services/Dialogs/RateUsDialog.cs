namespace Wuvi.Services.Dialogs;

/// <summary>A shorter way to ask for stars: now, or later.</summary>
public sealed class RateUsDialog : Modal
{
    /// <summary>Goes on to rate the game.</summary>
    [Own] public Button ok = null!;

    /// <summary>The button that puts the question off.</summary>
    [Own] public Button later = null!;

    public void Init(string okText, string laterText, Action<bool> handler)
    {
        ok.Node.GetBelow<Label>()!.text = okText;
        later.Node.GetBelow<Label>()!.text = laterText;
        ok.Clicked += () => Answer(true, "Rate Now");
        later.Clicked += () => Answer(false, "Later");

        void Answer(bool isNow, string feedback)
        {
            Close();
            handler(isNow);
            new AnalyticsManager.Builder("Rate_Us").Add("feedback", feedback).Send();
        }
    }
}
