using Wuvi.Kit.Plants;

namespace Wuvi.Kit.Machines;

/// <summary>
/// A spot that is never empty for long: some seconds after its thing has been taken a new one grows there. It takes nothing itself.
/// </summary>
public abstract class RefillingSpot : IEntity, IUpdates
{
    const float GrowingSpeed = 2, Nearer = -0.1f;

    /// <summary>Where the thing hangs or lies; a third number is its depth.</summary>
    [Place] public Vector3 spawnPosition = new(0, 0, Nearer);

    readonly Crop crop;
    Link<IObject> offered;

    protected RefillingSpot() => crop = new(this);

    /// <summary>A new thing is on its way.</summary>
    public bool spawning { get; private set; }

    /// <summary>Seconds from the taking to the next thing.</summary>
    protected abstract float Delay { get; }

    protected abstract Template Choose();

    public override void Init() => Run(Spawn(0));

    public void Update()
    {
        if (iSystem != null && !spawning && offered.Value?.Parent != this) Run(Spawn(Delay));
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (crop.Release(child) && child is IObject thing) this.HopOutIfOnlyTapped(thing);
    }

    public virtual Steps Spawn(float seconds)
    {
        spawning = true;
        try
        {
            yield return seconds > 0 ? Wait.Seconds(seconds) : Wait.Frame;
            var thing = crop.Hang(Choose(), Node, 0);
            thing.LocalPosition = spawnPosition;
            offered = thing;
            Run(Grow(thing));
        }
        finally
        {
            spawning = false;
        }
    }

    Steps Grow(Link<IObject> grown) => IObject.Tween(GrowingSpeed * Stage.TickSeconds, progress =>
    {
        if (grown.Value is { } thing && thing.Parent == this) thing.LocalScale = new(Math.Clamp(Easing.EaseOutBack(0, 1, progress), 0, 1));
    });
}

/// <summary>Always offers the same thing again.</summary>
public sealed class IESpawner : RefillingSpot
{
    /// <summary>What it offers.</summary>
    public Template spawnObjects = null!;

    protected override float Delay => 3;

    public override void Init()
    {
        id = ID.SIMPLE_PLATE;
        base.Init();
    }

    protected override Template Choose() => spawnObjects;
}

/// <summary>A spot on a fruit tree: now this fruit grows there, now that. What is picked winks if it can.</summary>
public sealed class IEFruitSpawner : RefillingSpot
{
    /// <summary>What grows there, by chance.</summary>
    public List<Template> spawnObjects = [];

    Link<Animator> spawnAnimator;

    protected override float Delay => 4;

    public override void Init()
    {
        id = ID.EMPTY;
        base.Init();
    }

    public override Steps Spawn(float seconds)
    {
        spawnAnimator.Value?.RestartIfItHas("blink");
        return base.Spawn(seconds);
    }

    public override void OnChildAttached(IEntity child) => spawnAnimator = child.Node.GetBelow<Animator>();

    protected override Template Choose() => spawnObjects.GetRandomElement();

    protected override void Check(SettingsCheck check)
    {
        if (spawnObjects.Count == 0) check.Mistake(nameof(spawnObjects), "it has nothing to offer");
    }
}
