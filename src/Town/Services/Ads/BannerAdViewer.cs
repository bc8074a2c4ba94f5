/*
 * Keeps one banner of the first network and loads it anew by itself. Loading goes through
 * DestroyAndReload, which waits until AdsHandler is initialized; Load then removes the old view,
 * creates the next and listens to it. A missing permission, an unreachable network or a failed
 * load leads back to DestroyAndReload after a delay. The waiting step is held in pending, so a
 * newer request replaces the one before it. SetData must come before the load whose unit, size and
 * position it is to decide.
 */
namespace Wuvi.Services.Ads;

/// <summary>A strip at the edge of the view. However often it is loaded anew, it stays hidden until it is asked for again.</summary>
public sealed class BannerAdViewer : SingletonBehaviour<BannerAdViewer>
{
    const float SecondsOffline = 30, SecondsAfterFailure = 10;

    TimedTask? pending;

    public AdInfo adData { get; set; } = new();

    public AdLoadState adLoadState { get; private set; }

    public AdLoadState State => adLoadState;

    /// <summary>None until it is first loaded.</summary>
    public IBannerView? bannerView { get; set; }

    public bool IsShowing { get; private set; }

    public bool IsAdLoaded => bannerView != null && State == AdLoadState.Loaded;

    /// <summary>In the view's units; 0 until an advertisement has arrived.</summary>
    public float BannerAdHeightInPixels { get; private set; }

    /// <summary>By the camera of the moment at which it arrived.</summary>
    public float BannerAdHeightInWorldUnits { get; private set; }

    public void SetData(AdInfo info) => adData = info;

    public void LoadBannerAd() => DestroyAndReload();

    public void DestroyAndReload()
    {
        // Stops a waiting retry, so that it can't later replace the banner that this call brings.
        // The old banner stays up until Load runs, because the wait itself doesn't touch it.
        pending?.Stop();
        pending = this.WaitUntilAndInvoke(() => AdsHandler.Instance.IsInitialized, Load);
    }

    public void DestroyAd()
    {
        if (bannerView == null) return;
        Log.Info("Destroying banner ad.");
        bannerView.Destroy();
        (bannerView, IsShowing, adLoadState) = (null, false, AdLoadState.None);
    }

    public void SetAdVisibility(bool isVisible)
    {
        // Without a banner the wish is dropped, not kept for the next one.
        if (bannerView == null) return;
        if (isVisible) bannerView.Show();
        else bannerView.Hide();
        IsShowing = isVisible;
    }

    public Vector2 GetBannerAdSize() => bannerView?.Size ?? default;

    void Load()
    {
        DestroyAd();
        if (!AdsHandler.Instance.MayRequestAds)
        {
            // A grown-up may change her mind.
            ReloadAfter(SecondsOffline);
            return;
        }
        Log.Info("Creating banner view");
        string unit = AdsHandler.Instance.adData.useTestAds ? HouseNetwork.TestUnit : adData.AdID;
        var view = bannerView = AdsHandler.Instance.Network.CreateBanner(unit, adData.BannerAdSize, adData.adPosition);
        if (!AdsHandler.IsNetworkReachable)
        {
            // The view made above stays in bannerView, not loaded and not listened to, until the
            // next Load destroys it.
            ReloadAfter(SecondsOffline);
            return;
        }
        view.Happened += OnHappened;
        Log.Info("Loading banner ad.");
        view.Load();
        SetAdVisibility(false);
    }

    void ReloadAfter(float seconds)
    {
        pending?.Stop();
        pending = this.After(Wait.Seconds(seconds), DestroyAndReload);
    }

    void OnHappened(AdEvent what, string more)
    {
        AdTexts.Tell("Banner view", what, more);
        if (what == AdEvent.Loaded)
        {
            adLoadState = AdLoadState.Loaded;
            GetBannerAdHeightInWorldUnits();
        }
        else if (what == AdEvent.FailedToLoad)
        {
            adLoadState = AdLoadState.Failed;
            ReloadAfter(SecondsAfterFailure);
        }
    }

    void GetBannerAdHeightInWorldUnits()
    {
        BannerAdHeightInPixels = GetBannerAdSize().Y;
        float halfView = Stage.Camera.Value?.orthographicSize ?? Camera.NormalSize;
        // The camera sees twice its half height. With a half height of 5, a strip of 120 and a
        // view of 1200 units, this gives 2 * 5 * 120 / 1200 = 1.
        BannerAdHeightInWorldUnits = 2 * halfView * BannerAdHeightInPixels / Units.View.Y;
    }
}
