using Wuvi.Shell.Screens;

namespace Wuvi.Shell.Credits;

/// <summary>For grown-ups: the information pages with their two links, and the credits beside them.</summary>
public sealed class CreditsScreen : UIScreen
{
    /// <summary>Leads to the privacy policy.</summary>
    [Own] public Button privacy = null!;

    /// <summary>Leads to the terms of service.</summary>
    [Own] public Button terms = null!;

    /// <summary>The template that knows where both pages are.</summary>
    [Own] public ConsentDialogScreen links = null!;

    public override void Init()
    {
        privacy.Clicked += () => links.OpenLink("PrivacyPolicy");
        terms.Clicked += () => links.OpenLink("TermsOfService");
    }
}
