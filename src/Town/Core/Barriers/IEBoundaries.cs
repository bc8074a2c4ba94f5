namespace Wuvi.Core.Barriers;

public enum Direction { HORIZONTAL, VERTICAL }

/// <summary>A strip on which nothing may lie. Keep both its sides clear of other barriers, or things are passed to and fro.</summary>
public sealed class IEBoundaries : IEntity
{
    /// <summary>A little more than half of both sizes, so that the two no longer touch.</summary>
    const float Clearance = 0.55f;

    /// <summary>The way in which things are pushed off it.</summary>
    public Direction direction;

    /// <summary>The middle of the strip.</summary>
    public Vector2 Position => MainCollider.Bounds.Centre;

    public override void Init() => id = ID.BOUNDARIES;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject interactee)
    {
        // From box to box, for a pivot is seldom in the middle.
        var reach = interactee.InteracteeCollider.Bounds;
        var axis = direction == Direction.HORIZONTAL ? Vector2.UnitX : Vector2.UnitY;
        float distance = Vector2.Dot(reach.Centre - Position, axis);
        float clear = (distance > 0 ? Clearance : -Clearance) * Vector2.Dot(MainCollider.Bounds.Size + reach.Size, axis);
        // Where its own side is too narrow for it, the room's edge would hand it back for ever.
        if (!StaysInRoom(interactee, axis * (clear - distance))) clear = -clear;
        interactee.SlideAndRelease(interactee.Position + new Vector3(axis * (clear - distance), 0));
    }

    bool StaysInRoom(IObject thing, Vector2 way) => direction == Direction.HORIZONTAL
        ? thing.Left + way.X >= OwnFloor.leftLimit && thing.Right + way.X <= OwnFloor.rightLimit
        : thing.Bottom + way.Y >= OwnFloor.bottomLimit;
}
