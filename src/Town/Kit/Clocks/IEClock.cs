namespace Wuvi.Kit.Clocks;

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
