namespace Wuvi.Kit.Panels;

/// <summary>Up to four arrows that report in every tick while they are held. They hang under its node, which its game switches.</summary>
public sealed class MiniGameInputSystem : Component, IUpdates
{
    /// <summary>The arrows; a game has only those that it needs.</summary>
    [Own] public HoldButton? leftTrigger, rightTrigger, upTrigger, downTrigger;

    public event Action? leftPressedCallback, rightPressedCallback, upPressedCallback, downPressedCallback;

    public void Update()
    {
        Report(leftTrigger, leftPressedCallback, "Mini Game Test: Left Pressed");
        Report(rightTrigger, rightPressedCallback, "Mini Game Test: Right Pressed");
        Report(upTrigger, upPressedCallback, "Mini Game Test: Up Pressed");
        Report(downTrigger, downPressedCallback, "Mini Game Test: Down Pressed");
    }

    static void Report(HoldButton? trigger, Action? callback, string note)
    {
        if (trigger is not { IsHeld: true }) return;
        Log.Info(note);
        callback?.Invoke();
    }
}
