using System.Globalization;

namespace Wuvi.Services.Ads;

/// <summary>Films that earn something when they are seen to their end.</summary>
public class RewardedAdViewer : FullScreenAdViewer<RewardedAdViewer>
{
    /// <summary>Whoever asks for a film listens for that one film only.</summary>
    public event Action? OnRewardEarned;

    protected override string Kind => "Rewarded";

    protected override string TestUnit => HouseNetwork.TestUnit;

    protected override float LongestShow => 30;

    public virtual void StartLoadingAd() => this.WaitUntilAndInvoke(() => AdsHandler.Instance.IsInitialized, LoadRewardedAd);

    public virtual void LoadRewardedAd()
    {
        if (State != AdLoadState.Loading && !IsOnScreen && AdsHandler.IsNetworkReachable) StartLoading(0);
    }

    /// <summary>A negative delay means never.</summary>
    public void LoadRewardedAd(float delay)
    {
        if (State != AdLoadState.Loading && delay >= 0 && AdsHandler.IsNetworkReachable) StartLoading(delay);
    }

    public virtual bool ShowRewardedAd()
    {
        if (!IsOnScreen) ForgetListeners();
        return Show();
    }

    public void OnRewardEarnedCallback()
    {
        var listeners = OnRewardEarned;
        OnRewardEarned = null;
        adLoadState = AdLoadState.Rewarded;
        listeners?.Invoke();
    }

    protected override void Ask(string unit, Action<IFullScreenAd?, string?> answer) =>
        AdsHandler.Instance.Network.LoadRewarded(unit, answer);

    protected override void LoadNow() => LoadRewardedAd();

    protected override void LoadAfter(float delay) => LoadRewardedAd(delay);

    protected override void OnReward(string type, double amount)
    {
        if (State != AdLoadState.Showing) return;
        Log.Info($"User has earned the reward. Reward type : {type} Reward amount : {amount.ToString(CultureInfo.InvariantCulture)}");
        OnRewardEarnedCallback();
    }

    /// <summary>Who has left a film early must not earn by the next one.</summary>
    protected void ForgetListeners() => OnRewardEarned = null;
}
