using System.Globalization;

namespace Wuvi.Shell.Gifts;

/// <summary>
/// Which gift is next and when, as the preferences tell. A gift is owed from the moment it is drawn until it lies in a saved room,
/// so a claim that is cut short is simply made again, and brings the same toy.
/// </summary>
public sealed class GiftCalendar
{
    public const int LastDay = 6;

    const string TimerKey = "Timer", DateKey = "Date", DayKey = "CurrentDay", WeekKey = "WeekCount", TimeFormat = "HH:mm:ss";
    const string SingleKey = "FirstReward", SecondKey = "SecondReward", FirstOfTwoKey = "Reward_1", SecondOfTwoKey = "Reward_2";

    static readonly DateTime BaseDate = new(2020, 3, 15);

    readonly RewardList rewardList;

    public GiftCalendar(RewardList rewardList)
    {
        this.rewardList = rewardList;
        CorrectWrongClock();
    }

    /// <summary>From 0 to <see cref="LastDay"/>.</summary>
    public int CurrentDay => LastDelivery == null ? 0 : Math.Clamp(Preferences.GetInt(DayKey, 0), 0, LastDay);

    public IObject WeeklyGift => rewardList.Weekly(WeekCount);

    /// <summary>After the cool-down or at midnight, whichever comes first.</summary>
    public DateTime ReadyAt => LastDelivery is { } last
        ? last.AddHours(Math.Min(rewardList.hours, 24 - last.TimeOfDay.TotalHours))
        : DateTime.MinValue;

    /// <summary>The last gift came on a day that is still to come.</summary>
    public bool HasClockGoneBack => LastDelivery?.Date > Town.Current.Now.Date;

    static Preferences Preferences => Town.Current.Preferences;

    static int WeekCount => LastDelivery == null ? 0 : Math.Max(0, Preferences.GetInt(WeekKey, 0));

    static DateTime? LastDelivery => TimeOnly.TryParseExact(
        Preferences[TimerKey]?.ToString(), TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
        ? BaseDate.AddDays(LastDate) + time.ToTimeSpan()
        : null;

    /// <summary>Below 0 with the clock of an empty battery, which may say 1970. The file may hold any number.</summary>
    static int LastDate => Math.Clamp(Preferences.GetInt(DateKey, 0), DayNum(DateTime.MinValue), DayNum(DateTime.MaxValue) - 1);

    bool AreTwoOwed => Drawn(SecondOfTwoKey) != null;

    /// <summary>As on the very first day: no box is ticked, and the first is ready.</summary>
    public static void BeginAnew() => Preferences.SetAll((TimerKey, null), (DateKey, null), (DayKey, 0), (WeekKey, 0));

    /// <summary>Tells the log why the gift is ready or not: the first thing to ask when a child misses one.</summary>
    public void LogTimeCheck()
    {
        Log.Info("Checking For Time Remaining for Upcoming Reward");
        if (LastDelivery is { } last)
            Log.Info(HasClockGoneBack ? "error with date"
                : last.Date < Town.Current.Now.Date ? "Day has passed" : "Same Day - configuring now");
        Log.Info(ReadyAt <= Town.Current.Now ? "New Reward is Ready" : "New Reward is not Ready");
    }

    /// <summary>Today's gifts, in the order in which they are to land.</summary>
    public List<IObject> Claim(bool wantDoubleReward) => CurrentDay == LastDay ? [WeeklyGift]
        : wantDoubleReward || AreTwoOwed ? [Draw(FirstOfTwoKey), Draw(SecondOfTwoKey)]
        : [Draw(SingleKey)];

    /// <summary>The first of the owed gifts is safe in its room. With the last one the calendar moves on.</summary>
    public void RewardDelivered()
    {
        if (CurrentDay != LastDay && Drawn(SecondOfTwoKey) is { } left)
        {
            Preferences.SetAll((SingleKey, left), (SecondKey, 0), (FirstOfTwoKey, null), (SecondOfTwoKey, null));
            return;
        }
        Log.Info("Making Next Button Ready for Clickable");
        var (weeks, day) = Math.DivRem(CurrentDay + 1, LastDay + 1);
        RememberDelivery((SingleKey, 0), (FirstOfTwoKey, null), (DayKey, day), (WeekKey, WeekCount + weeks));
    }

    /// <summary>A gift that came on a day far ahead counts as today's: it must not lock the others away for years.</summary>
    static void CorrectWrongClock()
    {
        if (LastDelivery > Town.Current.Now.AddDays(1)) RememberDelivery();
    }

    static void RememberDelivery(params ReadOnlySpan<(string, JsonNode?)> changes)
    {
        var now = Town.Current.Now;
        string time = now.ToString(TimeFormat, CultureInfo.InvariantCulture);
        Preferences.SetAll([.. changes, (TimerKey, time), (DateKey, DayNum(now))]);
    }

    static int DayNum(DateTime date) => (date.Date - BaseDate).Days;

    int? Drawn(string key) =>
        Preferences.GetInt(key, 0) is > 0 and var number && number <= rewardList.AllDaily.Count ? number : null;

    IObject Draw(string key)
    {
        int number = Drawn(key) ?? Town.Current.Stage.Random.Next(rewardList.AllDaily.Count) + 1;
        Preferences.Set(key, number);
        return rewardList.Daily(number);
    }
}
