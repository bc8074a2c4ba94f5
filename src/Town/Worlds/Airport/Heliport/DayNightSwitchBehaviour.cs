namespace Wuvi.Worlds.Airport.Heliport;

/// <summary>Beside the animator of a day and night switch: while one of these clips runs, the switch takes no taps.</summary>
public sealed class DayNightSwitchBehaviour : Component, IUpdates
{
    /// <summary>The clips in which day and night change.</summary>
    public List<string> states = [];

    bool isIn;

    public void Update()
    {
        var animator = Get<Animator>()!;
        bool isNowIn = !animator.HasEnded && animator.CurrentClip is { } clip && states.Contains(clip);
        if (isNowIn == isIn) return;
        isIn = isNowIn;
        if (isIn) OnStateEnter();
        else OnStateExit();
    }

    public void OnStateEnter() => Get<IODayNightSwitch>()!.CanTap = false;

    public void OnStateExit() => Get<IODayNightSwitch>()!.CanTap = true;
}
