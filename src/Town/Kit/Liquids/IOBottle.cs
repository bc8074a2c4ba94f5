namespace Wuvi.Kit.Liquids;

/// <summary>A drinking bottle: it fills tumblers, and comes back full when it was thrown away.</summary>
public class IOBottle : IOFiller
{
    const float DrunkPerSecond = 0.5f;

    /// <summary>The drink that it holds.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The drops that fall from its neck.</summary>
    [Own] public Particles? stream;

    Link<IOGlassAdvanced> glass;

    protected override Particles? Neck => stream;

    public override void Init()
    {
        base.Init();
        SetFillerPropertyBlock(1, liquidColor);
    }

    public override void OnEnterInteractor(IEntity interactor)
    {
        glass = interactor as IOGlassAdvanced;
        base.OnEnterInteractor(interactor);
    }

    public override void OnExitInteractor(IEntity? interactor)
    {
        base.OnExitInteractor(interactor);
        glass = null;
    }

    /// <summary>The speed is set when the pouring begins: a glass that is half full takes half as much out of the bottle.</summary>
    public override Steps EmptyTheCarrier(Link<IEntity> interactor)
    {
        float rate = glass.Value?.InteracteeFillSpeed(HeightOfLiquid) ?? DrunkPerSecond;
        if (glass.Value == null) PlayDrinkSound();
        else PlayPourSound();
        stream.RunInto(glass.Value?.fillerRenderer, liquidColor);
        try
        {
            while (!IsCarrierEmpty && isMatchInteractor && glass.Value is not { IsCarrierFull: true })
            {
                glass.Value?.FillCarrier(liquidColor);
                SetFillerPropertyBlock(GetFilledValue - Stage.TickSeconds * rate, liquidColor);
                yield return Wait.Frame;
            }
        }
        finally
        {
            stream.RunInto(null, liquidColor);
        }
    }

    public override bool OnDump()
    {
        SetFillerPropertyBlock(1, liquidColor);
        return base.OnDump();
    }
}
