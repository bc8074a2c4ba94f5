using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Princess;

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

/// <summary>A plate to carry about with what lies on it. Dishes are served on plates.</summary>
public class IOPlate_Princess : IOSObject_Princess
{
    /// <summary>What the food lies on.</summary>
    [field: Own]
    public IEPlate_Princess surface => field ??= Node.GetBelow<IEPlate_Princess>(includeInactive: true)!;

    public override void Init()
    {
        base.Init();
        id = ID.PLATE;
        onReleaseFilter.AddInteractors(ID.PLATE_CONTAINER);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?["surface"] = surface.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        surface.SetISystem(iSystem);
        surface.FromJSON(node.Entry("surface"));
    }
}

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
