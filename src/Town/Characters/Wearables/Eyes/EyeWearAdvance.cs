namespace Wuvi.Characters.Wearables.Eyes;

/// <summary>Moving glasses that reach above the brow, and so are drawn in front of a hat.</summary>
public sealed class EyeWearAdvance : AnimatedEyeWear
{
    const float BeforeHats = -0.003f;

    protected override void ShowWorn(bool isWorn)
    {
        base.ShowWorn(isWorn);
        Node.Pose.Depth = isWorn ? BeforeHats : 0;
    }
}
