namespace Wuvi.Kit.Clocks;

/// <summary>A clock's face: its hands, drawn as at twelve, sweep to the time that it is and go on from there.</summary>
public sealed class IOAnalogClock : IOTapTarget, IStartsAnew
{
    const float MostDegrees = 0.7f;

    /// <summary>The clock's hands; any may be left out.</summary>
    [Own] public Node? sec, minutes, hours;

    /// <summary>How many hours it is ahead, for the time in another country.</summary>
    public float Time;

    public override void Init()
    {
        base.Init();
        id = ID.CLOCK;
    }

    public override void IUpdate()
    {
        UpdateClock();
        base.IUpdate();
    }

    public void UpdateClock()
    {
        var now = Town.Current.Now;
        Sweep(sec, now.Second * 6);
        Sweep(minutes, now.Minute * 6);
        Sweep(hours, (now.Hour + Time + now.Minute / 60f) * 30);
    }

    /// <summary>The shorter way round. The hand belongs to its face, and leans with it when that is carried.</summary>
    static void Sweep(Node? hand, float degrees)
    {
        if (hand == null) return;
        float way = float.Ieee754Remainder(-degrees - hand.LocalTurn, 360);
        if (way != 0) hand.LocalTurn += Math.Clamp(way, -MostDegrees, MostDegrees);
    }
}
