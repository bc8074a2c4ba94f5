namespace Wuvi.Engine.Tree;

/// <summary>A change to a node's picture only, about the node's own place.</summary>
public struct Pose
{
    public static readonly Pose Rest = new() { Stretch = Vector2.One, Alpha = 1 };

    public Vector2 Move;
    public Vector2 Stretch;

    /// <summary>Degrees against the clock.</summary>
    public float Turn;

    /// <summary>The point that stays in its place while the rest turns and stretches about it.</summary>
    public Vector2 About;

    public float Alpha;

    /// <summary>Added to the depth at which the node is drawn.</summary>
    public float Depth;

    internal readonly Matrix3x2 Before(in Matrix3x2 outer) =>
        Turn == 0 && Move == default && Stretch == Vector2.One ? outer
        : About == default ? Compose(Stretch, Turn, Move) * outer
        : Matrix3x2.CreateTranslation(-About) * Compose(Stretch, Turn, Move + About) * outer;

    internal static Matrix3x2 Compose(Vector2 scale, float degrees, Vector2 move)
    {
        var (sin, cos) = degrees == 0 ? (0f, 1f) : MathF.SinCos(float.DegreesToRadians(degrees));
        return new(scale.X * cos, scale.X * sin, -scale.Y * sin, scale.Y * cos, move.X, move.Y);
    }
}
