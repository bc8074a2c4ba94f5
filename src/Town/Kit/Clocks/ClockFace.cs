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
