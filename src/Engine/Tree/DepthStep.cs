namespace Wuvi.Engine.Tree;

/// <summary>
/// How near nodes are, in steps: two whose z differs by rounding only are as near, for the eye and for a finger. Of them the later one in
/// the tree is before the other.
/// </summary>
public static class DepthStep
{
    public const int Farthest = 1000, PerUnit = 10000;

    /// <summary>That of one step.</summary>
    public const float Size = 1f / PerUnit;

    /// <summary>It rises with the distance.</summary>
    public static int Of(float z) => (int)Math.Round(Math.Clamp(z, -Farthest, Farthest) * (double)PerUnit);
}
