using Wuvi.Characters.Variants;

namespace Wuvi.Characters.Wearables;

/// <summary>A baby's outfit, from the collar to the booties.</summary>
public sealed class BabyWear : Outfit
{
    public override Vector2 HangingSize => new(0.76f, 0.54f);

    public override void Init()
    {
        base.Init();
        id = ID.BABY_WEAR;
        onReleaseFilter.AddInteractors(ID.BABY_CHARACTER);
    }
}

/// <summary>A newborn's suit.</summary>
public sealed class NewBornBabyWear : Outfit
{
    public override Vector2 HangingSize => new(0.7f, 0.5f);

    public override void Init()
    {
        base.Init();
        id = ID.NEW_BORN_BABY_WEAR;
        onReleaseFilter.AddInteractors(ID.BABY_CHARACTER, ID.NEW_BORN_BABY_CHARACTER);
    }
}

/// <summary>Small clothes for a shop's holders and hangers, which nobody wears.</summary>
public sealed class BabyBodyWear : BodyWear
{
    public override void Init()
    {
        base.Init();
        id = ID.BABY_BODY_WEAR;
        onReleaseFilter.AddInteractors(ID.BABY_CHARACTER);
    }
}

/// <summary>A little one is never bare: when its saved clothes are gone, it wears those that it came in.</summary>
public abstract class InfantWearHandler<T>(Infant infant) : CopyHandler<T>(infant, [.. Outfit.Bones, "RFoot", "LFoot"]) where T : Outfit
{
    string Missing => $"{typeof(T).Name} is missing in {Character.Name}";

    public override void Init()
    {
        if (current == null) Log.Error(Missing);
        base.Init();
    }

    public override void FromJSON(JsonNode? node)
    {
        var own = current;
        base.FromJSON(node);
        if (current == null && Choose(own)) Log.Warning(Missing);
    }
}

public sealed class BabyWearHandler(BabyCharacterBehaviour baby) : InfantWearHandler<BabyWear>(baby);

public sealed class NewBornBabyWearHandler(NewBornBabyBehaviour newborn) : InfantWearHandler<NewBornBabyWear>(newborn);
