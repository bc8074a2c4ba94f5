using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>The common plate: food lies on it side by side and is carried along, and plates stack.</summary>
public class IOPlateSimple : IODish
{
    /// <summary>Where the food rests; a third number is its depth.</summary>
    [Place] public Vector3 baseLine = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>It can be put on another plate.</summary>
    public bool isPlateStack;

    /// <summary>It takes more than one food.</summary>
    public bool multiples;

    /// <summary>A machine has served on it: thrown away it is gone, and others come back.</summary>
    public bool isSpawned;

    /// <summary>The foods on it, the newest last; none for anything else.</summary>
    public List<IOEatableAdvanced?> Child => Held.ConvertAll(thing => thing as IOEatableAdvanced);

    public bool IsEatablePresent => Held.Exists(thing => thing is IFood);

    protected override Vector3 Line => baseLine;

    public override void Init()
    {
        base.Init();
        id = ID.SIMPLE_PLATE;
        onReleaseFilter.AddInteractors(ID.OVEN, ID.EATABLE);
        if (isPlateStack) onReleaseFilter.AddInteractors(ID.SIMPLE_PLATE);
    }

    /// <summary>In an oven it leaves to that what can be fried.</summary>
    public override bool Accepts(IObject thing) => (multiples || !IsEatablePresent) && !(Parent is IOOven oven && thing.CanBeGivenTo(oven));

    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing) => PlaceEatable(thing);

    /// <summary>For machines that serve on it.</summary>
    public virtual void PlaceEatable(IObject eatable) => Hold(eatable);

    public override void MarkAsMade()
    {
        base.MarkAsMade();
        isSpawned = true;
    }
}
