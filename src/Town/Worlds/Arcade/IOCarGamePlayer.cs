using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Arcade;

/// <summary>The child's car, which follows the finger up and down.</summary>
[NeedsCollider]
public sealed class IOCarGamePlayer : Component, IUpdates, ISteered
{
    const float StartsLeftBy = 5.5f, WaitsLeftBy = 4.5f;

    /// <summary>How fast it follows: the part of the rest of its way that it would go in a second.</summary>
    public float speed = 8;

    [Own] IOCar_MiniGame? controller;
    bool isPointerDown;
    Vector3 targetPosition;

    public Vector3 Position => Node.Position;

    Bounds Road => controllerCollider.Bounds;

    Collider controllerCollider => controller!.Collider;

    public void init(IOCar_MiniGame panel)
    {
        controller = panel;
        PlaceLeftBy(StartsLeftBy);
        Node.Position -= Vector3.UnitZ;
    }

    public void OnGameReset()
    {
        isPointerDown = false;
        PlaceLeftBy(WaitsLeftBy);
    }

    public void OnPointerDown(Vector2 point)
    {
        isPointerDown = true;
        OnDrag(point);
    }

    public void OnDrag(Vector2 point) => targetPosition = Position.SetY(Math.Clamp(point.Y, Road.Bottom, Road.Top));

    public void OnPointerUp() => isPointerDown = false;

    public void Update()
    {
        if (isPointerDown && controller is { IsPlaying: true })
            Node.Position = Vector3.Lerp(Position, targetPosition, Math.Clamp(Stage.TickSeconds * speed, 0, 1));
    }

    void PlaceLeftBy(float way) => Node.Position = new(Road.Centre - Vector2.UnitX * way, Position.Z);
}
