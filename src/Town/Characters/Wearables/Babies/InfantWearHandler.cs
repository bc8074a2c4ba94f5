using Wuvi.Characters.Variants;

namespace Wuvi.Characters.Wearables.Babies;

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
