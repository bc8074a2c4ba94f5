/*
 * Checks at Init that the destination scene exists, then lets a tap start the swing clip and a
 * delayed task that asks the game manager to walk there.
 */
using Wuvi.Shell.Travel;

namespace Wuvi.Core.Doors;

/// <summary>A room's door: a tap swings it open ("anim1") and leads into another scene.</summary>
public sealed class IODoorway : IOTapTarget
{
    const float SwingSeconds = 0.3f;

    /// <summary>The scene behind it.</summary>
    public string leadsTo = "";

    TimedTask? leaving;

    public override bool IsWayOut => true;

    public override void Init()
    {
        base.Init();
        if (!SceneLayout.Exists(Stage.Content, leadsTo))
            Complain($"it leads to \"{leadsTo}\", and there is no such scene", nameof(leadsTo));
        Get<Animator>()?.Play("anim0");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        // Further taps during those 0.3 seconds count as handled, but neither restart the clip nor
        // queue a second walk; once the task has run, a tap works again.
        if (leaving is { IsRunning: true }) return true;
        Get<Animator>()?.Play("anim1");
        leaving = LateExec(() => GameManager_2.Instance.WalkTo(leadsTo), Wait.Seconds(SwingSeconds));
        return true;
    }

    public void PlayDoorOpenSound() => PlaySound("wooddooropen");

    public void PlayDoorCloseSound() => PlaySound("wooddoorclose");
}
