namespace Wuvi.Core.Extensions;

/// <summary>Actions for later. Each is a timed task, and so ends with its component's node.</summary>
public static class BehaviourExtensions
{
    public static TimedTask After(this Component owner, Wait wait, Action? action) => owner.Run(Repeat(wait, action, 1));

    public static void Invoke(this Component owner, Action? action, float delay) => owner.After(Wait.Seconds(delay), action);

    public static TimedTask WaitUntilAndInvoke(this Component owner, Func<bool> condition, Action action) =>
        owner.After(Wait.Until(condition), action);

    /// <summary>Once it is certain that it has left its holder: a finger that only touches it takes it out, but puts it back.</summary>
    public static void OnceGone(this IEntity holder, IEntity leaver, Action action)
    {
        Link<IEntity> gone = leaver;
        holder.WaitUntilAndInvoke(() => gone.Value is not IObject { IsOnlyTouched: true }, () =>
        {
            if (gone.Value?.Parent != holder) action();
        });
    }

    /// <summary>
    /// Runs the action once and then <paramref name="count"/> times more, each after the delay; a negative count never ends.
    /// </summary>
    public static void InvokeContinuous(this Component owner, Action action, float delay, int count)
    {
        Log.Info($"Times: {count}");
        owner.Run(Repeat(Wait.Seconds(delay), action, count < 0 ? long.MaxValue : count + 1L));
    }

    /// <summary>
    /// Called in every tick: the task begins when the condition comes true, once, and is given up as soon as the condition is false again.
    /// </summary>
    public static void RunWhile<T>(this T owner, bool condition, ref TimedTask? task, Func<T, Steps> begin) where T : Component
    {
        if (condition) task ??= owner.Run(begin(owner));
        else
        {
            task?.Stop();
            task = null;
        }
    }

    static Steps Repeat(Wait wait, Action? action, long times)
    {
        while (times-- > 0)
        {
            yield return wait;
            action?.Invoke();
        }
    }
}
