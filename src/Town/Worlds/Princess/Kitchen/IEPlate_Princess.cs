using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>The top of a plate or tray: for one food or glass, or for several. An empty tray takes a plate, too.</summary>
public class IEPlate_Princess : IETableShelf_Princess
{
    const float FoodLiesDeeper = 0.08f, RangeOfATray = 0.8f, RangeOfAPlate = 0.5f;

    /// <summary>It is a tray, on which things may lie farther from the middle.</summary>
    public bool tray;

    /// <summary>While there is something on it, more glasses may join that; or more food, which then goes first.</summary>
    public bool oneOrMoreGlass, oneOrMoreFood;

    Link<IObject> last;

    /// <summary>The food or glass that was put on it last, for as long as it is there.</summary>
    public IObject? child => last.Value?.Parent == this ? last : null;

    public override Aim Aim => Aim.At;

    /// <summary>It says no to what it cannot take, also when it is full, but not to what becomes a dish with the food on it.</summary>
    public override bool SeemsToTake(IObject thing) => base.SeemsToTake(thing) && thing is not IOFoodObject_Princess { IsInDish: true };

    public override void Init()
    {
        base.Init();
        id = ID.PLATE_CONTAINER;
        placementRange = tray ? RangeOfATray : RangeOfAPlate;
    }

    public override bool Accepts(IObject thing)
    {
        if (Node.IsWithin(thing.Node)) return false;
        if (child != null && !(oneOrMoreFood ? thing is IFood : oneOrMoreGlass && thing.id == ID.GLASS)) return false;
        return thing.id != ID.PLATE || Node.HeldObjects().Count == 0;
    }

    public override float LowestFootOf(IObject thing) => thing.id == ID.PLATE ? Bottom : base.LowestFootOf(thing);

    protected override float HeightFor(IObject thing) => localY - (thing.id == ID.PLATE ? 0 : FoodLiesDeeper);

    public override void OnChildAttached(IEntity child)
    {
        if (child is IObject thing && thing.id != ID.PLATE) last = thing;
    }
}
