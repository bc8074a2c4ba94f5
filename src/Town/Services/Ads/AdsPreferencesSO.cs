namespace Wuvi.Services.Ads;

/// <summary>
/// The part of the settings file that is about advertising. As shipped it names no unit: then nothing is shown, asked or waited for.
/// </summary>
public sealed record AdsPreferencesSO
{
    /// <summary>Every unit shows its network's test advertisement instead of its own.</summary>
    public bool useTestAds { get; init; }

    public IReadOnlyList<AdInfo> bannerAdData { get; init; } = [];

    public IReadOnlyList<AdInfo> interstitialAdData { get; init; } = [];

    public IReadOnlyList<AdInfo> rewardedAdData { get; init; } = [];

    /// <summary>Whether the second network may be used where the remote settings ask for it.</summary>
    public bool SecondNetworkAds { get; init; }

    public string secondNetworkAppKey { get; init; } = "";

    /// <summary>Whether a grown-up has to agree before the first advertisement.</summary>
    public bool NeedsConsent { get; init; } = true;

    public bool HasUnits => bannerAdData.Count + interstitialAdData.Count + rewardedAdData.Count > 0;
}
