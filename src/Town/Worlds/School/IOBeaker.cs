using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>A beaker that runs over into the next one while more comes in. It stays full then.</summary>
public sealed class IOBeaker : CascadeVessel
{
    public override void Init()
    {
        base.Init();
        id = ID.BEAKER;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        RunOn(IsCarrierFull && isLiquidAdding);
    }

    /// <summary>Only the funnel takes anything from outside. It shows that itself.</summary>
    public override bool SeemsToTake(IObject thing) => thing is OpenVessel;

    public override void ShowRefusal() => apparatus.Node.GetBelow<IOFunnel>()!.ShowRefusal();

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        ForgetSounds();
    }
}
