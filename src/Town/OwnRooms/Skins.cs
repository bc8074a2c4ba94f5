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

/// <summary>The wall of an own room; its picture is the scene's backdrop.</summary>
public sealed class IESkinnedWall : IEWall
{
    [Own] readonly Skin<IOWallpaper> skin = new("wallpaper");

    SpriteRenderer renderer => iSystem.Node.Find("backdrop")!.Get<SpriteRenderer>()!;

    protected override void Receive(IObject thing)
    {
        if (thing is IOWallpaper swatch) skin.Take(swatch, renderer);
        else base.Receive(thing);
    }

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

    public override bool Suits(IObject thing) => thing is IOFloorpaper;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing) => skin.Take((IOFloorpaper)thing, renderer);

    public override JsonNode? ToJSON(JsonNode? node = null) => skin.ToJSON(node);

    public override void FromJSON(JsonNode? node) => skin.FromJSON(node, renderer);
}
