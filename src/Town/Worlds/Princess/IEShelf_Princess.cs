namespace Wuvi.Worlds.Princess;

/// <summary>A shelf of the castle. Things keep away from its ends, and small ones stand before large ones.</summary>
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

    public override float NearestX(IObject thing, float wished) => SetPlacementRange(wished);

    /// <summary>The one thing that a kind chooses to remember.</summary>
    protected IObject? objectPresent() => iObject;

    protected void Remember(IObject? thing) => iObject = thing;

    /// <summary>How far above the shelf's upper edge a thing stands.</summary>
    protected virtual float HeightFor(IObject thing) => localY;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        Land(thing, PlaceOf(thing));
        Spread();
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
        Spread();
        TellOfReturn(thing);
    }

    Vector3 PlaceOf(IObject thing) =>
        Node.ToLocal(thing.PositionAfterSettingBottom(Top + HeightFor(thing)).SetX(NearestX(thing))).SetZ(localZ);
}
