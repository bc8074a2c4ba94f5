/*
 * Fills both labels from the town's clock when the sheet is set up; they keep that date until
 * SetDate is called again.
 */
using Wuvi.Services;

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
        SetDate();
    }

    public void SetDate()
    {
        var today = Town.Current.Now;
        dateText.text = $"{today.Day}";
        // Each day gives a key for the translated text and a short English word handed over with
        // it. The last case can only be Sunday, as the other six days are named.
        var (key, english) = today.DayOfWeek switch
        {
            DayOfWeek.Monday => ("monday", "MON"),
            DayOfWeek.Tuesday => ("tuesday", "TUE"),
            DayOfWeek.Wednesday => ("wednesday", "WED"),
            DayOfWeek.Thursday => ("thursday", "THURS"),
            DayOfWeek.Friday => ("friday", "FRI"),
            DayOfWeek.Saturday => ("saturday", "SAT"),
            _ => ("sunday", "SUN"),
        };
        dayText.text = LocalizationManager.Instance.GetText(key, english);
    }
}
