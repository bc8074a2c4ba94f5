namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>The inside of a fixed basket: for anything but another basket.</summary>
public class IEBasketContainer_Princess : IETableShelf_Princess
{
    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        id = ID.BASKET_CONTAINER;
    }

    public override bool Suits(IObject thing) => thing.id != ID.BASKET;

    public override float LowestFootOf(IObject thing) => Bottom;

    /// <summary>The newest is in front: roses look out above it, but it would be lost behind them.</summary>
    protected override bool IsNewestFirst => true;
}
