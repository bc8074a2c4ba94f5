namespace Wuvi.Kit.Water;

/// <summary>Water that runs from a spout for ever.</summary>
public sealed class LakeTap : IOSimple
{
    /// <summary>The water that runs.</summary>
    [Own] public Particles waterTap = null!;
}
