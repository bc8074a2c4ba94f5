namespace Wuvi.Kit.Machines;

/// <summary>A spot on a fruit tree: now this fruit grows there, now that. What is picked winks if it can.</summary>
public sealed class IEFruitSpawner : RefillingSpot
{
    /// <summary>The fruits that can grow there; chance decides which.</summary>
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
