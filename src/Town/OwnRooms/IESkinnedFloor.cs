namespace Wuvi.OwnRooms;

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
