using Wuvi.Kit.Ways;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A toy car that a finger rolls along the floor or a shelf. It is never lifted.</summary>
public sealed class IOCar : IOSimple
{
    [Own] RollingWheels wheels = null!;

    public override void Init()
    {
        onReleaseFilter.AddInteractors(ID.GROUNDSURFACE, ID.GROUND, ID.GAP);
        speedMultiplier.Y = 0;
        wheels = Node.GetOrAddComponent<RollingWheels>();
    }

    /// <summary>It keeps its holder and its depth.</summary>
    public override void OnSelected() { }

    /// <summary>Pushed off the end of a shelf or a cart, it no longer belongs to that.</summary>
    public override void OnReleased()
    {
        if (Parent is { } holder && (Position.X < holder.Left || Position.X > holder.Right)) SetParent(null);
        base.OnReleased();
    }

    /// <summary>It follows the finger in every tick, and never up.</summary>
    public override void AutoScrolled() { }

    public override void OnMoved(Vector2 moveVector)
    {
        base.OnMoved(moveVector);
        if (IsSelected && Math.Abs(moveVector.X) > 0.01f) wheels.Sound();
    }
}
