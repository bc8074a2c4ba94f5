using Wuvi.Services;

namespace Wuvi.Shell.Screens;

/// <summary>Asks a grown-up to agree to the terms and the privacy policy.</summary>
public sealed class ConsentDialogScreen : UIScreen
{
    public const string ConsentAgreement = "CONSENT_AGREEMENT";

    const float ErrorSeconds = 3;

    /// <summary>Agrees.</summary>
    [Own] public Button confirmButton = null!;

    /// <summary>The first line.</summary>
    [Own] public Label headerText = null!;

    /// <summary>What is asked.</summary>
    [Own] public Label termsConditions = null!;

    /// <summary>The words on the button that leads to the privacy policy.</summary>
    [Own] public Label privacyPolicyText = null!;

    /// <summary>The words on the button that leads to the terms.</summary>
    [Own] public Label termsOfServiceText = null!;

    /// <summary>Shown to whoever tries to leave without agreeing.</summary>
    [Own] public Label errorText = null!;

    /// <summary>The web page of the privacy policy; without one, the town says it in its own words.</summary>
    public string privacyPolicyAddress = "";

    /// <summary>The same for the terms.</summary>
    public string termsOfServiceAddress = "";

    /// <summary>An advertising network that asks for consent itself, or has not answered, leaves nothing for this panel to ask.</summary>
    public static bool IsConsentAgreed =>
        Town.Current.Preferences[ConsentAgreement] != null || AdsHandler.Instance.ConsentStatus != ConsentStatus.NotRequired;

    static string PrivacyTitle => GetText("privacy_policy", "Privacy Policy");

    static string TermsTitle => GetText("terms_of_service_text", "Terms Of Service");

    public override void Init()
    {
        headerText.text = privacyPolicyText.text = PrivacyTitle;
        termsConditions.text = GetText("terms_of_service", "Please read our  Terms of Service and Privacy Policy.");
        termsOfServiceText.text = TermsTitle;
        errorText.text = GetText("consent_dialog_error_text", "Please agree to proceed");
        errorText.Node.Show(false);
        confirmButton.Clicked += AcceptedTermsAndConditions;
        privacyPolicyText.Node.GetAbove<Button>()!.Clicked += () => OpenLink("PrivacyPolicy");
        termsOfServiceText.Node.GetAbove<Button>()!.Clicked += () => OpenLink("TermsOfService");
    }

    public void AcceptedTermsAndConditions()
    {
        Town.Current.Preferences.Set(ConsentAgreement, "agreed");
        ScreenManager.SetScreen(null);
    }

    public void OpenLink(string linkName)
    {
        if (linkName == "PrivacyPolicy") Show(privacyPolicyAddress, PrivacyTitle, "privacy_policy_summary");
        else if (linkName == "TermsOfService") Show(termsOfServiceAddress, TermsTitle, "terms_of_service_summary");
        else Log.Error("Incorrect link name");
    }

    public override bool OnBack()
    {
        if (IsConsentAgreed) return base.OnBack();
        if (errorText.IsLive) return true;
        errorText.Node.Show(true);
        this.Invoke(() => errorText.Node.Show(false), ErrorSeconds);
        return true;
    }

    static void Show(string address, string title, string summaryKey)
    {
        if (address != "") PluginManager.Instance.UI.OpenBehindGate(address);
        else PluginManager.Instance.UI.showDialog(title, GetText(summaryKey, ""), [GetText("ok", "OK")], null);
    }
}
