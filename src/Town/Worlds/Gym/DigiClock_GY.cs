using Wuvi.Kit.Clocks;

namespace Wuvi.Worlds.Gym;

/// <summary>A digital clock on the wall, from 1 to 12, which tells morning from evening and answers taps.</summary>
public sealed class DigiClock_GY : IOTapTarget, IStartsAnew
{
    const float LookSeconds = 0.7f;

    /// <summary>What shows the time.</summary>
    [Own] public Label label = null!;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    int shownMinute = -1;

    public override void OnRegistered()
    {
        base.OnRegistered();
        Run(ClockFace.Repeat(LookSeconds, Spawn));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(tapSound);
        Squash(-2);
        return true;
    }

    /// <summary>"09 : 41 am".</summary>
    public string getTime() => ClockFace.WithHalf(Town.Current.Now);

    void Spawn()
    {
        if (shownMinute == ClockFace.MinuteOfDay) return;
        shownMinute = ClockFace.MinuteOfDay;
        label.text = getTime();
    }
}
