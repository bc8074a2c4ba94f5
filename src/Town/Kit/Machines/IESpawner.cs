namespace Wuvi.Kit.Machines;

/// <summary>Always offers the same thing again.</summary>
public sealed class IESpawner : RefillingSpot
{
    /// <summary>The thing that it offers.</summary>
    public Template spawnObjects = null!;

    protected override float Delay => 3;

    public override void Init()
    {
        id = ID.SIMPLE_PLATE;
        base.Init();
    }

    protected override Template Choose() => spawnObjects;
}
