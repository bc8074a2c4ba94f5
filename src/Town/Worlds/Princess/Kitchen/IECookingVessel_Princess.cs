using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>The inside of a pot. Food gives the soup its colour and is used up; under a lid nothing more goes in.</summary>
public class IECookingVessel_Princess : IEGroundSurface, ILiquidFiller
{
    /// <summary>The picture of the soup.</summary>
    [Own] public SpriteRenderer fillerSR = null!;

    TimedTask? cooking;
    Tint colourToCome;

    /// <summary>What lies on it.</summary>
    IObject? Lid => Node.HeldObjects().Find(thing => thing is IOCookingVesselLid_Princess);

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.COOKING_POT;
        colourToCome = fillerSR.tint;
    }

    /// <summary>Only a finger puts food into it. What comes back to where the pot stands now would be cooked for ever.</summary>
    public override bool Suits(IObject thing) =>
        thing is IOCookingVesselLid_Princess || (thing is IOEatableItem or IOFoodObject_Princess && thing.HeldAt != null);

    public override bool Accepts(IObject thing) => Lid == null && thing is not IOFoodObject_Princess { IsInDish: true };

    public override float LowestFootOf(IObject thing) => thing is IOCookingVesselLid_Princess ? Bottom : float.NegativeInfinity;

    public override bool SeemsToTake(IObject thing) => thing is IFood or IOCookingVesselLid_Princess;

    protected override void Receive(IObject thing)
    {
        if (thing is IOEatable food) Cook(food);
        else PutOn(thing);
    }

    public override bool CatchesFromTop(IObject thing) => thing.HeldAt != null && base.CatchesFromTop(thing);

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        MainCollider.Enabled = Lid == null;
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => fillerSR.tint;

    [Saved("soup")]
    Tint Soup
    {
        get => colourToCome;
        set => fillerSR.tint = colourToCome = value;
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalPosition = SeatOf(thing);
        MainCollider.Enabled = false;
    }

    void PutOn(IObject lid)
    {
        lid.SetParent(this);
        // On a pot that somebody holds the other way round it turns with that.
        lid.Node.LocalScale = new(Math.Abs(lid.Node.LocalScale.X), lid.Node.LocalScale.Y);
        Land(lid, SeatOf(lid));
        MainCollider.Enabled = false;
    }

    /// <summary>The lid has one place.</summary>
    public override float NearestX(IObject thing, float wished) => MainCollider.Bounds.Centre.X;

    void Cook(IOEatable food)
    {
        cooking?.Stop();
        colourToCome = food is IOEatableItem { SoupColour: var colour } ? colour : food.Crumbs;
        cooking = Run(ChangeColor(fillerSR.tint, colourToCome));
        if (food is IOEatableItem item) item.TryDestroyEatable();
        else this.Swallow(food, fillerSR.Bounds.Centre);
    }

    Steps ChangeColor(Tint from, Tint to)
    {
        PlaySound("juicer vessel");
        try
        {
            yield return Wait.For(IObject.Tween(Stage.TickSeconds, progress => fillerSR.tint = Tint.Lerp(from, to, progress)));
        }
        finally
        {
            if (colourToCome == to) fillerSR.tint = to;
        }
    }
}
