using SkiaSharp;

namespace Wuvi.Engine.Drawing;

/// <summary>Looks at the scenes from its node's place.</summary>
public sealed class Camera : Component
{
    /// <summary>The size at which one drawing unit is one unit of the view.</summary>
    public const float NormalSize = 5.76f;

    /// <summary>Half the height of what it sees.</summary>
    [Span] public float orthographicSize = NormalSize;

    /// <summary>Whether the window shows what it sees; other cameras only take photographs.</summary>
    public bool isMain;

    public static Matrix3x2 OverlayToView { get; } = Looking(Vector2.Zero, NormalSize);

    public Matrix3x2 WorldToView => Looking(Node.Position.AsVector2(), orthographicSize);

    /// <summary>Width and height of what it sees.</summary>
    public Vector2 Size => Units.View * (2 * orthographicSize / Units.View.Y);

    public static Vector2 ViewToOverlay(Vector2 view) => Units.ToWorld(view - Units.View / 2);

    /// <summary>From (0, 0) at the lower left to (1, 1) at the upper right.</summary>
    public static Vector2 ViewToViewport(Vector2 view) => new(view.X / Units.View.X, 1 - view.Y / Units.View.Y);

    public Vector2 ViewToWorld(Vector2 view) => Node.Position.AsVector2() + ViewToOverlay(view) * (orthographicSize / NormalSize);

    public Vector2 ToView(Vector2 world) => Vector2.Transform(world, WorldToView);

    public Vector2 WorldToViewport(Vector2 world) => ViewToViewport(ToView(world));

    /// <summary>The middle of what it sees, without the interface, as pixels. Needs no window.</summary>
    /// <param name="only">With this, nothing else is in the picture than what hangs under it.</param>
    public SKImage Photograph(int width, int height, Node? only = null)
    {
        var picture = new Picture();
        picture.AddScenes(Stage, WorldToView, only);
        return PaperPainter.Paint(picture, width, height);
    }

    /// <summary>Whatever goes along with it, such as a drawer, belongs to the interface, and is as bright at night.</summary>
    protected override void Awake() => Node.Shines = true;

    protected override void OnEnable()
    {
        if (isMain) Stage.Camera = this;
    }

    static Matrix3x2 Looking(Vector2 at, float size)
    {
        float scale = Units.View.Y / (2 * size);
        return Matrix3x2.CreateTranslation(-at) * Matrix3x2.CreateScale(scale, -scale) * Matrix3x2.CreateTranslation(Units.View / 2);
    }
}
