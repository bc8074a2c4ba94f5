namespace Wuvi.Characters.Wearables.Eyes;

/// <summary>Unlike other slots it remembers more than a GUID: the lenses in a frame are things of their own.</summary>
public sealed class EyeWearHandler(CharacterBehaviour character) : AnchorHandler<EyeWear>(character, "eyeWear")
{
    JsonNode? saved;

    public void ApplyEyeWear(EyeWearAsset asset) => ApplyTemplate(asset.eyeWearGuid);

    public override void Init()
    {
        base.Init();
        (Worn as IOLensEyewear)?.FromJSON(saved);
        saved = null;
    }

    public override JsonObject ToJSON()
    {
        var node = base.ToJSON();
        if (((Worn as IOLensEyewear)?.LensesToJSON() ?? saved.Entry("children")?.DeepClone()) is JsonArray { Count: > 0 } lenses)
            node["children"] = lenses;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        saved = Worn == null ? node?.DeepClone() : null;
    }
}
