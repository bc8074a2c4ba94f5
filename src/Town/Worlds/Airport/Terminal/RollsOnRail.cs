using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>
/// A part of a fixed thing that a finger rolls sideways between two marks, with all that is on it. It is found again where it was left.
/// </summary>
public abstract class RollsOnRail : IObject
{
    /// <summary>The ends of the way of its pivot.</summary>
    [Own] public Node leftLimit = null!, rightLimit = null!;

    [Own] RollingWheels wheels = null!;

    float leftLimitX => leftLimit.Position.X;

    float rightLimitX => rightLimit.Position.X;

    public override void Init()
    {
        isStatic = true;
        wheels = Node.GetOrAddComponent<RollingWheels>();
        onReleaseFilter.AddInteractors(ID.GROUND, ID.CHARACTER, ID.GAP);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!IsSelected) return;
        float finger = (iSystem.iInputSystem?.GetCurrentWorldPosition(draggingPointerId) ?? touchPoint).X;
        float way = (finger + offset.X - Position.X) * speedMultiplier.X * Stage.TickSeconds;
        if (Math.Abs(way) > 0.01f) wheels.Sound();
        RollTo(Position.X + way);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) == null) return null;
        PlayPickSound();
        return this;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        iSystem.iInputSystem?.AutoScroll();
        return this;
    }

    /// <summary>It follows the finger in every tick.</summary>
    public override void AutoScrolled() { }

    /// <summary>Its place comes back; what is on it saves itself.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Position() is { } place) RollTo(place.X);
    }

    void RollTo(float x)
    {
        GroundShadow.TakeAlong(Node);
        Position = Position.SetX(Holding.Between(x, leftLimitX, rightLimitX));
    }
}
