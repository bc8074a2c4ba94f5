namespace Wuvi.Services.Ads;

/// <summary>Asks a grown-up once whether posters may come, and remembers the answer on this machine only.</summary>
public sealed class HouseConsent(HouseNetwork house) : IConsentPlatform, IConsentForm
{
    public const string AnswerKey = "POSTERS_ALLOWED";

    const string Yes = "yes", No = "no";

    bool isUpdated;

    public ConsentStatus Status =>
        !isUpdated ? ConsentStatus.Unknown
        : !Town.Current.Surroundings.Services.Ads.NeedsConsent ? ConsentStatus.NotRequired
        : Answer == Yes ? ConsentStatus.Obtained : ConsentStatus.Required;

    /// <summary>Who has said no is not asked again, but can change it at home.</summary>
    public bool IsConsentFormAvailable => Answer == null;

    public bool CanRequestAds => Status is ConsentStatus.Obtained or ConsentStatus.NotRequired;

    public bool IsPrivacyOptionsRequired => Status is ConsentStatus.Obtained or ConsentStatus.Required;

    static string? Answer => Town.Current.Preferences[AnswerKey]?.ToString();

    static UIManager UI => PluginManager.Instance.UI;

    public void Update(ConsentRequest request, Action<string?> answer)
    {
        if (house.Trouble == Trouble.NeverAnswers) return;
        isUpdated = house.Trouble != Trouble.LoadFails;
        answer(isUpdated ? null : "told to fail");
    }

    public void LoadConsentForm(Action<IConsentForm?, string?> answer) => answer(this, null);

    public void Show(Action<string?> dismissed) => house.Run(Ask(dismissed));

    public void ShowPrivacyOptionsForm(Action<string?> dismissed) => Show(dismissed);

    /// <summary>No is taken from anybody, yes only from a grown-up. Whoever goes back is asked again at the next start.</summary>
    static Steps Ask(Action<string?> dismissed)
    {
        var texts = LocalizationManager.Instance;
        int? choice = null;
        UI.showDialog(
            texts.GetText("posters_title", "Posters"), texts.GetText("posters_question", "May posters of the town be shown now and then?"),
            [texts.GetText("yes", "Yes"), texts.GetText("no", "No")], chosen => choice = chosen);
        yield return Wait.Until(() => UI.Open == null);
        bool isGrownUp = false;
        if (choice == 0)
        {
            UI.ShowParentalDialog(passed => isGrownUp = passed, texts.GetText("consent_once_more", "The same year again, to agree"));
            yield return Wait.Until(() => UI.Open == null);
        }
        if (choice == 1 || isGrownUp) Town.Current.Preferences.Set(AnswerKey, isGrownUp ? Yes : No);
        dismissed(null);
    }
}
