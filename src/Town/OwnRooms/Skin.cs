namespace Wuvi.OwnRooms;

/// <summary>Which paper a wall or floor wears, saved under <paramref name="key"/>.</summary>
sealed class Skin<TPaper>(string key) where TPaper : IOPaper
{
    string guid = "";

    public void Take(TPaper swatch, SpriteRenderer renderer)
    {
        (guid, renderer.sprite) = (swatch.PrefabGuid, swatch.GetSprite());
        renderer.Node.GetAbove<InteractiveSystem>()!.Audio.PlayOneShot("own-room/papering");
    }

    public JsonNode? ToJSON(JsonNode? node)
    {
        if (guid != "") (node ??= new JsonObject())[key] = guid;
        return node;
    }

    /// <summary>A paper that no longer exists leaves the bare picture, and stays in the file.</summary>
    public void FromJSON(JsonNode? node, SpriteRenderer renderer) =>
        renderer.sprite = AssetLoader.instance.LoadAssetByGUID<TPaper>(guid = node.Text(key) ?? "")?.GetSprite() ?? renderer.sprite;
}
