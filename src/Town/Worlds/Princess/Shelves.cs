namespace Wuvi.Worlds.Princess;

/// <summary>A shelf of the castle. Things keep away from its ends, and each new one stands in front of the others.</summary>
public class IEShelf_Princess : IEGroundSurface
{
    /// <summary>The part of its half width within which things are placed.</summary>
    public float placementRange = 0.8f;

    Link<IObject> iObject;

    public IEShelf_Princess() => localZ = -0.01f;

    /// <summary>Nobody stands between two boards, or is shut into a cupboard.</summary>
    public override bool Accepts(IObject thing) =>
        base.Accepts(thing) && !(thing.IsCharacter && Node.SelfAndAncestors().Any(above => above.Get<Compartment>() != null));

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child == objectPresent()) Remember(null);
    }

    public override float NearestX(IObject thing) => SetPlacementRange(thing.Position.X);

    /// <summary>The one thing that a kind chooses to remember.</summary>
    protected IObject? objectPresent() => iObject;

    protected void Remember(IObject? thing) => iObject = thing;

    /// <summary>How far above the shelf's upper edge a thing stands.</summary>
    protected virtual float HeightFor(IObject thing) => localY;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        Land(thing, PlaceOf(thing));
        Node.SpreadHeldObjects(localZ);
    }

    protected virtual float SetPlacementRange(float x)
    {
        float reach = Width / 2 * placementRange, middle = MainCollider.Bounds.Centre.X;
        return Math.Clamp(x, middle - reach, middle + reach);
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        // On a plate that somebody holds askew, its saved place is truer.
        if (Node.Turn == 0) thing.LocalPosition = PlaceOf(thing);
        Node.SpreadHeldObjects(localZ);
        TellOfReturn(thing);
    }

    Vector3 PlaceOf(IObject thing) =>
        Node.ToLocal(thing.PositionAfterSettingBottom(Top + HeightFor(thing)).SetX(NearestX(thing))).SetZ(localZ);
}

/// <summary>A table's top. However low a thing is held, it comes up onto it; but what only falls off a wall passes it.</summary>
public class IETableShelf_Princess : IEShelf_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.TABLE_SHELF;
    }

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    /// <summary>What a child lets go above a table is meant for it.</summary>
    public override bool CatchesFromTop(IObject thing) => thing.HeldAt != null && base.CatchesFromTop(thing);
}

/// <summary>The inside of a fixed basket: for anything but another basket.</summary>
public class IEBasketContainer_Princess : IETableShelf_Princess
{
    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.BASKET_CONTAINER;
    }

    public override bool Suits(IObject thing) => thing.id != ID.BASKET;

    public override float LowestFootOf(IObject thing) => Bottom;
}

/// <summary>A mug for brushes, which stand behind its front.</summary>
public class IEBrushHolder_Princess : IETableShelf_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.PRINCESS_BRUSHHOLDER;
    }

    public override bool Suits(IObject thing) => thing.id == ID.PRINCESS_BRUSH;

    public override void OnChildAttached(IEntity child) => (child as IOSObject_Princess)?.SetSortingOrder(-1);
}

/// <summary>A board for the knife. It remembers what was put on it last.</summary>
public class IECuttingBoard_Princess : IETableShelf_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.CHOPPING_PAD;
    }

    public override void OnChildAttached(IEntity child) => Remember(child as IObject);
}

/// <summary>The inside of a drawer.</summary>
public class IEDrawerShelf_Princess : IETableShelf_Princess
{
    public override void OnChildAttached(IEntity child) => (child as IOSObject_Princess)?.SetSortingOrder(1);
}

/// <summary>A box that only tissues go back into.</summary>
public class IETissueBox_Princess : IETableShelf_Princess
{
    public override bool Suits(IObject thing) => thing.id == ID.TISSUE;
}

/// <summary>What a hand shower hangs on, anywhere along its whole width.</summary>
public class IEShowerHandle_Princess : IETableShelf_Princess
{
    /// <summary>Only its own shower knows it, which is a part of the same wall.</summary>
    public override bool IsHolder => false;

    public override void Init()
    {
        base.Init();
        (id, placementRange) = (ID.SHOWERHANDLE, 1);
    }
}
