namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>Stairs on wheels before a plane. On their steps people stand.</summary>
public sealed class IOTrolley_Stairs : RollsOnRail
{
    /// <summary>A wall that goes with the stairs.</summary>
    [Own] public IEWall? wall;

    /// <summary>The depth of the wall that goes with the stairs.</summary>
    public float wallZ;

    public override void Init()
    {
        base.Init();
        id = ID.TROLLEY_STAIRS;
        if (wall != null) wall.Node.Position = wall.Node.Position.SetZ(wallZ);
    }
}
