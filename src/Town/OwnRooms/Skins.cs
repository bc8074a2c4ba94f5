namespace Wuvi.OwnRooms;

/// <summary>Which paper a wall or floor wears, saved under <paramref name="key"/>.</summary>
sealed class Skin<TPaper>(string key) where TPaper : IOPaper
{
    string guid = "";

    public bool Take(IObject offered, SpriteRenderer renderer)
    {
        if (offered is not TPaper swatch) return false;
        (guid, renderer.sprite) = (swatch.PrefabGuid, swatch.GetSprite());
        renderer.Node.GetAbove<InteractiveSystem>()!.Audio.PlayOneShot("own-room/papering");
        return true;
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

/// <summary>The wall of an own room; its picture is the scene's backdrop.</summary>
public sealed class IESkinnedWall : IEWall
{
    [Own] readonly Skin<IOWallpaper> skin = new("wallpaper");

    SpriteRenderer renderer => iSystem.Node.Find("backdrop")!.Get<SpriteRenderer>()!;

    public override bool OnHandleInteractee(IObject interactee) => skin.Take(interactee, renderer) || base.OnHandleInteractee(interactee);

    public override JsonNode? ToJSON(JsonNode? node = null) => skin.ToJSON(node);

    public override void FromJSON(JsonNode? node) => skin.FromJSON(node, renderer);
}

/// <summary>The picture of an own room's floor; what things stand on is the main ground, as everywhere.</summary>
public sealed class IESkinnedFloor : IEntity
{
    /// <summary>The floor before any paper, with its pivot at the room's upper left corner.</summary>
    public Sprite bare = null!;

    [Own] readonly Skin<IOFloorpaper> skin = new("floorpaper");

    SpriteRenderer renderer => Node.GetOrAddComponent<SpriteRenderer>();

    public override void Init() => (id, renderer.sprite, MainCollider.Enabled) = (ID.FLOOR, bare, false);

    public override bool OnHandleInteractee(IObject interactee) => skin.Take(interactee, renderer);

    public override JsonNode? ToJSON(JsonNode? node = null) => skin.ToJSON(node);

    public override void FromJSON(JsonNode? node) => skin.FromJSON(node, renderer);
}
