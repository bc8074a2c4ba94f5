namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>The tea trolley: it rolls sideways between two marks, and all that is on its trays goes along.</summary>
public class IOTrolly_Princess : IOSimple
{
    /// <summary>The two marks between which it rolls.</summary>
    [Own] public Node leftSide = null!, RightSide = null!;

    Vector3 initPos;

    /// <summary>It is a part of the room that only a finger moves.</summary>
    public override bool IsLoose => false;

    public override void Init()
    {
        id = ID.SIMPLE;
        onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, ID.GAP);
        speedMultiplier.Y = 0;
        initPos = Position;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsSelected) Position += Vector3.UnitX * (touchPoint.X + offset.X - Position.X) * speedMultiplier.X * Stage.TickSeconds;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        Get<Kit.Ways.RollingWheels>()?.Sound();
        return this;
    }

    /// <summary>Wherever it is put, it stays on its way.</summary>
    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        position = base.OnPositionUpdate(new(Math.Clamp(position.X, leftSide.Position.X, RightSide.Position.X), initPos.Y, initPos.Z));
        GroundShadow.Follow(Node, position.X - Position.X);
        return position;
    }

    [Saved("x")]
    float PlaceOnRail
    {
        get => Node.LocalPosition.X;
        set => Position = Node.Parent!.ToWorld(Node.LocalPosition.SetX(value));
    }
}
