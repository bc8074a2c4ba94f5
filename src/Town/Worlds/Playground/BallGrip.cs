namespace Wuvi.Worlds.Playground;

/// <summary>
/// Keeps a finger that would take the ball from a player, or it would pull the room away. When that is lifted, it counts as a tap on the
/// area, however far it has pulled.
/// </summary>
public sealed class BallGrip : IObject
{
    /// <summary>Raised when the finger is lifted.</summary>
    public event Action? OnLetGo;

    public override void Init() => isStatic = true;

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        Node.GetAbove<PlayArea_Ball>()?.Squash(-0.8f);
        return base.OnPointerDown(point, pointerId);
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (base.OnPointerUp(point, pointerId) == null) return null;
        OnLetGo?.Invoke();
        return this;
    }

    /// <summary>It has counted already.</summary>
    public override bool OnTap(Vector2 point, int pointerId) => true;
}
