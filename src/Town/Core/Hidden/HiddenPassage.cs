namespace Wuvi.Core.Hidden;

/// <summary>A gap in the wall between the two parts of a <see cref="HiddenContinuous"/> scene.</summary>
public sealed class HiddenPassage : IOTapTarget
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        PlaySound("magical");
        (iSystem as HiddenContinuous)?.SwitchScene();
        return true;
    }
}
