using Wuvi.Shell.Screens;

namespace Wuvi.Shell.Credits;

/// <summary>For grown-ups: the information pages with their two links, and the credits beside them.</summary>
public sealed class CreditsScreen : UIScreen
{
    /// <summary>Leads to the privacy policy.</summary>
    [Own] public Button privacy = null!;

    /// <summary>Leads to the terms of service.</summary>
    [Own] public Button terms = null!;

    public override void Init()
    {
        privacy.Clicked += () => ConsentDialogScreen.OpenLink("PrivacyPolicy");
        terms.Clicked += () => ConsentDialogScreen.OpenLink("TermsOfService");
    }
}
