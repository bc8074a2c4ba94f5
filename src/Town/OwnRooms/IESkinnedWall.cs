namespace Wuvi.OwnRooms;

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
