namespace Wuvi.Engine.Drawing;

/// <summary>Drawings and the view are measured in drawing units, y down; the world in hundreds of them, y up.</summary>
public static class Units
{
    public const float PerWorldUnit = 100;

    /// <summary>How much nearer each layer of a drawing lies than the one before.</summary>
    public const float LayerDepth = 0.08f;

    /// <summary>The picture, whatever the window.</summary>
    public static readonly Vector2 View = new(2048, 1152);

    public static Vector2 ToWorld(Vector2 drawn) => new(drawn.X / PerWorldUnit, -drawn.Y / PerWorldUnit);

    public static Vector2 ToDrawing(Vector2 world) => new(world.X * PerWorldUnit, -world.Y * PerWorldUnit);
}
