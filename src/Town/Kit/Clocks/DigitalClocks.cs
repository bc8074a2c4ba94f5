namespace Wuvi.Kit.Clocks;

/// <summary>How digital clocks write the time. They ask it often, and make a new text only for a new minute.</summary>
static class ClockFace
{
    /// <summary>"07", "41".</summary>
    public static string dualNumber(int number) => number < 10 ? $"0{number}" : $"{number}";

    /// <summary>From 1 to 12.</summary>
    public static int HourOf(DateTime now) => now.Hour % 12 == 0 ? 12 : now.Hour % 12;

    /// <summary>"07 : 41 pm".</summary>
    public static string WithHalf(DateTime now) =>
        $"{dualNumber(HourOf(now))} : {dualNumber(now.Minute)} {(now.Hour < 12 ? "am" : "pm")}";

    public static int MinuteOfDay => Town.Current.Now.Hour * 60 + Town.Current.Now.Minute;

    /// <summary>Calls <paramref name="show"/> at once, after a second and then again and again.</summary>
    public static Steps Repeat(float seconds, Action show)
    {
        show();
        yield return Wait.Seconds(1);
        while (true)
        {
            show();
            yield return Wait.Seconds(seconds);
        }
    }
}

/// <summary>A digital clock from 1 to 12 whose colon blinks.</summary>
public sealed class TimeClock : Component, IStartsAnew
{
    const float BlinkSeconds = 0.75f;

    /// <summary>What shows the time.</summary>
    [Own] public Label label = null!;

    bool blink;
    int shownMinute = -1;
    string withColon = "", withoutColon = "";

    /// <summary>"09 : 41", and every other time without the colon.</summary>
    public string getTime()
    {
        var now = Town.Current.Now;
        if (shownMinute != ClockFace.MinuteOfDay)
        {
            shownMinute = ClockFace.MinuteOfDay;
            var (hour, minute) = (ClockFace.dualNumber(ClockFace.HourOf(now)), ClockFace.dualNumber(now.Minute));
            (withColon, withoutColon) = ($"{hour} : {minute}", $"{hour}   {minute}");
        }
        return blink ? withoutColon : withColon;
    }

    protected override void OnEnable() => Run(ClockFace.Repeat(BlinkSeconds, Spawn));

    void Spawn()
    {
        label.text = getTime();
        blink = !blink;
    }
}

/// <summary>A bedside clock that tells morning from evening. It stays where it is.</summary>
public sealed class BedTimeClock : IOSimple, IStartsAnew
{
    const float LookSeconds = 0.7f;

    /// <summary>What shows the time.</summary>
    [Own] public Label label = null!;

    int shownMinute = -1;

    public override void Init()
    {
        base.Init();
        isStatic = true;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override void OnRegistered()
    {
        base.OnRegistered();
        Run(ClockFace.Repeat(LookSeconds, Show));
    }

    void Show()
    {
        if (shownMinute == ClockFace.MinuteOfDay) return;
        shownMinute = ClockFace.MinuteOfDay;
        label.text = ClockFace.WithHalf(Town.Current.Now);
    }
}

/// <summary>A plain clock from 0 to 23, such as a counter has: "21:05".</summary>
public sealed class IEClock : Component, IUpdates, IStartsAnew
{
    /// <summary>What shows the time.</summary>
    [Own] public Label timer = null!;

    int shownMinute = -1;

    public void Update()
    {
        if (shownMinute == ClockFace.MinuteOfDay) return;
        shownMinute = ClockFace.MinuteOfDay;
        timer.text = $"{shownMinute / 60}:{ClockFace.dualNumber(shownMinute % 60)}";
    }
}
