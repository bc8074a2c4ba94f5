namespace Wuvi.Core.Entities;

// Where it is, and what follows whenever that changes.
public abstract partial class IObject
{
    const float LowestUnderCeiling = -20;

    protected Vector2 dragVector;
    protected float _offsetForTopObjects;

    float distanceCount;

    /// <summary>Writing it counts as moving: limits, hovering and bubbles follow. Writing <see cref="LocalPosition"/> does not.</summary>
    public Vector3 Position
    {
        get => Node.Position;
        set => Node.Position = OnPositionUpdate(value);
    }

    public Vector3 LocalPosition
    {
        get => Node.LocalPosition;
        set => Node.LocalPosition = value;
    }

    public override Vector3 PositionAfterSettingBottom(float bottomInWorld) => Position.SetY(bottomInWorld - FinalBox.Bottom);

    public virtual Vector3 OnPositionUpdate(Vector3 position)
    {
        if (iSystem?.Ceiling is { } ceiling and < float.PositiveInfinity)
            position.Y = Math.Min(Math.Max(position.Y, LowestUnderCeiling), PositionAfterSettingTop(ceiling + _offsetForTopObjects).Y);
        OnMoved((position - Position).AsVector2());
        return position;
    }

    public virtual void OnMoved(Vector2 moveVector)
    {
        if (isStatic) return;
        dragVector = moveVector;
        if (iSystem is { IsUnderwaterScene: true } && (distanceCount -= moveVector.LengthSquared()) < 0)
        {
            distanceCount = Stage.RandomBetween(0.5f, 1.5f);
            iSystem.SpawnBubble(Position);
        }
        if (IsSelected && !isInsideWater) ChooseHover();
    }

    /// <summary>For kinds that carry others: how much higher than itself the pile on it is.</summary>
    public virtual Steps CalculateOffsetForObjectsOnTop()
    {
        yield return Wait.Until(() => iSystem.IsReady);
        var carried = new Links<IEntity>(Node.GetAllBelow<IEntity>());
        yield return Wait.Seconds(1.5f);
        var pile = carried.Select(entity => entity.MainCollider).Where(MainCollider.IsOverlapping)
            .Aggregate(Bounds.Around(Position.AsVector2(), default), (range, box) => range.Joined(box.Bounds));
        _offsetForTopObjects = pile.Size.Y == 0 ? 0 : Math.Abs(pile.Size.Y - MainCollider.shape.Size.Y);
    }

    /// <summary>Leaves the depth alone: a holder may change it while the object is on its way.</summary>
    void PlaceAt(Vector2 place, bool isLocal)
    {
        if (isLocal) LocalPosition = new(place, LocalPosition.Z);
        else Position = new(place, Position.Z);
    }
}
