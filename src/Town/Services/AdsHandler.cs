using System.Diagnostics.CodeAnalysis;
using Wuvi.Services.Ads;

namespace Wuvi.Services;

/// <summary>What a consent platform knows of a grown-up's consent.</summary>
public enum ConsentStatus { Unknown, NotRequired, Required, Obtained }

/// <summary>
/// The town's one way to advertisements: it asks for consent first, wakes the network and makes a viewer for each unit of the settings.
/// Without any unit nothing is asked, shown or waited for.
/// </summary>
public sealed class AdsHandler : PersistentSingletonBehaviour<AdsHandler>
{
    /// <summary>Longer than this, nobody waits for another machine. A grown-up who reads has all the time in the world.</summary>
    const float LongestWaitForAnswer = 5;

    Action? consentStatusSet, adShown, adClosed;
    bool isNetworkChosen;

    /// <summary>The consent step at the start has ended, whatever its outcome.</summary>
    public static event Action OnConsentStatusSet
    {
        add => Instance.consentStatusSet += value;
        remove => Instance.consentStatusSet -= value;
    }

    /// <summary>An advertisement covers everything.</summary>
    public static event Action AdShowEvent
    {
        add => Instance.adShown += value;
        remove => Instance.adShown -= value;
    }

    /// <summary>An advertisement is gone.</summary>
    public static event Action AdSClosedEvent
    {
        add => Instance.adClosed += value;
        remove => Instance.adClosed -= value;
    }

    /// <summary>Logs a warning when it is not.</summary>
    public static bool IsNetworkReachable
    {
        get
        {
            if (!Instance.Network.IsReachable) Log.Warning("No Internet Connection");
            return Instance.Network.IsReachable;
        }
    }

    public AdsPreferencesSO adData => Town.Current.Surroundings.Services.Ads;

    public bool isChildDirected { get; init; } = true;

    public bool SecondNetworkAds => adData.SecondNetworkAds;

    public IAdNetwork Network { get; private set; } = null!;

    public ISecondNetwork SecondNetwork { get; private set; } = null!;

    public IConsentPlatform Consent { get; private set; } = null!;

    public ConsentStatus ConsentStatus => Consent.Status;

    /// <summary>For those who come too late to hear <see cref="OnConsentStatusSet"/>.</summary>
    public bool IsConsentStatusSet { get; private set; }

    /// <summary>Advertisements may be loaded.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Asked before every single request: a grown-up may say no at any time.</summary>
    public bool MayRequestAds => IsInitialized && Consent.CanRequestAds;

    public bool UsesSecondNetwork => PluginManager.Instance.UsesSecondNetwork;

    /// <summary>Decided once, when the settings from afar are there or not to be had.</summary>
    public bool SecondNetworkActive { get; private set; }

    /// <summary>The scenes in which a banner may lie; the game manager says which.</summary>
    public IReadOnlyList<string> BannerAdsScene { get; set; } = [];

    [field: Own] public Dictionary<AdPlacements, BannerAdViewer> bannerAdViewers { get; } = [];

    [field: Own] public Dictionary<AdPlacements, InterstitialAdViewer> interstitialAdViewers { get; } = [];

    [field: Own] public Dictionary<AdPlacements, RewardedAdViewer> rewardedAdViewers { get; } = [];

    /// <summary>None while the first network serves.</summary>
    [field: Own] public SecondNetworkAdViewer? SecondNetworkAdViewer { get; private set; }

    /// <param name="sceneName">Empty for the scene on screen.</param>
    public void ShowBannerAd(AdPlacements placement = AdPlacements.Default, string sceneName = "")
    {
        Log.Info("inside show banner ad method");
        if (sceneName == "") sceneName = Town.Current.Scene?.Layout?.Name ?? "";
        if (IsBannerAdShowing() || !BannerAdsScene.Contains(sceneName) || !MayRequestAds) return;
        if (SecondNetworkAdViewer != null) SecondNetworkAdViewer.ShowBannerAd();
        else bannerAdViewers.GetValueOrDefault(placement)?.SetAdVisibility(true);
    }

    public void HideBannerAd(AdPlacements placement = AdPlacements.Default)
    {
        Log.Info("inside hide banner ad method");
        if (SecondNetworkAdViewer != null) SecondNetworkAdViewer.HideBannerAd();
        else bannerAdViewers.GetValueOrDefault(placement)?.SetAdVisibility(false);
    }

    public bool IsBannerAdShowing(AdPlacements placement = AdPlacements.Default) =>
        bannerAdViewers.TryGetValue(placement, out var viewer) && viewer.IsShowing;

    public float GetBannerHeightInUnits(AdPlacements placement = AdPlacements.Default) =>
        bannerAdViewers.TryGetValue(placement, out var viewer) ? viewer.BannerAdHeightInWorldUnits : 0;

    /// <summary>True says that there is a viewer, not that it had anything to show: wait while its state is Showing.</summary>
    public bool ShowInterstitialAd([NotNullWhen(true)] out InterstitialAdViewer? viewer)
    {
        if (!TryFindPosters(AdPlacements.Default, out viewer)) return false;
        viewer.ShowInterstitialAd();
        return true;
    }

