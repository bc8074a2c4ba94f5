namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>The inside of a drawer.</summary>
public class IEDrawerShelf_Princess : IETableShelf_Princess
{
    public override void OnChildAttached(IEntity child) => (child as IOSObject_Princess)?.SetSortingOrder(1);
}
