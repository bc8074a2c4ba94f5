using Wuvi.Services;
using Wuvi.Services.Dialogs;

namespace Wuvi.Shell.Screens;

/// <summary>Holds the <see cref="ConsentDialog"/>, which nobody leaves before it is answered.</summary>
public sealed class ConsentDialogScreen : UIScreen
{
    const float ErrorSeconds = 3;

    /// <summary>The dialog that it shows.</summary>
    [Own] public ConsentDialog dialog = null!;

    /// <summary>Shown to whoever tries to leave without agreeing.</summary>
    [Own] public Label errorText = null!;

    /// <summary>An advertising network that asks for consent itself, or has not answered, leaves nothing for this panel to ask.</summary>
    public static bool IsConsentAgreed => ConsentDialog.IsConsentAgreed || AdsHandler.Instance.ConsentStatus != ConsentStatus.NotRequired;

    /// <summary>The town as it is shipped sends nothing anywhere.</summary>
    public static bool HasAnythingToAsk =>
        Town.Current.Surroundings.Services.Analytics != "" || AdsHandler.Instance.Consent.IsPrivacyOptionsRequired;

    public static void OpenLink(string linkName)
    {
        if (linkName == "PrivacyPolicy") ConsentDialog.OpenPrivacyPolicyLink();
        else if (linkName == "TermsOfService") ConsentDialog.OpenTermsOfServicesLink();
        else Log.Error("Incorrect link name");
    }

    public override void Init()
    {
        errorText.text = GetText("consent_dialog_error_text", "Please agree to proceed");
        errorText.Node.Show(false);
        dialog.Agreed += () => ScreenManager.SetScreen(null);
        dialog.Refused += ShowError;
        dialog.privacyPolicy.Clicked += () => errorText.Node.Show(false);
    }

    public override bool OnBack()
    {
        if (IsConsentAgreed) return base.OnBack();
        ShowError();
        return true;
    }

    void ShowError()
    {
        if (errorText.IsLive) return;
        errorText.Node.Show(true);
        this.Invoke(() => errorText.Node.Show(false), ErrorSeconds);
    }
}
