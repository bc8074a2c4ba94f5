namespace Wuvi.Engine.Time;

/// <summary>What a timed task yields. <c>Steps</c> is the short name of an iterator of these.</summary>
public readonly struct Wait
{
    /// <summary>The next tick.</summary>
    public static Wait Frame => default;

    internal int Ticks { get; private init; }

    internal Func<bool>? Condition { get; private init; }

    internal Steps? Inner { get; private init; }

    /// <summary>At least one tick, however short.</summary>
    public static Wait Seconds(float seconds) => new() { Ticks = Stage.TicksIn(seconds) };

    /// <summary>Asks once a tick, beginning with the next.</summary>
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };

    /// <summary>Asks once a tick, beginning with the next, and gives up after <paramref name="seconds"/>.</summary>
    public static Wait Until(Func<bool> condition, float seconds)
    {
        int left = Stage.TicksIn(seconds);
        return Until(() => condition() || --left <= 0);
    }

    /// <summary>Runs other steps as a part of this task; if they never wait, neither does the task.</summary>
    public static Wait For(Steps steps) => new() { Inner = steps };

    /// <summary>The end of another task, whether it finishes, is stopped or fails.</summary>
    public static Wait For(TimedTask task) => Until(() => !task.IsRunning);
}
