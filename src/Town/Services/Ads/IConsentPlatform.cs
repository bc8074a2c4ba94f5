namespace Wuvi.Services.Ads;

/// <summary>What a consent platform is told of those whom it asks about.</summary>
/// <param name="IsUnderAge">Whoever plays is too young to agree to anything.</param>
/// <param name="DebugGeography">Pretends to be elsewhere; only for tests.</param>
public readonly record struct ConsentRequest(bool IsUnderAge, string? DebugGeography);

/// <summary>Knows whether a grown-up has agreed to advertisements, and asks.</summary>
public interface IConsentPlatform
{
    /// <summary>Unknown until it is updated.</summary>
    ConsentStatus Status { get; }

    bool IsConsentFormAvailable { get; }

    bool CanRequestAds { get; }

    /// <summary>Whether the answer must be open to change.</summary>
    bool IsPrivacyOptionsRequired { get; }

    /// <summary>The answer is an error or none.</summary>
    void Update(ConsentRequest request, Action<string?> answer);

    void LoadConsentForm(Action<IConsentForm?, string?> answer);

    void ShowPrivacyOptionsForm(Action<string?> dismissed);
}

public interface IConsentForm
{
    /// <summary>The answer is an error, or none when the form was shown and is gone.</summary>
    void Show(Action<string?> dismissed);
}
