namespace Wuvi.Kit.Plants;

/// <summary>
/// A watering can. It pours for as long as it is carried, and waters the patch that it is held over. Grass is too low for it.
/// </summary>
public sealed class WateringCan : PouringTool
{
    readonly Sprinkler sprinkler = new();

    public override bool OnHoverEnter(IEntity interactor) => sprinkler.ComeOver(interactor) || base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor)
    {
        sprinkler.Watering();
        return base.OnHover(interactor);
    }

    public override void OnHoverExit(IEntity interactor)
    {
        sprinkler.Leave(interactor);
        base.OnHoverExit(interactor);
    }
}
