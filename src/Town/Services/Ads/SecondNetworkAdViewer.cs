/*
 * Carries rewarded films, posters and banners of the second network through one component, which
 * AdsHandler makes only when that network is chosen. Requests go out to the network, and its
 * answers come back as events to OnHappened, which moves the film's state, calls back whoever
 * waits for a poster and loads the next one. The inherited state tells of films only; a poster
 * counts as open while its callback is set. Each film or poster shown also starts AwaitEnd, which
 * supplies the closing event if the network doesn't.
 */
namespace Wuvi.Services.Ads;

/// <summary>All that the second network shows: film, poster and strip.</summary>
public sealed class SecondNetworkAdViewer : RewardedAdViewer
{
    /// <summary>
    /// Caps the count of failures, not seconds: the longest pause is 5 * 20 = 100 seconds.
    /// </summary>
    const int LongestDelay = 5;
    const float SecondsPerFailure = 20;

    /// <summary>
    /// Failures in a row for each kind of advertisement, keyed by its failure event; the matching
    /// success event removes the entry, so the pauses start small again.
    /// </summary>
    readonly Dictionary<SecondNetworkEvent, int> failures = [];
    Action? interstitialAdClosedCallback;

    public bool IsRewardAdReady => Network.IsRewardedVideoAvailable;

    public bool IsInterstitialAdReady => Network.IsInterstitialReady;

    static ISecondNetwork Network => AdsHandler.Instance.SecondNetwork;

    /// <summary>
    /// AdsHandler makes this viewer before it initializes the network, so the first loading has to
    /// wait for that.
    /// </summary>
    public override void StartLoadingAd() => this.WaitUntilAndInvoke(() => AdsHandler.Instance.IsInitialized, LoadAds);

    public void LoadAds()
    {
        if (!AdsHandler.IsNetworkReachable) return;
        Log.Info("Loading the ads of the second network.");
        LoadRewardedAd();
        LoadInterstitialAd();
        LoadBannerAd();
    }

    public override void LoadRewardedAd()
    {
        if (AdsHandler.Instance.MayRequestAds && (State != AdLoadState.Loaded || AdsHandler.IsNetworkReachable))
            Network.LoadRewardedVideo();
    }

    public void LoadInterstitialAd()
    {
        if (AdsHandler.Instance.MayRequestAds) Network.LoadInterstitial();
    }

    public void LoadBannerAd()
    {
        if (AdsHandler.Instance.MayRequestAds) Network.LoadBanner();
    }

    public override bool ShowRewardedAd()
    {
        Log.Info($"Second network: rewarded video available {IsRewardAdReady}");
        if (!IsRewardAdReady)
        {
            LoadRewardedAd();
            return false;
        }
        // Must come before showing: callers add their listener only after this method has returned
        // true.
        ForgetListeners();
        (adLoadState, HasOpened) = (AdLoadState.Showing, false);
        // The state is set before this call, so that an event raised during it isn't overwritten
        // afterwards.
        Network.ShowRewardedVideo();
        Run(AwaitEnd(() => !IsOnScreen, LongestShow, SecondNetworkEvent.RewardedVideoClosed));
        return true;
    }

    /// <summary>False when none is ready; then one is loaded for the next time.</summary>
    public bool ShowInterstitialAd(Action onClosed)
    {
        Log.Info($"Second network: interstitial ready {IsInterstitialAdReady}");
        if (!IsInterstitialAdReady)
        {
            LoadInterstitialAd();
            return false;
        }
        // Stored before showing, so that a closing event finds it however early it comes.
        interstitialAdClosedCallback = onClosed;
        Network.ShowInterstitial();
        Run(AwaitEnd(
            () => interstitialAdClosedCallback == null,
            InterstitialAdViewer.LongestPoster,
            SecondNetworkEvent.InterstitialClosed));
        return true;
    }

    public void ShowBannerAd()
    {
        Log.Info("Second network: show banner");
        Network.DisplayBanner();
    }

    public void HideBannerAd()
    {
        Log.Info("Second network: hide banner");
        Network.HideBanner();
    }

    public void DestroyBannerAd()
    {
        Log.Info("Second network: destroy banner");
        Network.DestroyBanner();
    }

    protected override void OnEnable() => Network.Happened += OnHappened;

    protected override void OnDisable() => Network.Happened -= OnHappened;

    void OnHappened(SecondNetworkEvent what, string more)
    {
        Log.Info($"Second network: {what} {more}".TrimEnd());
        switch (what)
        {
            case SecondNetworkEvent.RewardedVideoAvailable:
                failures.Remove(SecondNetworkEvent.RewardedVideoFailedToLoad);
                // The next film can become available while one is still showing; its state must
                // not be replaced by Loaded then.
                if (!IsOnScreen) adLoadState = AdLoadState.Loaded;
                break;
            case SecondNetworkEvent.RewardedVideoFailedToLoad: TryAgain(what, LoadRewardedAd); break;
            case SecondNetworkEvent.RewardGiven: OnRewardEarnedCallback(); break;
            case SecondNetworkEvent.RewardedVideoClosed:
                adLoadState = AdLoadState.None;
                LoadRewardedAd();
                break;
            case SecondNetworkEvent.InterstitialReady: failures.Remove(SecondNetworkEvent.InterstitialFailedToLoad); break;
            case SecondNetworkEvent.InterstitialFailedToLoad: TryAgain(what, LoadInterstitialAd); break;
            case SecondNetworkEvent.InterstitialClosed:
                interstitialAdClosedCallback?.Invoke();
                // Clearing it ends the wait in AwaitEnd and keeps a second closing event from
                // calling back again.
                interstitialAdClosedCallback = null;
                LoadInterstitialAd();
                break;
            case SecondNetworkEvent.BannerLoaded: failures.Remove(SecondNetworkEvent.BannerFailedToLoad); break;
            case SecondNetworkEvent.BannerFailedToLoad: TryAgain(what, LoadBannerAd); break;
        }
    }

    /// <summary>Tries again, later each time, but never gives up.</summary>
    void TryAgain(SecondNetworkEvent failure, Action load)
    {
        // The first failure waits 20 seconds, the second 40, the fifth and all later ones 100.
        int count = failures[failure] = Math.Min(failures.GetValueOrDefault(failure) + 1, LongestDelay);
        Invoke(load, count * SecondsPerFailure);
    }

    /// <summary>Whoever waits for the end of one that never tells of it goes on after a while.</summary>
    Steps AwaitEnd(Func<bool> hasEnded, float longest, SecondNetworkEvent end)
    {
        // Waits first for the opening, then, only if it came, for the end. What never opens is
        // thus given up after LongestOpening instead of the full length.
        yield return Wait.Until(() => Network.IsOnScreen || hasEnded(), LongestOpening);
        HasOpened = Network.IsOnScreen;
        if (HasOpened) yield return Wait.Until(hasEnded, longest);
        if (hasEnded()) yield break;
        Network.Dismiss();
        // Goes the same way as a real closing event, so state, callback and the next loading are
        // handled alike.
        OnHappened(end, "");
    }
}
