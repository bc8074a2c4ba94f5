using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Castle;

/// <summary>The parts of the castle's animal.</summary>
public enum BodyPart
{
    /// <summary>Eats and drinks.</summary>
    MOUTH = 0,

    /// <summary>Wears hats.</summary>
    HEAD = 1,

    /// <summary>Wears saddles and blankets.</summary>
    BODYWEAR = 2,

    /// <summary>Takes nothing.</summary>
    SIT = 3,
}

/// <summary>What there is for it to wear.</summary>
public enum Accessories
{
    /// <summary>For the head.</summary>
    HEADWEAR = 0,

    /// <summary>For the back.</summary>
    BODYWEAR = 1,
}

/// <summary>What a basket is for.</summary>
public enum BasketType
{
    /// <summary>For the head.</summary>
    HEADWEAR = 0,

    /// <summary>For the back.</summary>
    BODYWEAR = 1,
}

/// <summary>
/// A part of the castle's animal: its mouth eats, its head and its back wear one thing each. The animal plays "eat" and "wear", if it has
/// these clips, and "wear" also when it is stroked.
/// </summary>
public sealed class IOAnimalBodyPart : IOTapTarget
{
    const float SecondsBarred = 3;

    /// <summary>Which part it is.</summary>
    public BodyPart animalBodyPart;

    /// <summary>Where the pivot of what it wears goes.</summary>
    [Own] public Node? bodyPartObj;

    /// <summary>Heard when the mouth eats.</summary>
    [SoundKey] public string? activitysound = "eating sound";

    readonly List<int> allEatableIDs = [ID.ANIMAL_EATABLE, ID.EATABLE, ID.MONSTER_CANDY];

    public override bool IsHolder => WornKind != null;

    public override Aim Aim => animalBodyPart == BodyPart.SIT ? Aim.None : Aim.At;

    int? WornKind => animalBodyPart switch
    {
        BodyPart.HEAD => ID.ANIMAL_HEAD,
        BodyPart.BODYWEAR => ID.ANIMAL_BODYWEAR,
        _ => null,
    };

    IOAnimalBodyAccessories? Worn => bodyPartObj?.GetBelow<IOAnimalBodyAccessories>();

    Animator? Animal => Node.GetAbove<Animator>();

    public BodyPart GetBodyPartType() => animalBodyPart;

    public override void Init()
    {
        base.Init();
        id = ID.ANIMAL_BodyPart;
    }

    /// <summary>Pills have the kind of food, and a newborn's clothes that of candy. Both are none for an animal.</summary>
    public override bool Suits(IObject thing) => WornKind is { } kind ? thing is IOAnimalBodyAccessories && thing.id == kind
        : animalBodyPart == BodyPart.MOUTH && thing is not (ITablet or Wearable) && allEatableIDs.Contains(thing.id);

    /// <summary>What has just fallen off is told no for a moment, and so is whoever would like to ride.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing) || (animalBodyPart == BodyPart.SIT && thing.IsCharacter);

    /// <summary>It changes one hat for another.</summary>
    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        Log.Info($"handle by mouth {thing.Name} {animalBodyPart} {thing.id}");
        if (animalBodyPart == BodyPart.MOUTH)
        {
            Log.Info("animal eat");
            iSystem.Trash.Dump(thing);
            iSystem.Audio.PlayOneShot(activitysound);
            Animal?.RestartIfItHas("eat");
            return;
        }
        PutBack(thing);
        Animal?.RestartIfItHas("wear");
    }

    public override void PutBack(IObject thing)
    {
        if (Worn is { } former && former != thing) Run(AccessoriesRelease(former));
        thing.SetParent(this, bodyPartObj);
        thing.LocalRotation = 0;
        thing.MoveTo(Vector3.Zero, isLocal: true);
        Log.Info(animalBodyPart == BodyPart.HEAD ? "headwearplaced" : "bodywearplaced");
    }

    /// <summary>Stroked, the animal is pleased.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Animal?.RestartIfItHas("wear");
        return true;
    }

    /// <summary>It falls off, and cannot be put on again for a moment.</summary>
    public Steps AccessoriesRelease(IOAnimalBodyAccessories accessory)
    {
        accessory.onReleaseFilter.RemoveInteractors(ID.ANIMAL_BodyPart);
        try
        {
            this.LetFallBefore(accessory);
            yield return Wait.Seconds(SecondsBarred);
        }
        finally
        {
            accessory.onReleaseFilter.AddInteractors(ID.ANIMAL_BodyPart);
        }
        Log.Info($"_accessories {accessory.Name}");
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(Worn);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);
}

/// <summary>Something for the animal to wear.</summary>
public sealed class IOAnimalBodyAccessories : IOSimple
{
    /// <summary>Where it is worn.</summary>
    public Accessories accessories;

    public override void Init()
    {
        base.Init();
        AssignAnimalPartIds();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.BASKET, ID.ANIMAL_BodyPart, ID.WALL, ID.GROUND);
    }

    public void AssignAnimalPartIds() => id = accessories == Accessories.HEADWEAR ? ID.ANIMAL_HEAD : ID.ANIMAL_BODYWEAR;
}

/// <summary>A basket for what the animal wears. It stands on the floor, and nowhere else.</summary>
public sealed class IOAnimalBodywearBasket : IOBasket
{
    /// <summary>What it is for. It takes the other as well.</summary>
    public BasketType basketType;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, basketType == BasketType.HEADWEAR ? ID.ANIMAL_HEAD : ID.ANIMAL_BODYWEAR);
    }
}

/// <summary>The animal's bowl. It is drunk from for as long as it is held to the mouth, and fills itself again every half minute.</summary>
public sealed class IOAnimalDrink : IOGlass
{
    const float SecondsToRefill = 30;

    /// <summary>The drink's colour.</summary>
    public Tint autofillcolor = Tint.White;

    public override void Init()
    {
        base.Init();
        id = ID.ANIMAL_DRINK;
        onReleaseFilter.AddInteractors(ID.ANIMAL_BodyPart);
        (fillerRenderer.tint, Level) = (autofillcolor, 1);
        Run(Autofill());
    }

    public Steps Autofill()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsToRefill);
            Log.Info("Autofill");
            if (Level >= 1) continue;
            fillerRenderer.tint = autofillcolor;
            yield return Wait.For(FillIt());
        }
    }

    public override bool OnHoverEnter(IEntity interactor) => IsMouth(interactor) && LetDrink();

    public override bool OnHover(IEntity interactor) => IsMouth(interactor) && LetDrink();

    protected override bool HoversByFinger(IEntity entity) => IsMouth(entity);

    bool LetDrink()
    {
        if (Level > 0) DrinkIt();
        return true;
    }

    static bool IsMouth(IEntity entity) => entity is IOAnimalBodyPart { animalBodyPart: BodyPart.MOUTH };
}
