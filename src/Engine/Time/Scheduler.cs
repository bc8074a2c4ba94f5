namespace Wuvi.Engine.Time;

/// <summary>Resumes tasks in the order in which they began to wait.</summary>
sealed class Scheduler
{
    readonly List<TimedTask> waiting = [];

    public void Add(TimedTask task) => waiting.Add(task);

    public void Resume(int frame)
    {
        int count = waiting.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            var task = waiting[i];
            if (!task.IsRunning) continue;
            if (task.IsDue(frame)) task.Step();
            else waiting[kept++] = task;
        }
        waiting.RemoveRange(kept, count - kept);
    }
}
