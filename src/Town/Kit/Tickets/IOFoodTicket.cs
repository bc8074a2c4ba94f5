namespace Wuvi.Kit.Tickets;

/// <summary>A printed ticket. It knows the number of what was ordered, and the first layer of its drawing shows a picture of that.</summary>
public class IOFoodTicket : IOSimple
{
    const string IndexKey = "index", PictureKey = "DishSpritePath";

    /// <summary>The place on the menu; -1 for one that no machine has printed.</summary>
    public int index = -1;

    Sprite? _dishSprite;

    [field: Own]
    SpriteRenderer? _dishRenderer => field ??= Node.Children[0].Get<SpriteRenderer>();

    public override void Init()
    {
        base.Init();
        id = ID.FOOD_TICKET;
        onReleaseFilter.AddInteractors(ID.FOOD_CREATOR);
    }

    public void SetDishSprite(Sprite sprite) => _dishRenderer?.sprite = _dishSprite = sprite;

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node?[IndexKey] = index;
        if (_dishSprite != null) node?[PictureKey] = _dishSprite.Name;
        return node;
    }

    /// <summary>A file without a picture leaves the one that its template has. No name in a file leads out of the town's own pictures.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Number(IndexKey) is { } saved) index = (int)saved;
        if (node.Text(PictureKey) is { Length: > 0 } name && AssetLoader.instance.LoadAssetByGUID<Sprite>(name) is { } sprite) SetDishSprite(sprite);
    }
}
