namespace Wuvi.Services.Ads;

public enum SecondNetworkEvent
{
    Initialized,
    RewardedVideoAvailable,
    RewardedVideoFailedToLoad,
    RewardedVideoClosed,
    RewardGiven,
    InterstitialReady,
    InterstitialFailedToLoad,
    InterstitialClosed,
    BannerLoaded,
    BannerFailedToLoad,
}

/// <summary>What the town asks of the network that takes the first one's place in some countries. Its events come in a tick.</summary>
public interface ISecondNetwork
{
    event Action<SecondNetworkEvent, string>? Happened;

    bool IsRewardedVideoAvailable { get; }

    bool IsInterstitialReady { get; }

    /// <summary>A film or poster of it covers everything.</summary>
    bool IsOnScreen { get; }

    void ValidateIntegration();

    void Init(string appKey);

    void LoadRewardedVideo();

    void ShowRewardedVideo();

    void LoadInterstitial();

    void ShowInterstitial();

    /// <summary>Whatever it shows on the full screen is gone at once, and tells nothing more.</summary>
    void Dismiss();

    /// <summary>Loads a banner of the usual size, for the top.</summary>
    void LoadBanner();

    void DisplayBanner();

    void HideBanner();

    void DestroyBanner();
}
