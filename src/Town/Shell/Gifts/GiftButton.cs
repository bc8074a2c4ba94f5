namespace Wuvi.Shell.Gifts;

/// <summary>The present on the home screen. It opens the calendar, and hops while a gift is waiting there.</summary>
public sealed class GiftButton : Button, IUpdates
{
    /// <summary>The gifts.</summary>
    [Own] public RewardList rewardList = null!;

    DateTime readyAt;

    public void Update()
    {
        if (Town.Current.Now >= readyAt) Get<Animator>()!.Play("ready");
    }

    protected override void Awake()
    {
        readyAt = new GiftCalendar(rewardList).ReadyAt;
        Clicked += LoadDailyRewardScreen;
    }

    static void LoadDailyRewardScreen() => ScreenManager.Open<DailyRewardScreen>("DailyReward");
}
