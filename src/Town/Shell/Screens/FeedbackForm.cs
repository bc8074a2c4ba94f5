using Wuvi.Services;
using Wuvi.Services.Dialogs;
using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Screens;

/// <summary>A letter to the makers, from the letter box on the street of a world.</summary>
public sealed class FeedbackForm : UIScreen
{
    /// <summary>What is written, and the button that sends it.</summary>
    [Own] public FeedbackLetter letter = null!;

    public override void Init()
    {
        letter.Open(withVersion: true);
        letter.Sent += () => OnBack();
    }

    public override void OnEnter(UIScreen? previous) => AdsHandler.Instance.HideBannerAd();

    public override void OnExit(UIScreen? next)
    {
        base.OnExit(next);
        SceneBuilder.Instance.showbanner_ad();
    }
}
