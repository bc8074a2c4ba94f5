namespace Wuvi.Kit.Toys;

/// <summary>A skateboard: one person can stand on it, and rides along while it is pulled.</summary>
public class IOSkateBoard : IOSimple, IHidesSitter
{
    const float FeetBelow = 1, Shoes = 0.35f;

    /// <summary>From the rider's pivot to the middle of the board; a third number is how much farther back the rider is.</summary>
    [Span] public Vector3 restPoint;

    Link<IObject> child;
    Shape? empty;

    protected IObject? Rider => child;

    /// <summary>Nobody steps onto one that a child has put away.</summary>
    protected virtual bool CanBeRidden => Parent is null or IWater;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.SKATEBOARD;
        onReleaseFilter.RemoveInteractors(ID.CHARACTER_HAND);
        // A rider makes its box higher, and would push it under water.
        waterHeightOffset ??= WaterHeightOffset / Node.Scale.Y;
    }

    /// <summary>A finger on the rider's shoes means the board.</summary>
    public bool HidesSitterAt(Vector2 point) => TouchCollider.Contains(point) || point.Y < Bottom + Shoes;

    public override bool Suits(IObject thing) => thing.id == ID.CHARACTER;

    public override bool Accepts(IObject thing) => CanBeRidden && child.Value == null;

    public override float LowestFootOf(IObject thing) => Bottom - FeetBelow;

    protected override void Receive(IObject interactee)
    {
        var deck = MainCollider.Bounds.Centre;
        var place = Node.ToLocal(interactee.PositionAfterSettingBottom(deck.Y).SetX(deck.X)) - restPoint;
        interactee.SetParent(this);
        interactee.MoveTo(place.SetZ(-1 - restPoint.Z), isLocal: true);
        child = interactee;
        Stretch(interactee.Height);
    }

    /// <summary>With a rider it goes nowhere but onto the floor.</summary>
    public override bool GoesTo(IEntity holder) => (child.Value == null || holder.id is ID.GROUND or ID.WALL) && base.GoesTo(holder);

    /// <summary>With a rider it falls past tables, down to the floor.</summary>
    public override bool CanMeet(IEntity entity) =>
        (child.Value == null || entity is not IEGroundSurface { id: not ID.GROUND }) && base.CanMeet(entity);

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver != child.Value) return;
        child = null;
        MainCollider.shape = empty!;
    }

    /// <summary>Its box has the rider in it, so that both find room.</summary>
    void Stretch(float height)
    {
        empty = MainCollider.shape;
        var box = empty.Bounds;
        MainCollider.shape = Shape.Box(new Bounds(box.Min, box.Max + Vector2.UnitY * height));
    }
}
