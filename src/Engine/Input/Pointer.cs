namespace Wuvi.Engine.Input;

/// <summary>A finger, or the mouse with its left button down, from its press to its release.</summary>
public sealed class Pointer(int id, Vector2 pressedAt, float pressure)
{
    /// <summary>The mouse; fingers count from 0.</summary>
    public const int Mouse = -1;

    public int Id => id;

    public float Pressure => pressure;

    /// <summary>Where it is now, in the view's units; it stays current between events.</summary>
    public Vector2 Position { get; internal set; } = pressedAt;

    /// <summary>How far it has come since its last event.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The game ended it, not the child: its release is no tap.</summary>
    public bool IsCancelled { get; internal set; }

    internal bool IsDragging { get; set; }

    internal Vector2 Reported { get; set; } = pressedAt;

    internal Link<Component> Handler { get; set; }
}

/// <summary>A component that is given pointers.</summary>
public interface IPointerHandler
{
    void OnPointerDown(Pointer pointer);

    void OnDrag(Pointer pointer);

    void OnPointerUp(Pointer pointer);

    /// <summary>Of the scene: whether something stands before that widget there, and is touched in its place.</summary>
    bool Hides(Widget widget, Vector2 at) => false;
}
