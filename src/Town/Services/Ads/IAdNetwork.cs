namespace Wuvi.Services.Ads;

/// <summary>What an advertisement tells of itself.</summary>
public enum AdEvent { Loaded, FailedToLoad, Paid, ImpressionRecorded, Clicked, Opened, Closed, FailedToOpen }

/// <summary>What the town asks of its first advertising network. Every answer comes in a tick, never from another thread.</summary>
public interface IAdNetwork
{
    /// <summary>Whether there is a way to its advertisements.</summary>
    bool IsReachable { get; }

    /// <summary>The answer names its adapters, each with 1 if it is ready, else 0.</summary>
    void Initialize(bool isChildDirected, Action<IReadOnlyDictionary<string, int>> whenDone);

    /// <summary>The answer is an advertisement or an error.</summary>
    void LoadInterstitial(string unit, Action<IFullScreenAd?, string?> answer);

    /// <summary>Loads one that earns a reward. The answer is an advertisement or an error.</summary>
    void LoadRewarded(string unit, Action<IFullScreenAd?, string?> answer);

    /// <param name="size">Width and height in the view's units.</param>
    IBannerView CreateBanner(string unit, Vector2 size, AdPosition position);

    /// <summary>The back button belongs to whatever it shows on the full screen; false when that is nothing.</summary>
    bool OnBack();
}

/// <summary>One advertisement that covers everything, for one showing.</summary>
public interface IFullScreenAd
{
    /// <summary>The text says more: an error, or value and currency.</summary>
    event Action<AdEvent, string>? Happened;

    string ResponseInfo { get; }

    bool CanShow { get; }

    /// <param name="earned">Hears the reward's kind and amount, if the advertisement has one and is seen to its end.</param>
    void Show(Action<string, double>? earned);

    /// <summary>It is gone at once, and tells nothing more.</summary>
    void Destroy();
}

/// <summary>A strip at an edge of the view, hidden until it is shown.</summary>
public interface IBannerView
{
    event Action<AdEvent, string>? Happened;

    /// <summary>Width and height in the view's units.</summary>
    Vector2 Size { get; }

    void Load();

    void Show();

    void Hide();

    void Destroy();
}
