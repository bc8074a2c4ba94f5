using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Arcade;

/// <summary>The child's striker. While a finger is on the table, it comes to that height.</summary>
[NeedsCollider]
public sealed class Stricker : Component, IUpdates, ISteered
{
    /// <summary>How much of the way it makes in a second.</summary>
    public float speed = 10;

    [Own] IOAirHockeyGame controller = null!;

    /// <summary>Measured on the table, for that is still on its way when the first finger comes.</summary>
    Vector3 targetPosition;

    public Collider mainCollider => Get<Collider>()!;

    public Vector3 Position => Node.Position;

    public bool isPointerDown { get; private set; }

    public void init(IOAirHockeyGame game)
    {
        controller = game;
        Node.Position = Node.Position with { X = game.playePos.Position.X, Y = game.playePos.Position.Y };
        (isPointerDown, targetPosition) = (false, Node.LocalPosition);
    }

    public void OnPointerDown(Vector2 point)
    {
        OnDrag(point);
        isPointerDown = true;
    }

    public void OnDrag(Vector2 point)
    {
        if (controller == null) return;
        var (table, half) = (controller.Collider.Bounds, mainCollider.Bounds.Size.Y / 2);
        float y = Math.Clamp(point.Y, table.Bottom + half, table.Top - half);
        targetPosition = Node.Parent!.ToLocal(Position.SetY(y));
    }

    public void OnPointerUp() => isPointerDown = false;

    public void Update()
    {
        if (isPointerDown)
            Node.LocalPosition = Vector3.Lerp(Node.LocalPosition, targetPosition, Math.Clamp(Stage.TickSeconds * speed, 0, 1));
    }
}
