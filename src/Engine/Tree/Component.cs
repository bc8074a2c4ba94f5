namespace Wuvi.Engine.Tree;

/// <summary>
/// One ability of a node. Its public fields are its settings: content may set them and a copy takes them along.
/// Everything else is run-time state, which a copy begins afresh.
/// </summary>
public abstract class Component : IMortal
{
    bool isAwake;

    [field: Own]
    public Node Node { get; internal set; } = null!;

    public string Name => Node.Name;

    public Stage Stage => Node.Stage ?? throw new InvalidOperationException($"{Name} is a template and stands on no stage");

    public bool IsDestroyed => Node.IsDestroyed;

    public bool Enabled
    {
        get;
        set
        {
            field = value;
            RefreshLife();
        }
    } = true;

    /// <summary>Enabled, on an active node, on a stage.</summary>
    public bool IsLive { get; private set; }

    /// <summary>None when code has made it.</summary>
    public Origin? Origin { get; internal set; }

    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>Starts a timed task that belongs to this component's node.</summary>
    public TimedTask Run(Steps steps) => Node.Run(steps);

    /// <summary>Starts a timed task in the place of an earlier one, which ends first.</summary>
    public void RunAnew(ref TimedTask? task, Steps steps)
    {
        task?.Stop();
        task = Run(steps);
    }

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Logs an error once, with the file and line that describe this component or that field of it.</summary>
    public void Complain(string what, string field = "") =>
        Log.ErrorOnce(Origin?.Tell(this, what, Origin.Written(field)) ?? $"{Node} ({GetType().Name}): {what}");

    /// <summary>Says which of its settings do not fit together. Runs when content is read: on no stage, and it changes nothing.</summary>
    protected internal virtual void Check(SettingsCheck check) { }

    /// <summary>The creation hook: runs once, when the node comes onto a stage, active or not.</summary>
    protected virtual void Awake() { }

    protected virtual void OnEnable() { }

    protected virtual void OnDisable() { }

    internal void Wake()
    {
        if (isAwake) return;
        isAwake = true;
        for (int i = 0; i < Origin?.Mistakes.Count; i++) Log.ErrorOnce(Origin.Mistakes[i]);
        Log.Guard(this, static component => component.Awake());
    }

    internal void RefreshLife()
    {
        bool live = isAwake && Enabled && Node.ActiveInTree;
        if (live == IsLive) return;
        IsLive = live;
        Stage.Enrol(this, live);
        if (live) Log.Guard(this, static component => component.OnEnable());
        else Log.Guard(this, static component => component.OnDisable());
    }
}

/// <summary>A component that takes a step in every tick, after the pointer events.</summary>
public interface IUpdates
{
    void Update();
}

/// <summary>A component that takes a step at the end of every tick, after the animators have posed.</summary>
public interface ILateUpdates
{
    void LateUpdate();
}
