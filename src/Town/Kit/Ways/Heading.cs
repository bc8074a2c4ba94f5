namespace Wuvi.Kit.Ways;

/// <summary>Which way something faces that a finger pushes to and fro.</summary>
/// <param name="x">Where it is when the finger takes it.</param>
/// <param name="isRight">How it faces then.</param>
public struct Heading(float x, bool isRight)
{
    /// <summary>It turns round only after this way, for no finger is quite still.</summary>
    const float TurningWay = 0.15f;

    /// <summary>Whether it faces right now that it is there.</summary>
    public bool IsRightAt(float newX)
    {
        if (Math.Abs(newX - x) > TurningWay) (x, isRight) = (newX, newX > x);
        return isRight;
    }
}
