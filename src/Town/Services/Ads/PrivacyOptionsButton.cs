/*
 * Hides or shows its own node by the platform's word on whether privacy options are required, once
 * on waking and again after each form, since an answer may change it.
 */
namespace Wuvi.Services.Ads;

/// <summary>Opens the question about advertisements again. It is only there where that question must stay open.</summary>
public sealed class PrivacyOptionsButton : Component
{
    [Own] Button privacyButton = null!;

    static IConsentPlatform Consent => AdsHandler.Instance.Consent;

    public void ShowPrivacyOptionsForm()
    {
        Log.Info("Showing privacy options form using button.");
        privacyButton.interactable = false;
        AdsHandler.Instance.ShowPrivacyOptionsForm(error =>
        {
            if (error != null) Log.Error($"Error showing privacy options form with error: {error}");
            // The form can outlive this button, for instance when the scene changes, and then
            // neither button nor node may be touched.
            if (IsDestroyed) return;
            privacyButton.interactable = true;
            Node.SetActive(Consent.IsPrivacyOptionsRequired);
        });
    }

    protected override void Awake()
    {
        privacyButton = Get<Button>()!;
        Node.SetActive(Consent.IsPrivacyOptionsRequired);
        privacyButton.Clicked += ShowPrivacyOptionsForm;
    }
}
