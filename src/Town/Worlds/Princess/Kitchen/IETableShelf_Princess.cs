namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A table's top. However low a thing is held, it comes up onto it; but what only falls off a wall passes it.</summary>
public class IETableShelf_Princess : IEShelf_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.TABLE_SHELF;
    }

    public override bool Accepts(IObject thing) => true;

    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    /// <summary>What a child lets go above a table is meant for it.</summary>
    public override bool CatchesFromTop(IObject thing) => thing.HeldAt != null && base.CatchesFromTop(thing);
}
