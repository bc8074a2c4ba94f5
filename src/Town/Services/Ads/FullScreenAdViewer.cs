namespace Wuvi.Services.Ads;

public enum AdLoadState { None, Loading, Loaded, Failed, Showing, Rewarded }

/// <summary>
/// Loads the advertisements of one unit one after the other, and shows each once. Whoever waits for the end of one is never left waiting:
/// one that does not open, or does not close, counts as gone after a while.
/// </summary>
public abstract class FullScreenAdViewer<T> : SingletonBehaviour<T> where T : FullScreenAdViewer<T>
{
    const int maxAdFailedRetryCount = 5;
    const float NoMoreRetries = -999, LongestLoad = 60;

    protected const float LongestOpening = 3;

    IFullScreenAd? ad;
    int adFailedRetryCounter;

    public AdInfo adData { get; set; } = new();

    public AdLoadState adLoadState { get; protected set; }

    public AdLoadState State => adLoadState;

    /// <summary>Showing, whether or not the reward has been earned.</summary>
    public bool IsOnScreen => State is AdLoadState.Showing or AdLoadState.Rewarded;

    /// <summary>Something was seen of the last one that was asked for.</summary>
    public bool HasOpened { get; protected set; }

    /// <summary>Half as many seconds as pass before the first new try after a failure.</summary>
    public float adFailedRetryDelay { get; set; } = 10;

    public bool IsAdLoaded => ad != null && State == AdLoadState.Loaded;

    /// <summary>As the log calls it.</summary>
    protected abstract string Kind { get; }

    /// <summary>The network's own unit for trying out.</summary>
    protected abstract string TestUnit { get; }

    /// <summary>For how long the next advertisement waits after one was closed.</summary>
    protected virtual float SecondsAfterClosing => 0;

    public void SetData(AdInfo info) => adData = info;

    /// <summary>One that is still there after so many seconds will not go by itself.</summary>
    protected abstract float LongestShow { get; }

    protected abstract void Ask(string unit, Action<IFullScreenAd?, string?> answer);

    protected abstract void LoadNow();

    protected abstract void LoadAfter(float delay);

    protected virtual void OnReward(string type, double amount) { }

    /// <summary>Whatever decides when to load comes here in the end.</summary>
    protected void StartLoading(float delay)
    {
        Log.Info($"Loading the {Kind.ToLowerInvariant()} ad.");
        adLoadState = AdLoadState.Loading;
        Run(Load(delay));
    }

    protected bool Show()
    {
        Log.Info($"Inside Show{Kind}Ad");
        if (State is AdLoadState.None or AdLoadState.Failed)
        {
            Log.Warning($"{Kind} ad is not loaded yet. Loading Now!!");
            LoadNow();
            return false;
        }
        if (State != AdLoadState.Loaded || ad is not { CanShow: true } next)
        {
            Log.Warning($"{Kind} ad is not ready yet.");
            return false;
        }
        Log.Info($"Showing {Kind.ToLowerInvariant()} ad.");
        (adLoadState, HasOpened) = (AdLoadState.Showing, false);
        next.Show(OnReward);
        Run(Watch(next));
        return true;
    }

    /// <summary>20, 40, 60, 80 and 100 seconds after the first five failures in a row, and then no more.</summary>
    float GetDelayForReloadingAfterFail()
    {
        float delay = adFailedRetryCounter > maxAdFailedRetryCount ? NoMoreRetries : adFailedRetryDelay * adFailedRetryCounter * 2;
        Log.Info($"{Kind} ad: delay of the next try {delay}");
        return delay;
    }

    Steps Load(float delay)
    {
        yield return Wait.Seconds(delay);
        ad?.Destroy();
        ad = null;
        if (!AdsHandler.Instance.MayRequestAds)
        {
            adLoadState = AdLoadState.None;
            yield break;
        }
        (IFullScreenAd? Ad, string? Error)? answer = null;
        Ask(AdsHandler.Instance.adData.useTestAds ? TestUnit : adData.AdID, (loaded, error) => answer ??= (loaded, error));
        yield return Wait.Until(() => answer != null, LongestLoad);
        var (next, failure) = answer ?? (null, "no answer in time");
        if (next == null || failure != null)
        {
            Log.Error($"{Kind} ad failed to load an ad with error : {failure}");
            OnFailed();
            yield break;
        }
        (ad, adLoadState, adFailedRetryCounter) = (next, AdLoadState.Loaded, 0);
        Log.Info($"{Kind} ad loaded with response : {next.ResponseInfo}");
        next.Happened += OnHappened;
    }

    Steps Watch(IFullScreenAd shown)
    {
        yield return Wait.Until(() => HasOpened || !IsOnScreen, LongestOpening);
        if (IsOnScreen && !HasOpened)
        {
            shown.Destroy();
            OnHappened(AdEvent.FailedToOpen, "nothing was seen of it");
        }
        yield return Wait.Until(() => !IsOnScreen, LongestShow);
        if (!IsOnScreen) yield break;
        shown.Destroy();
        OnHappened(AdEvent.Closed, "");
    }

    void OnHappened(AdEvent what, string more)
    {
        if (what is AdEvent.Closed or AdEvent.FailedToOpen && !IsOnScreen) return;
        AdTexts.Tell($"{Kind} ad", what, more);
        if (what == AdEvent.Opened)
        {
            HasOpened = true;
            AdsHandler.Instance.OnAdOpened();
        }
        else if (what == AdEvent.Closed)
        {
            AdsHandler.Instance.OnAdClosed();
            adLoadState = AdLoadState.None;
            Log.Info($"{Kind} Ad full screen content closed.");
            LoadAfter(SecondsAfterClosing);
        }
        else if (what == AdEvent.FailedToOpen)
        {
            if (HasOpened) AdsHandler.Instance.OnAdClosed();
            OnFailed();
        }
    }

    void OnFailed()
    {
        adLoadState = AdLoadState.Failed;
        adFailedRetryCounter++;
        LoadAfter(GetDelayForReloadingAfterFail());
    }
}
