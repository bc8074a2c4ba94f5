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

    public T? Get<T>() where T : class => Node.Get<T>();

    /// <summary>Starts a timed task that belongs to this component's node.</summary>
    public TimedTask Run(Steps steps) => Node.Run(steps);

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>The creation hook: runs once, when the node comes onto a stage, active or not.</summary>
    protected virtual void Awake() { }

    protected virtual void OnEnable() { }

    protected virtual void OnDisable() { }

    internal void Wake()
    {
        if (isAwake) return;
        isAwake = true;
        Awake();
    }

    internal void RefreshLife()
    {
        bool live = isAwake && Enabled && Node.ActiveInTree;
        if (live == IsLive) return;
        IsLive = live;
        Stage.Enrol(this, live);
        if (live) OnEnable();
        else OnDisable();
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
