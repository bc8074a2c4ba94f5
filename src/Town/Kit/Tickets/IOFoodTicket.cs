namespace Wuvi.Kit.Tickets;

/// <summary>
/// A printed ticket. It knows the number of what was ordered, and the first layer of its drawing shows a picture of that.
/// </summary>
public class IOFoodTicket : IOSimple
{
    /// <summary>The place on the menu; -1 for one that no machine has printed.</summary>
    [Saved("index")] public int index = -1;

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

    [Saved("DishSpritePath", OnlyIfSet = true)]
    Sprite? Dish
    {
        get => _dishSprite;
        set => SetDishSprite(value!);
    }
}
