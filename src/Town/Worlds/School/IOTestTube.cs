using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>A test tube. It pours into flasks and funnels, and stands in a rack.</summary>
public sealed class IOTestTube : OpenVessel
{
    public override void Init()
    {
        base.Init();
        id = ID.TESTTUBE;
        onReleaseFilter.AddInteractors(ID.TESTTUBEHOLDER, ID.FLASK, ID.FUNNEL);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        (interactor as IOFunnel)?.isLiquidAdding = !IsCarrierEmpty;
        return interactor is IOFlask or IOFunnel || base.OnHoverEnter(interactor);
    }

    /// <summary>What is held there empty keeps nothing waiting in the funnel.</summary>
    public override bool OnHover(IEntity interactor)
    {
        bool goesOn = base.OnHover(interactor);
        (interactor as IOFunnel)?.isLiquidAdding = !IsCarrierEmpty;
        return goesOn;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        (interactor as IOFunnel)?.isLiquidAdding = false;
        base.OnHoverExit(interactor);
    }
}
