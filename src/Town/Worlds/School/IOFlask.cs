using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>
/// A flask of the laboratory: it pours into the funnel and into the experiment machine. The stand of the cascade fills it with a rainbow.
/// </summary>
public sealed class IOFlask : OpenVessel
{
    const float RainbowsPerSecond = 0.5f, Patience = 0.6f;

    Link<IOBeaker> aimedAt;
    float secondsThere;

    /// <summary>The pattern of a rainbow in it, drawn in the same space.</summary>
    public Sprite multiColorSprite = null!;

    /// <summary>There is a rainbow in it.</summary>
    public bool isMultiColorFlask { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.FLASK;
        onReleaseFilter.AddInteractors(ID.FUNNEL, ID.FLASKSTAND, ID.APPARATUS);
    }

    public override void IUpdate()
    {
        // A rainbow runs out in all its colours, one after the other.
        if (isMultiColorFlask) liquidColor = Tint.FromHsv((float)(Stage.Time * RainbowsPerSecond % 1), 0.6f, 1);
        base.IUpdate();
        if (isMultiColorFlask && IsCarrierEmpty) ShowRainbow(false);
        if (IsSelected) AskBeaker();
    }

    /// <summary>From now on what is in it is a rainbow.</summary>
    public void SetMulticolorMaterial() => ShowRainbow(true);

    /// <summary>One tick of the stand's rainbow.</summary>
    public bool FillWithRainbow() => base.FillCarrier(Tint.White);

    /// <summary>Any other liquid takes the rainbow's place.</summary>
    public override bool FillCarrier(Tint colour)
    {
        ShowRainbow(false);
        return base.FillCarrier(colour);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        switch (interactor)
        {
            case IOFunnel funnel:
                funnel.isLiquidAdding = !IsCarrierEmpty;
                return true;
            case IOExperimentMachine machine when !IsCarrierEmpty:
                return machine.BeginExperiment(this, liquidColor);
            default:
                return base.OnHoverEnter(interactor);
        }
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
        (interactor as IOExperimentMachine)?.StopCheckingLIquidPoured(this);
        base.OnHoverExit(interactor);
    }

    /// <summary>A rainbow that is still running in will be all there.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (isMultiColorFlask) node?["rainbow"] = true;
        if (Parent is IOApparatusExperiment { IsFilling: true }) node?.WithLiquid(1, GetLiquidColor);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        ShowRainbow(node.Flag("rainbow"));
    }

    protected override SpriteRenderer? DrinkIn(IEntity entity) =>
        entity is IOExperimentMachine machine ? machine.bowlLiquid : base.DrinkIn(entity);

    protected override bool HoversByFinger(IEntity entity) => entity is IOExperimentMachine || base.HoversByFinger(entity);

    /// <summary>A beaker takes nothing from outside. Whoever waits over it is shown the funnel.</summary>
    void AskBeaker()
    {
        bool isBusy = IsCarrierEmpty || hoverInteractor.Value != null;
        var beaker = isBusy ? null : this.EntitiesUnder(InteracteeCollider).OfType<IOBeaker>().FirstOrDefault();
        if (beaker != aimedAt.Value) (aimedAt, secondsThere) = (beaker, 0);
        float before = secondsThere;
        secondsThere += Stage.TickSeconds;
        if (before < Patience && secondsThere >= Patience) beaker?.ShowRefusal();
    }

    void ShowRainbow(bool status) => (isMultiColorFlask, fillerRenderer.Pattern) = (status, status ? multiColorSprite : null);
}
