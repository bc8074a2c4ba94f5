namespace Wuvi.Kit.Toys;

/// <summary>The arrow to the next robot.</summary>
public sealed class FrontButton : RobotArrow
{
    protected override int Way => 1;
}
