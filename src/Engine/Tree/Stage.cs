namespace Wuvi.Engine.Tree;

/// <summary>One running world: its trees, its clock, its chance. It needs no window, and any number can run side by side.</summary>
public sealed class Stage
{
    public const int TicksPerSecond = 60;
    public const float TickSeconds = 1f / TicksPerSecond;

    [ThreadStatic] static Stage? current;

    readonly Roster<IUpdates> updaters = new();
    readonly Roster<Animator> animators = new();
    readonly Roster<ILateUpdates> lateUpdaters = new();
    readonly List<Node> doomed = [];

    public Stage(ContentLibrary content, int seed)
    {
        Content = content;
        (Random, Glitter) = (new Random(seed), new Random(seed));
        Pointers = new Pointers();
        Root.Enter(this);
        Overlay.Enter(this);
        MakeCurrent();
    }

    /// <summary>The stage that this thread made or ticked last.</summary>
    public static Stage Current => current ?? throw new InvalidOperationException("no stage is open on this thread");

    internal static Stage? CurrentOrNone => current;

    /// <summary>The scenes, seen through <see cref="Camera"/>.</summary>
    public Node Root { get; } = new("root");

    /// <summary>The interface, drawn over the scenes; its origin is the middle of the view.</summary>
    public Node Overlay { get; } = new("overlay") { Shines = true };

    public Link<Camera> Camera { get; internal set; }

    /// <summary>The light of the scene that is seen; none is broad day.</summary>
    public Link<Daylight> Daylight { get; internal set; }

    /// <summary>Packages may come in during play; what is there stays.</summary>
    public ContentLibrary Content { get; set; }

    public Random Random { get; }

    /// <summary>The chance of what is only looked at: however many sparks there are, all else takes the same course.</summary>
    public Random Glitter { get; }

    public Journal Journal { get; } = new();

    public Pointers Pointers { get; }

    public Keyboard Keyboard { get; } = new();

    public Colliders Colliders { get; } = new();

    /// <summary>Where pictures go; none in tests.</summary>
    public IScreen? Screen { get; set; }

    /// <summary>Where sounds go; none plays on in silence.</summary>
    public ISpeaker? Speaker { get; set; }

    /// <summary>Sounds run on, but none is heard.</summary>
    public bool IsSilenced { get; set; }

    /// <summary>The overlay hides everything, so the scenes are not drawn.</summary>
    public bool IsCovered { get; set; }

    /// <summary>Nobody is watching: a window ticks as fast as it can.</summary>
    public bool IsHurrying { get; set; }

    public int Frame { get; private set; }

    public double Time => Frame / (double)TicksPerSecond;

    internal Scheduler Scheduler { get; } = new();

    internal Roster<Lamp> Lamps { get; } = new();

    public static int TicksIn(float seconds) => (int)MathF.Ceiling(seconds * TicksPerSecond - 0.001f);

    public void MakeCurrent() => current = this;

    public float RandomBetween(float low, float high) => low + Random.NextSingle() * (high - low);

    /// <summary>Work that must not hold up a picture. Without a screen it is done at once, so that tests stay repeatable.</summary>
    public Task<T> InBackground<T>(Func<T> work)
    {
        var task = new Task<T>(work);
        if (Screen == null) task.RunSynchronously();
        else task.Start();
        return task;
    }

    public Task InBackground(Action work) => InBackground(() =>
    {
        work();
        return true;
    });

    public void Tick()
    {
        MakeCurrent();
        Frame++;
        Pointers.Dispatch();
        Keyboard.Dispatch();
        foreach (var updater in updaters) Log.Guard(updater, static updater => updater.Update());
        Scheduler.Resume(Frame);
        foreach (var animator in animators) Log.Guard(animator, static animator => animator.Advance());
        foreach (var updater in lateUpdaters) Log.Guard(updater, static updater => updater.LateUpdate());
        for (int i = 0; i < doomed.Count; i++) doomed[i].Remove();
        doomed.Clear();
    }

    internal void Doom(Node node) => doomed.Add(node);

    internal void Enrol(Component component, bool live)
    {
        Enrol(updaters, component, live);
        Enrol(animators, component, live);
        Enrol(lateUpdaters, component, live);
        Enrol(Colliders.Live, component, live);
        Enrol(Pointers.Widgets, component, live);
        Enrol(Lamps, component, live);
    }

    static void Enrol<T>(Roster<T> roster, Component component, bool live) where T : class
    {
        if (component is not T member) return;
        if (live) roster.Add(member);
        else roster.Remove(member);
    }
}
