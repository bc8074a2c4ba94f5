/*
 * Checks the order of work within a tick and the life of tasks that wait on nodes. Tasks are
 * iterators that yield waits: Noting writes down when one begins, ends and clears up, and the
 * tests compare that diary after ticking, stopping, hiding or destroying. Busy keeps a similar
 * diary for a component, and other tests use it to see pointers, updates and disabling.
 */
namespace Wuvi.Tests.Engine;

public class TimeTests
{
    readonly Stage stage = Fixtures.BareStage();
    readonly List<string> diary = [];

    /// <summary>
    /// The node is destroyed before the tick, yet it gets the whole tick and is gone only at its
    /// end. The template names Busy and its Note method in text, so renaming either must change the
    /// JSON too.
    /// </summary>
    [Fact]
    public void A_tick_is_pointers_updates_tasks_animators_late_steps_and_removal()
    {
        var content =
            Fixtures.Content(("test/busy.json", """{ "Busy": {}, "clips": { "idle": { "events": [[0, "Note", "animator"]] } } }"""));
        var own = Fixtures.BareStage(content);
        var busy = content.FindTemplate("test/busy")!.Instantiate(own.Root).Get<Busy>()!;
        own.Pointers.Scene = busy;
        own.Pointers.Press(Pointer.Mouse, new(5, 5));
        busy.After(Wait.Frame, () => busy.Note("task"));
        busy.Node.Destroy();
        own.Tick();
        Assert.Equal(["pointer", "update", "task", "animator", "late", "gone"], busy.Diary);
    }

    /// <summary>
    /// Sixty ticks make a second: 2.5 seconds are 150 ticks, and 0.01, only 0.6 of a tick, still
    /// takes one.
    /// </summary>
    [Theory]
    [InlineData(0.01f, 1)]
    [InlineData(0.2f, 12)]
    [InlineData(2.5f, 150)]
    public void The_first_stretch_runs_at_once_and_seconds_are_whole_ticks(float seconds, int ticks)
    {
        var task = stage.Root.Run(Noting("a", Wait.Seconds(seconds)));
        Assert.Equal(["a begins"], diary);
        stage.Tick(ticks - 1);
        Assert.True(task.IsRunning);
        stage.Tick();
        Assert.False(task.IsRunning);
    }

    /// <summary>
    /// In the first tick "often" resumes and waits anew, which puts it behind the other two. In the
    /// second, "once" ends first, so "after", next in line, can end in that same tick.
    /// </summary>
    [Fact]
    public void Tasks_resume_in_the_order_in_which_they_began_to_wait()
    {
        stage.Root.Run(Noting("often", Wait.Frame, Wait.Frame));
        var once = stage.Root.Run(Noting("once", Wait.Until(() => stage.Frame == 2)));
        stage.Root.Run(Noting("after", Wait.For(once)));
        stage.Tick(2);
        Assert.Equal(["once ends", "after ends", "often ends"], diary.Where(line => line.EndsWith("ends")));
    }

    [Theory]
    [InlineData("stopped")]
    [InlineData("hidden")]
    [InlineData("destroyed")]
    public void A_waiting_task_ends_with_its_node_and_clears_up(string how)
    {
        var parent = new Node("parent", stage.Root);
        // Calling Noting runs none of its body yet, so "outer begins" is written before "inner
        // begins" although the inner call is evaluated first.
        var task = new Node("owner", parent).Run(Noting("outer", Wait.For(Noting("inner", Wait.Seconds(9)))));
        if (how == "stopped") task.Stop();
        else if (how == "hidden") parent.SetActive(false);
        else
        {
            // Stopping and hiding end the task at once, but destroying takes effect only with the
            // tick.
            parent.Destroy();
            stage.Tick();
        }
        Assert.Equal(["outer begins", "inner begins", "inner clears up", "outer clears up"], diary);
        Assert.False(task.IsRunning);
    }

    /// <summary>
    /// Hiding the node cannot cut the task off in the middle of a step; it ends at the yield, where
    /// only the finally block still runs.
    /// </summary>
    [Fact]
    public void A_task_that_hides_its_own_node_runs_on_to_its_next_wait()
    {
        var node = new Node("owner", stage.Root);
        node.Run(HideAndGoOn());
        stage.Tick(3);
        Assert.Equal(["still running", "clears up"], diary);

        Steps HideAndGoOn()
        {
            try
            {
                node.SetActive(false);
                diary.Add("still running");
                yield return Wait.Frame;
                diary.Add("never");
            }
            finally
            {
                diary.Add("clears up");
            }
        }
    }

    /// <summary>
    /// "ends" is written only if all waits are over, while "clears up" also comes when the task is
    /// ended at a yield. Tests tell the two endings apart by this.
    /// </summary>
    Steps Noting(string name, params Wait[] waits)
    {
        diary.Add($"{name} begins");
        try
        {
            foreach (var wait in waits) yield return wait;
            diary.Add($"{name} ends");
        }
        finally
        {
            diary.Add($"{name} clears up");
        }
    }
}

public sealed class Busy : Component, IPointerHandler, IUpdates, ILateUpdates
{
    public List<string> Diary { get; } = [];

    public void Note(string what) => Diary.Add(what);

    public void OnPointerDown(Pointer pointer) => Note("pointer");

    public void OnDrag(Pointer pointer) => Note($"drag {pointer.Id} by {pointer.Delta.X}");

    public void OnPointerUp(Pointer pointer) => Note($"up {pointer.Id}");

    public void Update() => Note("update");

    public void LateUpdate() => Note("late");

    /// <summary>
    /// Comes both when the node or one above it is made inactive and when it is destroyed.
    /// </summary>
    protected override void OnDisable() => Note("gone");
}
