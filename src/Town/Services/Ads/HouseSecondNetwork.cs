/*
 * Translates the house network's advertisements into the events of the second network. The load
 * methods fill film, poster and banner, and their answers and later events all leave through Tell.
 * A film or poster is kept until the next load replaces it, while its own CanShow decides whether
 * it still counts as ready.
 */
namespace Wuvi.Services.Ads;

/// <summary>Stands for the second network. It shows the posters of the first, but speaks the other's language.</summary>
public sealed class HouseSecondNetwork(HouseNetwork house) : ISecondNetwork
{
    const string Unit = "ads/posters";

    IFullScreenAd? film, poster, shown;
    IBannerView? banner;

    public event Action<SecondNetworkEvent, string>? Happened;

    public bool IsRewardedVideoAvailable => film is { CanShow: true };

    public bool IsInterstitialReady => poster is { CanShow: true };

    public bool IsOnScreen => house.OnScreen != null;

    public void ValidateIntegration() { }

    /// <summary>
    /// The event is raised within this call, so listeners must be attached before it.
    /// </summary>
    public void Init(string appKey) => Tell(SecondNetworkEvent.Initialized);

    public void LoadRewardedVideo()
    {
        if (IsRewardedVideoAvailable) return;
        house.LoadRewarded(Unit, (loaded, error) =>
        {
            // A failed load stores null, which makes the film unavailable.
            film = loaded;
            if (loaded != null)
                loaded.Happened += (what, more) =>
                {
                    // One that fails to open is reported as closed too, so whoever waits for its
                    // end hears of it.
                    if (what is AdEvent.Closed or AdEvent.FailedToOpen) Tell(SecondNetworkEvent.RewardedVideoClosed, more);
                };
            Tell(loaded == null ? SecondNetworkEvent.RewardedVideoFailedToLoad : SecondNetworkEvent.RewardedVideoAvailable, error);
        });
    }

    /// <summary>
    /// Remembered in shown for Dismiss. The reward comes when the film has been seen to its end,
    /// before the closing is told; a film closed earlier gives none.
    /// </summary>
    public void ShowRewardedVideo() => (shown = film)?.Show((type, _) => Tell(SecondNetworkEvent.RewardGiven, type));

    public void LoadInterstitial()
    {
        // One that can still be shown is kept, and no event is raised for this call.
        if (IsInterstitialReady) return;
        house.LoadInterstitial(Unit, (loaded, error) =>
        {
            poster = loaded;
            if (loaded != null)
                loaded.Happened += (what, more) =>
                {
                    if (what is AdEvent.Closed or AdEvent.FailedToOpen) Tell(SecondNetworkEvent.InterstitialClosed, more);
                };
            Tell(loaded == null ? SecondNetworkEvent.InterstitialFailedToLoad : SecondNetworkEvent.InterstitialReady, error);
        });
    }

    public void ShowInterstitial() => (shown = poster)?.Show(null);

    /// <summary>
    /// Destroying drops the advertisement's listeners first, so no closing event follows.
    /// </summary>
    public void Dismiss() => shown?.Destroy();

    public void LoadBanner()
    {
        // Otherwise the former strip would stay on the view with nothing left here to hide it.
        banner?.Destroy();
        banner = house.CreateBanner(Unit, new AdInfo().BannerAdSize, AdPosition.Top);
        banner.Happened += (what, more) =>
        {
            if (what == AdEvent.Loaded) Tell(SecondNetworkEvent.BannerLoaded, more);
            else if (what == AdEvent.FailedToLoad) Tell(SecondNetworkEvent.BannerFailedToLoad, more);
        };
        banner.Load();
    }

    public void DisplayBanner() => banner?.Show();

    public void HideBanner() => banner?.Hide();

    public void DestroyBanner()
    {
        banner?.Destroy();
        banner = null;
    }

    /// <summary>
    /// A successful load passes a null error, which listeners get as empty text.
    /// </summary>
    void Tell(SecondNetworkEvent what, string? more = "") => Happened?.Invoke(what, more ?? "");
}