    public bool ShowInterstitialAd(AdPlacements placement, [NotNullWhen(true)] out InterstitialAdViewer? viewer)
    {
        if (!TryFindPosters(SecondNetworkAdViewer == null ? placement : AdPlacements.SecondNetwork, out viewer)) return false;
        if (SecondNetworkAdViewer == null) return viewer.ShowInterstitialAd();
        if (!SecondNetworkAdViewer.ShowInterstitialAd(viewer.AdCloseEvent)) return false;
        viewer.SetStateToShowing();
        return true;
    }

    public bool ShowRewardedAd([NotNullWhen(true)] out RewardedAdViewer? viewer) => ShowRewardedAd(AdPlacements.Default, out viewer);

    /// <summary>When it is true, add what the film earns to the viewer's event and wait until it is no longer on the screen.</summary>
    public bool ShowRewardedAd(AdPlacements placement, [NotNullWhen(true)] out RewardedAdViewer? viewer) =>
        TryFindFilms(placement, out viewer) && viewer.ShowRewardedAd();

    /// <summary>
    /// Whether films may be offered for it at all: the settings name some, no grown-up has said no, and the network has not failed.
    /// </summary>
    public bool HasRewardedAds(AdPlacements placement) =>
        ConsentStatus != ConsentStatus.Required && (IsInitialized || !Network.IsReachable)
        && adData.rewardedAdData.Any(unit => unit.placementName == placement && unit.androidAId != "");

    public bool IsRewardedAdReady(AdPlacements placement)
    {
        bool isReady = SecondNetworkAdViewer?.IsRewardAdReady ?? rewardedAdViewers.GetValueOrDefault(placement)?.IsAdLoaded == true;
        Log.Info($"Rewarded ad ready: {isReady}");
        return isReady;
    }

    public bool IsInterstitialAdReady(AdPlacements placement) =>
        SecondNetworkAdViewer?.IsInterstitialAdReady ?? interstitialAdViewers.GetValueOrDefault(placement)?.IsAdLoaded == true;

    public void LoadBannerAd(AdPlacements placement) => bannerAdViewers.GetValueOrDefault(placement)?.LoadBannerAd();

    public void DestroyBannerAd(AdPlacements placement) => bannerAdViewers.GetValueOrDefault(placement)?.DestroyAd();

    public void LoadInterstitialAd(AdPlacements placement)
    {
        if (SecondNetworkAdViewer != null) SecondNetworkAdViewer.LoadInterstitialAd();
        else interstitialAdViewers.GetValueOrDefault(placement)?.LoadInterstitialAd();
    }

    public void LoadRewardedAd(AdPlacements placement)
    {
        if (TryFindFilms(placement, out var viewer)) viewer.LoadRewardedAd();
    }

    /// <summary>What covers the full screen has the back button to itself.</summary>
    public bool OnBack() => Network.OnBack();

    /// <summary>Asks a grown-up again. The answer holds at once.</summary>
    public void ShowPrivacyOptionsForm(Action<string?> dismissed) => Consent.ShowPrivacyOptionsForm(error =>
    {
        if (!Consent.CanRequestAds) HideBannerAd();
        else if (!IsInitialized) this.WaitUntilAndInvoke(() => isNetworkChosen, InitializeAd);
        dismissed(error);
    });

    internal void OnAdOpened() => adShown?.Invoke();

    internal void OnAdClosed() => adClosed?.Invoke();

    protected override void Awake()
    {
        base.Awake();
        if (!IsInstance) return;
        var house = Node.Add(new HouseNetwork());
        (Network, SecondNetwork, Consent) = (house, new HouseSecondNetwork(house), new HouseConsent(house));
        Run(Start());
    }

    bool TryFindPosters(AdPlacements placement, [NotNullWhen(true)] out InterstitialAdViewer? viewer) =>
        interstitialAdViewers.TryGetValue(placement, out viewer) && MayRequestAds;

    bool TryFindFilms(AdPlacements placement, [NotNullWhen(true)] out RewardedAdViewer? viewer) =>
        rewardedAdViewers.TryGetValue(SecondNetworkAdViewer == null ? placement : AdPlacements.SecondNetwork, out viewer) && MayRequestAds;

    Steps Start()
    {
        // The rest of the town is being made in this tick.
        yield return Wait.Frame;
        if (!adData.HasUnits) LoadHomeScreen(withAds: false);
        else yield return Wait.For(IsNetworkReachable ? CheckConsentUpdate(mayAsk: true) : WaitForInternetThenContinueChecking());
    }

    /// <summary>
    /// Nobody waits for a network. When it comes, the child is in the middle of play, so nothing is asked: that is for the next start.
    /// </summary>
    Steps WaitForInternetThenContinueChecking()
    {
        LoadHomeScreen(withAds: false);
        yield return Wait.Until(() => Network.IsReachable);
        PluginManager.Instance.Host.Run(PluginManager.Instance.AnalyticsManager.ReInit());
        consentStatusSet = null;
        yield return Wait.For(CheckConsentUpdate(mayAsk: false));
    }

