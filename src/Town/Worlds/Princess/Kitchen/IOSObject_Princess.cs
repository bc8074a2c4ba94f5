namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A movable thing of the castle: it also goes onto the racks, boards and baskets that only the castle has.</summary>
public class IOSObject_Princess : IOSimple
{
    /// <summary>What is seen of it first.</summary>
    protected SpriteRenderer? spriteRenderer => _renderer;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.TABLE_SHELF, ID.BASKET_CONTAINER, ID.CHOPPING_PAD, ID.CLOTH_WARDROBE, ID.BASKET);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        SetSortingOrder(0);
    }

    /// <summary>Its place among what is drawn at the same depth.</summary>
    public void SetSortingOrder(int order) => spriteRenderer?.order = order;
}
