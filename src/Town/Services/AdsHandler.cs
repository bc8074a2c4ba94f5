namespace Wuvi.Services;

/// <summary>What an advertising network knows of a grown-up's consent.</summary>
public enum ConsentStatus { Unknown, NotRequired, Required, Obtained }

/// <summary>What the town needs to know of advertising. No network is connected, so nothing is ever shown or waited for.</summary>
public sealed class AdsHandler
{
    public static AdsHandler Instance => PluginManager.Instance.Ads;

    public ConsentStatus ConsentStatus { get; set; }

    /// <summary>The consent step at the start has ended, whatever its outcome.</summary>
    public bool IsConsentStatusSet { get; set; } = true;

    /// <summary>How much of the view's top a banner covers, in world units; 0 while none shows.</summary>
    public float BannerHeight { get; set; }

    /// <summary>A network's way to show a full-screen advertisement; the task ends when that is closed.</summary>
    public Func<Task>? ShowInterstitialAd { get; set; }

    /// <summary>The same for one that earns a reward; the task says whether it was watched to its end. None: none is ready.</summary>
    public Func<Task<bool>?>? ShowRewardedAd { get; set; }

    public bool IsNetworkReachable { get; set; } = true;

    public void HideBannerAd() => BannerHeight = 0;
}
