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
