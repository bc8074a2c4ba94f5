namespace Wuvi.Engine.Interface;

/// <summary>A piece of the interface that takes pointers inside its collider before the scene does, on the overlay or in a scene.</summary>
[NeedsCollider]
public abstract class Widget : Component, IPointerHandler
{
    bool IsOnOverlay => Node.IsWithin(Stage.Overlay);

    bool IsInFocus => Stage.Pointers.Foremost.Value is { } foremost
        ? Node.IsWithin(foremost)
        : Stage.Pointers.Focus.Value is not { } focus || Node.IsWithin(focus) || IsOnOverlay;

    public virtual void OnPointerDown(Pointer pointer) { }

    public virtual void OnDrag(Pointer pointer) { }

    public virtual void OnPointerUp(Pointer pointer) { }

    /// <summary>Where the middle of the widget is in the view.</summary>
    public Vector2 CentreInView => Vector2.Transform(
        Get<Collider>()!.Bounds.Centre, IsOnOverlay ? Camera.OverlayToView : Stage.Camera.Value!.WorldToView);

    /// <summary>A widget on a page can be hit only where the pages show.</summary>
    protected internal bool IsAt(Vector2 view) =>
        IsInFocus && Get<Collider>()!.Contains(ToOwnWorld(view)) && (Node.Parent?.GetAbove<ScrollPages>()?.IsAt(view) ?? true);

    internal bool IsInFrontOf(Widget other) =>
        IsOnOverlay != other.IsOnOverlay ? IsOnOverlay : Colliders.CompareNearness(Node, other.Node) < 0;

    protected Vector2 ToOwnWorld(Vector2 view) =>
        IsOnOverlay || Stage.Camera.Value is not { } camera ? Camera.ViewToOverlay(view) : camera.ViewToWorld(view);
}
