namespace Wuvi.Engine.Host;

/// <summary>Where the view lies in a window of any shape: as large as fits, in the middle.</summary>
public readonly record struct Letterbox(Vector2 Window)
{
    /// <summary>Pixels to a unit of the view.</summary>
    public float Scale => Math.Max(0.05f, Math.Min(Window.X / Units.View.X, Window.Y / Units.View.Y));

    public Vector2 Size => Vector2.Round(Units.View * Scale);

    public Vector2 Corner => Vector2.Truncate((Window - Size) / 2);

    public Vector2 ToView(Vector2 pixel) => (pixel - Corner) / Scale;
}
