namespace Wuvi.Characters.Wearables;

// A creator paints an outfit piece by piece; it is then a thing of its own, with a record in the store.
public partial class BodyWear : ICustomizable
{
    const string FoldedKey = "folded", RecordKey = "customizedGuid";

    public string CustomizedGuid { get; private set; } = "";

    public string PrefferedGuid => CustomizedGuid == "" ? prefabGuid : CustomizedGuid;

    /// <summary>The GUID of each piece that was ever painted.</summary>
    public JsonObject CustomizedData => field ??= new() { [nameof(PrefferedGuid)] = PrefferedGuid };

    /// <summary>The key is a bone or "folded". An empty GUID changes nothing; one that names no sprite takes the piece away.</summary>
    public void UpdateSprite(string key, string? guid)
    {
        if (string.IsNullOrEmpty(guid) || !(key == FoldedKey || Bones.Contains(key))) return;
        var sprite = AssetLoader.instance.LoadAssetByGUID<Sprite>(guid);
        CustomizedData[key] = guid;
        if (key != FoldedKey) Pieces[key] = (sprite, Tint.White);
        // Without a look to lie about in it could never be found again.
        else if (sprite != null)
            foreach (var layer in Folded) (layer.sprite, layer.tint) = (layer == Folded[0] ? sprite : null, Tint.White);
    }

    public void GetNewCustomizableGuid() => CustomizedGuid = CustomAssetManager.NewGuid(CustomAssetManager.BodyWearFolder);

    public (string PrefabGuid, string CustomizedGuid, JsonObject Data) GetCustomizableData()
    {
        if (CustomizedGuid == "") GetNewCustomizableGuid();
        return (prefabGuid, CustomizedGuid, CustomizedData);
    }

    public void SetCustomizableData(string guid, JsonNode node)
    {
        CustomizedGuid = guid;
        foreach (string key in Bones.Append(FoldedKey)) UpdateSprite(key, node.Text(key));
    }

    /// <summary>Taken off and left in a room, it keeps its paint.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (CustomizedGuid != "") node?[RecordKey] = CustomizedGuid;
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Text(RecordKey) is { } guid && CustomAssetManager.ReadRecord(guid) is { } record) SetCustomizableData(guid, record);
    }
}
