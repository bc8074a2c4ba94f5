namespace Wuvi.Kit.Clocks;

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
