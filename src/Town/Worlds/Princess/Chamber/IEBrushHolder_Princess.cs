/*
 * A shelf that matches by id: Suits admits brushes, whose release filter names the id set in Init.
 */
using Wuvi.Worlds.Princess.Kitchen;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A mug for brushes, which stand behind its front.</summary>
public class IEBrushHolder_Princess : IETableShelf_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.PRINCESS_BRUSHHOLDER;
    }

    public override bool Suits(IObject thing) => thing.id == ID.PRINCESS_BRUSH;

    /// <summary>
    /// A child of another type is skipped.
    /// </summary>
    public override void OnChildAttached(IEntity child) => (child as IOSObject_Princess)?.SetSortingOrder(-1);
}
