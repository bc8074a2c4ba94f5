using Wuvi.Characters.Wearables.Clinic;
using Wuvi.Characters.Wearables.Eyes;
using Wuvi.Characters.Wearables.Heads;

namespace Wuvi.Characters.Wearables;

/// <summary>The slots of one person, each with the key under which it is saved.</summary>
public abstract class WearablesData_Base
{
    readonly OrderedDictionary<string, WearableHandler> slots = [];

    /// <summary>Of the slots for its kind, the first that is free; with none free, any. None for what cannot be worn.</summary>
    public WearableHandler? SlotFor(IOSimple item)
    {
        List<WearableHandler> suiting = [.. slots.Values.Where(slot => slot.Takes(item))];
        return suiting.Find(slot => slot.current == null) ?? (suiting.Count == 0 ? null : suiting.GetRandomElement());
    }

    public bool HasSlotFor(IOSimple item) => slots.Values.Any(slot => slot.Takes(item));

    public WearableHandler? SlotHolding(IOSimple item) => slots.Values.FirstOrDefault(slot => slot.current == item);

    /// <summary>All that is worn and that no catalogue has made.</summary>
    public IEnumerable<IOSimple> ThingsOfTown => slots.Values.Select(slot => slot.ThingOfTown).OfType<IOSimple>();

    /// <summary>Chooses what is worn unless a saved form says otherwise.</summary>
    public WearablesData_Base Wearing(IEnumerable<Template> defaults)
    {
        foreach (var template in defaults)
            if (!slots.Values.Any(slot => slot.current == null && slot.Choose(template.Get<IOSimple>())))
                Log.Error($"{template.Guid} fits no free slot");
        return this;
    }

    /// <summary>Makes and puts on what has been chosen. What is worn already stays.</summary>
    public void UpdateHandlers()
    {
        foreach (var slot in slots.Values) Log.Guard(slot, static slot => slot.Init());
    }

    public JsonObject ToJSON() => new(slots.Select(slot => KeyValuePair.Create(slot.Key, (JsonNode?)slot.Value.ToJSON())));

    public void FromJSON(JsonNode? node)
    {
        foreach (var (key, slot) in slots) slot.FromJSON(node.Entry(key));
    }

    protected T Add<T>(string key, T slot) where T : WearableHandler
    {
        slots.Add(key, slot);
        return slot;
    }
}

/// <summary>The slots of everybody who is no baby.</summary>
public sealed class WearablesData : WearablesData_Base
{
    const int StickyBandagePlaces = 3;

    public readonly HeadWearHandler headWearHandler;
    public readonly EyeWearHandler eyeWearHandler;
    public readonly FootWearHandler footWearHandler;
    public readonly NeckWearHandler neckWearHandler;
    public readonly SalineBandHandler salineBandHandler;
    public readonly MaskWearHandler maskWearHandler;
    public readonly PlasterHandler rightHandPlaster, leftHandPlaster, mouthPlaster;
    public readonly StickyBandageWearHandler[] stickyBandageWearHandlers;
    public readonly WaistWearHandler waistWearHandler;
    public readonly BodyWearHandler? bodyWearHandler;

    public WearablesData(CharacterBehaviour character, bool wearsClothes = true)
    {
        headWearHandler = Add("headWear", new HeadWearHandler(character));
        eyeWearHandler = Add("eyeWear", new EyeWearHandler(character));
        footWearHandler = Add("footWear", new FootWearHandler(character));
        neckWearHandler = Add("neckWear", new NeckWearHandler(character));
        salineBandHandler = Add("salineBand", new SalineBandHandler(character));
        maskWearHandler = Add("maskWear", new MaskWearHandler(character));
        rightHandPlaster = Add("rHandPlaster", new PlasterHandler(character, PlasterSide.Right, "rHandPlaster"));
        leftHandPlaster = Add("lHandPlaster", new PlasterHandler(character, PlasterSide.Left, "lHandPlaster"));
        mouthPlaster = Add("mouthPlaster", new PlasterHandler(character, PlasterSide.Mouth, "mouthPlaster"));
        waistWearHandler = Add("waistWear", new WaistWearHandler(character));
        stickyBandageWearHandlers =
        [
            .. Enumerable.Range(0, StickyBandagePlaces)
                .Select(place => Add($"stickyBandageWear{place}", new StickyBandageWearHandler(character, place))),
        ];
        if (wearsClothes) bodyWearHandler = Add("bodyWear", new BodyWearHandler(character));
    }
}
