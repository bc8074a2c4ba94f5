namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>A board for the knife. It remembers what was put on it last.</summary>
public class IECuttingBoard_Princess : IETableShelf_Princess
{
    public override void Init()
    {
        base.Init();
        id = ID.CHOPPING_PAD;
    }

    public override void OnChildAttached(IEntity child) => Remember(child as IObject);
}
