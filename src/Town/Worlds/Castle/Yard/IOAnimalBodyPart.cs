using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables;

namespace Wuvi.Worlds.Castle.Yard;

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

/// <summary>
/// A part of the castle's animal: its mouth eats, its head and its back wear one thing each. The animal plays "eat" and "wear", if it has
/// these clips, and "wear" also when it is stroked.
/// </summary>
public sealed class IOAnimalBodyPart : IOTapTarget
{
    const float SecondsBarred = 3;

    /// <summary>The part of the animal that it is.</summary>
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
    public Steps AccessoriesRelease(Link<IOAnimalBodyAccessories> worn)
    {
        var accessory = worn.Value!;
        accessory.onReleaseFilter.RemoveInteractors(ID.ANIMAL_BodyPart);
        try
        {
            this.LetFallBefore(accessory);
            yield return Wait.Seconds(SecondsBarred);
        }
        finally
        {
            worn.Value?.onReleaseFilter.AddInteractors(ID.ANIMAL_BodyPart);
        }
        Log.Info($"_accessories {worn.Value?.Name}");
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(Worn);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);
}
