using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>Liquid waits in it as long as somebody pours, and then runs down into the first beaker.</summary>
public sealed class IOFunnel : CascadeVessel
{
    bool overflows;

    public override void Init()
    {
        base.Init();
        id = ID.FUNNEL;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        // Nobody can pour into a full one, so it does not wait for that.
        overflows = !IsCarrierEmpty && (overflows || IsCarrierFull);
        bool runs = !IsCarrierEmpty && (overflows || !isLiquidAdding);
        RunOn(runs);
        if (runs) EmptyTheCarrier();
    }

    public override bool Suits(IObject thing) => thing is OpenVessel;

    public override bool Accepts(IObject thing) => true;

    /// <summary>What is let go over it comes down side by side before the cascade.</summary>
    protected override void Receive(IObject thing) => apparatus.LetFallBefore(thing);
}
