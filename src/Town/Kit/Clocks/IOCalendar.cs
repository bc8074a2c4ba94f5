namespace Wuvi.Kit.Clocks;

/// <summary>A sheet with today's date.</summary>
public sealed class IOCalendar : IOTapTarget, IStartsAnew
{
    /// <summary>Shows the day of the month.</summary>
    [Own] public Label dateText = null!;

    /// <summary>Shows the day of the week.</summary>
    [Own] public Label dayText = null!;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        SetDate();
    }

    public void SetDate()
    {
        var today = Town.Current.Now;
        dateText.text = $"{today.Day}";
        dayText.text = today.DayOfWeek switch
        {
            DayOfWeek.Monday => "MON",
            DayOfWeek.Tuesday => "TUE",
            DayOfWeek.Wednesday => "WED",
            DayOfWeek.Thursday => "THURS",
            DayOfWeek.Friday => "FRI",
            DayOfWeek.Saturday => "SAT",
            _ => "SUN",
        };
    }
}
