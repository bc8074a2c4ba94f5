/*
 * Drives a stack of nested iterators from wait to wait. Start runs the first step at once; Step
 * then hands a task that still runs to the stage's Scheduler, which asks IsDue and calls Step
 * again. A finish, a failure and an outside stop all go through Stop, and Unwind disposes what is
 * left on the stack.
 */
namespace Wuvi.Engine.Time;

/// <summary>An iterator that takes one step a tick at most. It ends with its node, and its <c>finally</c> blocks run then.</summary>
public sealed class TimedTask
{
    readonly Node owner;
    readonly Stack<Steps> nesting = new(1);
    Func<bool>? condition;
    int dueFrame;
    bool isStepping;

    TimedTask(Node owner) => this.owner = owner;

    public bool IsRunning { get; private set; }

    /// <summary>Ends a waiting task now, and one that is in the middle of a step at its next wait.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        owner.Tasks!.Remove(this);
        // In mid-step the iterators are still executing, so Step unwinds once they have returned.
        if (!isStepping) Unwind();
    }

    public override string ToString() => $"a task of {owner}";

    internal static TimedTask Start(Node owner, Steps steps)
    {
        var task = new TimedTask(owner);
        // The steps are not begun then, and the returned task reads as ended.
        if (owner.Stage == null || !owner.ActiveInTree) return task;
        task.IsRunning = true;
        task.nesting.Push(steps);
        (owner.Tasks ??= []).Add(task);
        task.Step();
        return task;
    }

    internal bool IsDue(int frame)
    {
        try
        {
            // The frame comes first, so a condition is not asked in the tick that set it.
            return frame >= dueFrame && (condition == null || condition());
        }
        catch (Exception failure)
        {
            Log.Error($"{this}: {failure}");
            Stop();
            return false;
        }
    }

    internal void Step()
    {
        isStepping = true;
        if (!Log.Guard(this, static task => task.RunToNextWait())) Stop();
        isStepping = false;
        if (IsRunning) owner.Stage!.Scheduler.Add(this);
        else Unwind();
    }

    void RunToNextWait()
    {
        while (nesting.TryPeek(out var steps) && IsRunning)
        {
            // Finished inner steps hand back to the outer ones within the same tick.
            if (!steps.MoveNext()) nesting.Pop().Dispose();
            else if (steps.Current.Inner is { } inner) nesting.Push(inner);
            else
            {
                condition = steps.Current.Condition;
                // A wait of 0 ticks set in frame 10 is due in 11.
                dueFrame = owner.Stage!.Frame + Math.Max(1, steps.Current.Ticks);
                return;
            }
        }
        Stop();
    }

    /// <summary>
    /// Innermost first; one that fails does not keep the outer ones from being disposed.
    /// </summary>
    void Unwind()
    {
        while (nesting.TryPop(out var steps)) Log.Guard(steps, static steps => steps.Dispose());
    }
}
