namespace Wuvi.Services.Dialogs;

/// <summary>
/// The terms and the privacy policy, to be read behind their links, and the choice between a personalised town, whose makers may see how
/// it is played, and one that tells nobody anything.
/// </summary>
public sealed class ConsentDialog : Component
{
    public const string CONSENT_AGREEMENT = "CONSENT_AGREEMENT";

    const string PersonalizedKey = "CONSENT_PERSONALIZED";

    /// <summary>Says that the terms are read and agreed to; nothing is confirmed without it.</summary>
    [Own] public Toggle privacyPolicy = null!;

    /// <summary>The two choices, of which one is always on.</summary>
    [Own] public RadioToggleGroup choice = null!;

    /// <summary>The choice that lets play be told of.</summary>
    [Own] public Toggle personalized = null!;

    /// <summary>Shows the dialog's title.</summary>
    [Own] public Label headerText = null!;

    /// <summary>Shows what the grown-up is asked to read.</summary>
    [Own] public Label termsConditions = null!;

    /// <summary>What is agreed to.</summary>
    [Own] public Label readAndAgree = null!;

    /// <summary>The button with which a grown-up agrees.</summary>
    [Own] public Button confirmButton = null!;

    /// <summary>The words on the button that leads to the privacy policy.</summary>
    [Own] public Label privacyPolicyText = null!;

    /// <summary>The words on the button that leads to the terms.</summary>
    [Own] public Label termsOfServiceText = null!;

    /// <summary>Runs once the terms are agreed to.</summary>
    public event Action? Agreed;

    /// <summary>Somebody would confirm what is not agreed to.</summary>
    public event Action? Refused;

    /// <summary>Whether the terms have been agreed to; whatever is stored counts.</summary>
    public static bool IsConsentAgreed => Town.Current.Preferences[CONSENT_AGREEMENT] != null;

    /// <summary>A grown-up has chosen that play may be told of.</summary>
    public static bool IsPersonalized => IsConsentAgreed && Town.Current.Preferences.GetInt(PersonalizedKey, 0) == 1;

    static UIManager UI => PluginManager.Instance.UI;

    static ServiceSettings Settings => Town.Current.Surroundings.Services;

    static string PrivacyTitle => GetText("privacy_policy", "Privacy Policy");

    static string TermsTitle => GetText("terms_of_service_text", "Terms Of Service");

    /// <summary>Without a page, the town says it in its own words.</summary>
    public static void OpenPrivacyPolicyLink() => Open(Settings.PrivacyPolicy, PrivacyTitle, "privacy_policy_summary");

    public static void OpenTermsOfServicesLink() => Open(Settings.TermsOfService, TermsTitle, "terms_of_service_summary");

    public void AcceptedTermsAndConditions()
    {
        Town.Current.Preferences.Set(CONSENT_AGREEMENT, $"{Town.Current.Now:s}");
        Town.Current.Preferences.Set(PersonalizedKey, choice.currentOn == personalized ? 1 : 0);
        Agreed?.Invoke();
    }

    protected override void Awake()
    {
        headerText.text = PrivacyTitle;
        termsConditions.text = GetText("terms_of_service", "Please read our  Terms of Service and Privacy Policy.");
        readAndAgree.text = GetText("read_and_agree", "I have read and agree to the terms of service and privacy policy.");
        confirmButton.Node.GetBelow<Label>()!.text = GetText("confirm", "Confirm");
        privacyPolicyText.text = PrivacyTitle;
        termsOfServiceText.text = TermsTitle;
        privacyPolicy.Set(IsConsentAgreed);
        if (IsPersonalized) choice.Choose(personalized);
        confirmButton.Clicked += Confirm;
        privacyPolicyText.Node.GetAbove<Button>()!.Clicked += OpenPrivacyPolicyLink;
        termsOfServiceText.Node.GetAbove<Button>()!.Clicked += OpenTermsOfServicesLink;
    }

    /// <summary>Only a grown-up may let play be told of.</summary>
    void Confirm()
    {
        if (!privacyPolicy.isOn) Refused?.Invoke();
        else if (choice.currentOn != personalized || IsPersonalized) AcceptedTermsAndConditions();
        else
            UI.ShowParentalDialog(passed =>
            {
                if (passed) AcceptedTermsAndConditions();
            }, GetText("consent_once_more", "The same year again, to agree"));
    }

    static void Open(string address, string title, string summaryKey)
    {
        if (address != "") UI.OpenBehindGate(address);
        else UI.showDialog(title, GetText(summaryKey, ""), [GetText("ok", "OK")], null);
    }

    static string GetText(string key, string english) => LocalizationManager.Instance.GetText(key, english);
}