    /// <summary>Every way through it ends in <see cref="LoadHomeScreen"/>, once.</summary>
    Steps CheckConsentUpdate(bool mayAsk)
    {
        Run(ChooseNetwork());
        (bool IsThere, string? Error) update = default;
        // Whoever plays is a child. Only test advertisements may come with a place that is pretended.
        Consent.Update(new(IsUnderAge: true, adData.useTestAds ? "EEA" : null), error => update = (true, error));
        yield return Wait.Until(() => update.IsThere, LongestWaitForAnswer);
        if (!update.IsThere || update.Error != null) Log.Error($"Consent information: {update.Error ?? "no answer in time"}");
        else if (ConsentStatus == ConsentStatus.Required && mayAsk && Consent.IsConsentFormAvailable)
            yield return Wait.For(ShowConsentForm());
        else Log.Info($"Consent status: {ConsentStatus}");
        LoadHomeScreen(withAds: update is (true, null) && Consent.CanRequestAds);
    }

    /// <summary>
    /// By settings from afar; when they don't come, the first one serves. Only advertisements wait for that, never the child.
    /// </summary>
    Steps ChooseNetwork()
    {
        yield return Wait.Until(
            () => PluginManager.Instance is { IsReady: true, RemoteConfigManager.FetchDone: true }, LongestWaitForAnswer);
        Log.Info($"Is Remote Config Initialised :{PluginManager.Instance.IsRemoteConfigInitialised}");
        Log.Info($"Uses Second Network :{UsesSecondNetwork}");
        SecondNetworkActive = UsesSecondNetwork && SecondNetworkAds;
        LoadAdViewers();
        isNetworkChosen = true;
    }

    Steps ShowConsentForm()
    {
        Log.Info("Show popup");
        (IConsentForm? Form, string? Error)? loaded = null;
        Consent.LoadConsentForm((form, error) => loaded ??= (form, error));
        yield return Wait.Until(() => loaded != null, LongestWaitForAnswer);
        if (loaded is not ({ } consentForm, null)) Log.Error($"Consent form: {loaded?.Error ?? "no answer in time"}");
        else if (ConsentStatus == ConsentStatus.Required)
        {
            bool isDismissed = false;
            consentForm.Show(error =>
            {
                if (error != null) Log.Error($"Consent form: {error}");
                isDismissed = true;
            });
            yield return Wait.Until(() => isDismissed);
        }
    }

    void LoadHomeScreen(bool withAds)
    {
        if (withAds) this.WaitUntilAndInvoke(() => isNetworkChosen, InitializeAd);
        IsConsentStatusSet = true;
        consentStatusSet?.Invoke();
    }

    void InitializeAd()
    {
        if (!SecondNetworkActive)
        {
            Network.Initialize(isChildDirected, adapters =>
            {
                foreach (var (name, state) in adapters) Log.Info($"Adapter: {name} {(state == 1 ? "is initialized" : "not ready")}.");
                IsInitialized = true;
            });
        }
        else if (adData.secondNetworkAppKey == "") Log.Error("App key is should not be null");
        else
        {
            SecondNetwork.ValidateIntegration();
            SecondNetwork.Init(adData.secondNetworkAppKey);
            Log.Info("The second network is initialized.");
            IsInitialized = true;
        }
    }

    void LoadAdViewers()
    {
        if (SecondNetworkActive)
        {
            SecondNetworkAdViewer = Make<SecondNetworkAdViewer>();
            SecondNetworkAdViewer.StartLoadingAd();
            rewardedAdViewers[AdPlacements.SecondNetwork] = SecondNetworkAdViewer;
            // It has no unit and never loads. It only says whether the second network's poster is on the screen.
            interstitialAdViewers[AdPlacements.SecondNetwork] = Make<InterstitialAdViewer>();
            return;
        }
        foreach (var unit in adData.interstitialAdData.Take(1))
        {
            var viewer = interstitialAdViewers[unit.placementName] = Make<InterstitialAdViewer>();
            viewer.SetData(unit);
            if (unit.loadAtStart) viewer.StartLoadingAd();
        }
        foreach (var unit in adData.rewardedAdData.Where(unit => unit.androidAId != "").DistinctBy(unit => unit.placementName))
        {
            var viewer = rewardedAdViewers[unit.placementName] = Make<RewardedAdViewer>();
            viewer.SetData(unit);
            if (unit.loadAtStart) viewer.StartLoadingAd();
        }
        foreach (var unit in adData.bannerAdData.DistinctBy(unit => unit.placementName))
        {
            var viewer = bannerAdViewers[unit.placementName] = Make<BannerAdViewer>();
            viewer.SetData(unit);
            if (unit.loadAtStart) viewer.LoadBannerAd();
        }
    }

    T Make<T>() where T : Component, new() => new Node(typeof(T).Name, Node).Add<T>();
}
