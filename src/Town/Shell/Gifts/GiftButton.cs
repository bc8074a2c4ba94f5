using Wuvi.Shell.Screens;

namespace Wuvi.Shell.Gifts;

/// <summary>The present on the home screen. It opens the calendar, and hops while a gift is waiting there.</summary>
public sealed class GiftButton : Button, IUpdates
{
    /// <summary>The gifts of the week.</summary>
    [Own] public RewardList rewardList = null!;

    DateTime readyAt;

    public void Update()
    {
        // A reset begins the calendar anew.
        if (ScreenManager.instance.CurrentScreen is ResetQuestion) LookAtCalendar();
        if (Town.Current.Now >= readyAt) Get<Animator>()!.Play("ready");
    }

    protected override void Awake()
    {
        LookAtCalendar();
        Clicked += LoadDailyRewardScreen;
    }

    void LookAtCalendar() => readyAt = new GiftCalendar(rewardList).ReadyAt;

    static void LoadDailyRewardScreen() => ScreenManager.Open<DailyRewardScreen>("DailyReward");
}
