namespace Wuvi.Characters.Wearables;

// A creator paints an outfit piece by piece; it is then a thing of its own, with a record in the store.
public partial class BodyWear : ICustomizable
{
    const string FoldedKey = "folded";

    public string CustomizedGuid { get; private set; } = "";

    public string PrefferedGuid => CustomizedGuid == "" ? prefabGuid : CustomizedGuid;

    /// <summary>The GUID of each piece that was ever painted.</summary>
    public JsonObject CustomizedData => field ??= new() { [nameof(PrefferedGuid)] = PrefferedGuid };

    public bool IsPainted => CustomizedData.Count > 1;

    /// <summary>
    /// The key is a bone or "folded". An empty GUID changes nothing; one that names no sprite takes the piece away.
    /// A GUID may end in a colour, which the record keeps: "clothes/top-plain#shirt@4F7FC0".
    /// </summary>
    public void UpdateSprite(string key, string? guid)
    {
        if (string.IsNullOrEmpty(guid) || !(key == FoldedKey || Bones.Contains(key))) return;
        CustomizedData[key] = guid;
        if (key != FoldedKey) Pieces[key] = (AssetLoader.instance.LoadAssetByGUID<Sprite>(guid), Tint.White);
        // What the old top wore over itself would hang before the new one.
        if (key == "shirt" && CustomizedData["drape"] == null) UpdateSprite("drape", "none");
        if (key is FoldedKey or "lowerBody") PaintFolded();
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
    [Saved("customizedGuid", OnlyIfSet = true)]
    string Record
    {
        get => CustomizedGuid;
        set
        {
            if (CustomAssetManager.ReadRecord(value) is { } record) SetCustomizableData(value, record);
        }
    }

    /// <summary>It lies about as the new top, on trousers in their new colour.</summary>
    void PaintFolded()
    {
        // Without a look to lie about in it could never be found again.
        if (CustomizedData.Text(FoldedKey) is { } guid && AssetLoader.instance.LoadAssetByGUID<Sprite>(guid) is { } top)
        {
            Show("bottom", AssetLoader.instance.LoadAssetByGUID<Sprite>(guid.Split('#')[0] + "#bottom"));
            Show("top", top);
        }
        if (CustomizedData["lowerBody"] != null)
            Node.Find("bottom")?.Get<SpriteRenderer>()?.tint = Pieces["lowerBody"].Sprite?.Dye ?? Tint.White;

        void Show(string layer, Sprite? sprite)
        {
            var renderer = (Node.Find(layer) ?? new Node(layer, Node) { LocalPosition = Vector3.UnitZ * Units.LayerDepth })
                .GetOrAddComponent<SpriteRenderer>();
            (renderer.sprite, renderer.tint) = (sprite, Tint.White);
        }
    }
}
