namespace Wuvi.Services.Ads;

/// <summary>The posters between two scenes. There is one at most.</summary>
public sealed class InterstitialAdViewer : FullScreenAdViewer<InterstitialAdViewer>
{
    /// <summary>A little more than any poster takes, because a child waits behind it.</summary>
    public const float LongestPoster = 20;

    const float SecondsBeforeLoading = 2;

    protected override string Kind => "Interstitial";

    protected override string TestUnit => HouseNetwork.TestUnit;

    protected override float SecondsAfterClosing => 5;

    protected override float LongestShow => LongestPoster;

    public void StartLoadingAd() => this.WaitUntilAndInvoke(() => AdsHandler.Instance.IsInitialized, LoadInterstitialAd);

    public void LoadInterstitialAd()
    {
        if (State != AdLoadState.Loading && !IsOnScreen && AdsHandler.IsNetworkReachable) StartLoading(SecondsBeforeLoading);
    }

    /// <summary>A negative delay means never.</summary>
    public void LoadInterstitialAd(float delay)
    {
        if (State is not (AdLoadState.Loading or AdLoadState.Loaded) && delay >= 0) StartLoading(delay);
    }

    public bool ShowInterstitialAd() => Show();

    /// <summary>It stands for a poster of the second network, which is on the screen now.</summary>
    public void SetStateToShowing() => adLoadState = AdLoadState.Showing;

    /// <summary>The second network's poster is gone.</summary>
    public void AdCloseEvent() => adLoadState = AdLoadState.None;

    protected override void Awake()
    {
        if (Instance != null) Node.Destroy();
        else base.Awake();
    }

    protected override void Ask(string unit, Action<IFullScreenAd?, string?> answer) =>
        AdsHandler.Instance.Network.LoadInterstitial(unit, answer);

    protected override void LoadNow() => LoadInterstitialAd();

    protected override void LoadAfter(float delay) => LoadInterstitialAd(delay);
}
