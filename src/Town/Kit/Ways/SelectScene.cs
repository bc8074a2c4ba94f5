namespace Wuvi.Kit.Ways;

/// <summary>A place that belongs to a robot that carries things. It does nothing by itself.</summary>
public sealed class SelectScene : IOTapTarget
{
    /// <summary>Tells it from others.</summary>
    public int diff;

    /// <summary>The robot to which the place belongs.</summary>
    public Link<Robot_LoadScene> robot;

    public override void Init() { }
}
