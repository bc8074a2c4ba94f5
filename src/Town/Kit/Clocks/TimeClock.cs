namespace Wuvi.Kit.Clocks;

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
