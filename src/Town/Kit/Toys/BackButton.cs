namespace Wuvi.Kit.Toys;

/// <summary>The arrow to the robot before.</summary>
public sealed class BackButton : RobotArrow
{
    protected override int Way => -1;
}
