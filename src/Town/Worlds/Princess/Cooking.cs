using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Princess;

/// <summary>The inside of a pot. Food gives the soup its colour and is used up; under a lid nothing more goes in.</summary>
public class IECookingVessel_Princess : IEGroundSurface, ILiquidFiller
{
    /// <summary>The soup.</summary>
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
    public override float NearestX(IObject thing) => MainCollider.Bounds.Centre.X;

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

/// <summary>A pot to carry about with its soup. Over a fire it steams.</summary>
public class IOCookingVessel_Princess : IOSimple
{
    /// <summary>Its steam.</summary>
    [Own] public Particles? steam;

    /// <summary>In which the soup is.</summary>
    [field: Own]
    public IECookingVessel_Princess inside => field ??= Node.GetBelow<IECookingVessel_Princess>(includeInactive: true)!;

    public override void Init()
    {
        base.Init();
        id = ID.COOKING_VESSEL;
        onReleaseFilter.AddInteractors(ID.TABLE_SHELF);
        steam?.playing = false;
    }

    /// <summary>What steam there is rises on when it ends.</summary>
    public void BurnerVessel(bool on) => steam?.playing = on;

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?["inside"] = inside.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        inside.SetISystem(iSystem);
        inside.FromJSON(node.Entry("inside"));
    }
}

/// <summary>The lid of a pot.</summary>
public class IOCookingVesselLid_Princess : IOSObject_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.COOKING_VESSEL_LID;
        onReleaseFilter.AddInteractors(ID.COOKING_POT);
    }

    /// <summary>On its pot it casts no shadow on the wall.</summary>
    protected override bool Stands => base.Stands && Parent is not IECookingVessel_Princess;
}

/// <summary>A burner of the castle's stove, for one pot. A ladle may lie there, too.</summary>
public class IEBurnerShelf_Princess : IETableShelf_Princess
{
    /// <summary>Its knob.</summary>
    [Own] public IOSwitchingFire_Princess? smokeChecking;

    /// <summary>The pot that stands on it.</summary>
    public IOCookingVessel_Princess? forSteamEffect => Node.HeldObjects().OfType<IOCookingVessel_Princess>().FirstOrDefault();

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is IOCookingVessel_Princess or IORotatingObj_Princess { id: ID.CUTLERY };

    public override bool Accepts(IObject thing) => forSteamEffect == null;

    public override bool SeemsToTake(IObject thing) => thing is IOCookingVessel_Princess;

    public override void OnChildAttached(IEntity child) => FollowFire();

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IOCookingVessel_Princess)?.BurnerVessel(false);
    }

    /// <summary>Two pots have no room behind each other: the second comes down before the stove.</summary>
    public override bool Obstructs(IObject thing) => forSteamEffect != null && thing is IOCookingVessel_Princess;

    protected override void SendAway(IObject thing) => this.LetFallBefore(thing);

    public void FollowFire() => forSteamEffect?.BurnerVessel(smokeChecking is { shouldSmokeCome: true });
}

/// <summary>A knob of the stove: in state 0 its fire burns.</summary>
public class IOSwitchingFire_Princess : IOSimpleTap, IRunsUntilStopped
{
    /// <summary>The burners that it lights.</summary>
    [Own] public List<IEBurnerShelf_Princess> forSteamEffect = [];

    /// <summary>It lights no burner, but shows its "steam".</summary>
    public bool onlySteam;

    /// <summary>Shown while the fire burns, if that is all it does.</summary>
    [Own] public Node? steam;

    public bool shouldSmokeCome => CurrentState == 0;

    void IRunsUntilStopped.Stop() => ChangeTo(1);

    protected override void AnnounceState()
    {
        base.AnnounceState();
        if (onlySteam) steam?.Show(shouldSmokeCome);
        else forSteamEffect.ForEach(burner => burner.FollowFire());
    }
}
