using Wuvi.Services;
using Wuvi.Services.Ads;
using Wuvi.Shell.Screens;

namespace Wuvi.Shell.Gifts;

/// <summary>
/// The week's seven boxes. Once today's is tapped the panel stays, unseen, through chest, journey and landing, and keeps every finger
/// and the back button from the town; touch comes back with its end, however that comes about.
/// </summary>
public sealed class DailyRewardScreen : UIScreen
{
    const float BurstSeconds = 0.5f;

    /// <summary>The gifts of the week.</summary>
    [Own] public RewardList rewardList = null!;

    /// <summary>A template with a <see cref="GiftDay"/> for each day.</summary>
    public List<Template> boxes = [];

    /// <summary>The places of the seven boxes, in the order of the days.</summary>
    [Place] public List<Vector2> places = [];

    /// <summary>Dims the scene behind calendar and chest.</summary>
    [Own] public Node backGround = null!;

    /// <summary>The panel on which the boxes stand.</summary>
    [Own] public Node rewardPanel = null!;

    /// <summary>Says that the gift is ready, or how long it takes.</summary>
    [Own] public Label showTimer = null!;

    /// <summary>Tells those who cannot read that the next gift comes after sleeping.</summary>
    [Own] public Node moon = null!;

    /// <summary>Two gifts for an advertisement; only there where a network can show one.</summary>
    [Own] public Button doubleRewardBtn = null!;

    /// <summary>Lies in front of the town's own buttons while a claim runs.</summary>
    [Own] public Blocker shield = null!;

    /// <summary>A template with a <see cref="GiftChest"/>.</summary>
    public Template chestRewardAnim = null!;

    GiftCalendar calendar = null!;
    [Own] GiftDay today = null!;
    DateTime readyAt;
    bool isReady;
    int secondsShown;

    bool IsClaiming => shield.IsLive;

    public override void Init()
    {
        calendar = new(rewardList);
        calendar.LogTimeCheck();
        readyAt = calendar.ReadyAt;
        foreach (var (day, (box, place)) in boxes.Zip(places).Index()) AddDay(day, box, place);
        shield.Node.SetActive(false);
        doubleRewardBtn.Node.SetActive(false);
        doubleRewardBtn.Clicked += () => Run(ProcessDoubleReward());
        showTimer.Node.Visible = !calendar.HasClockGoneBack;
        UIUpdate();
        Stage.Screen?.Prepare(Renderer.SpritesBelow(chestRewardAnim.Root));
    }

    public override void UIUpdate()
    {
        if (isReady) return;
        var left = readyAt - Town.Current.Now;
        if (left <= TimeSpan.Zero) EnableButton();
        else if (secondsShown != left.Seconds + 1)
        {
            secondsShown = left.Seconds + 1;
            showTimer.text = $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";
        }
    }

    public override bool OnBack() => IsClaiming || base.OnBack();

    void AddDay(int day, Template template, Vector2 place)
    {
        var box = template.Instantiate(rewardPanel, Node.ToWorld(new(place, -1))).Get<GiftDay>()!;
        box.Show(day, calendar);
        if (day == calendar.CurrentDay) today = box;
        box.Clicked += () =>
        {
            if (box == today && isReady) Run(ProcessReward(wantDoubleReward: false));
            else box.Rattle();
        };
    }

    void EnableButton()
    {
        (isReady, showTimer.Node.Visible, moon.Visible) = (true, true, false);
        showTimer.text = GetText("reward_ready", "Reward Ready");
        doubleRewardBtn.Node.SetActive(AdsHandler.Instance.HasRewardedAds(AdPlacements.Character)
            && calendar.CurrentDay != GiftCalendar.LastDay);
        today.Beckon();
    }

    Steps ProcessDoubleReward()
    {
        if (!AdsHandler.IsNetworkReachable) Tell(GetText("no_internet", "No internet connection found"));
        else if (!AdsHandler.Instance.ShowRewardedAd(AdPlacements.Character, out var viewer))
            Tell(GetText("try_after_some_time", "Please try again after some time"));
        else
        {
            bool isEarned = false;
            viewer.OnRewardEarned += () => isEarned = true;
            shield.Node.SetActive(true);
            yield return Wait.Until(() => !viewer.IsOnScreen);
            shield.Node.SetActive(false);
            if (isEarned) Run(ProcessReward(wantDoubleReward: true));
            else if (!viewer.HasOpened) Tell(GetText("try_after_some_time", "Please try again after some time"));
        }
    }

    Steps ProcessReward(bool wantDoubleReward)
    {
        shield.Node.SetActive(true);
        // A task of its own, so that the panel closes even when that fails.
        yield return Wait.For(Run(Claim(wantDoubleReward)));
        ScreenManager.SetScreen(null);
    }

    Steps Claim(bool wantDoubleReward)
    {
        var gifts = calendar.Claim(wantDoubleReward);
        doubleRewardBtn.Node.SetActive(false);
        today.Burst();
        yield return Wait.Seconds(BurstSeconds);
        rewardPanel.Show(false);
        var chest = chestRewardAnim.Instantiate(backGround, rewardPanel.Position).Get<GiftChest>()!;
        yield return Wait.For(chest.Present(gifts, isWeekly: calendar.CurrentDay == GiftCalendar.LastDay));
        var delivery = Get<GiftDelivery>()!;
        yield return Wait.For(delivery.SelectRandomScene());
        backGround.Show(false);
        yield return Wait.For(delivery.Place(gifts, calendar));
    }

    static void Tell(string message) => PluginManager.Instance.UI.showDialog("", message, [GetText("ok", "OK")], null);
}
