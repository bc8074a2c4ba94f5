using Wuvi.Kit.Food;

namespace Wuvi.Kit.Liquids;

/// <summary>
/// A bottle or jug that never runs dry. Carried over a vessel it leans, pours once when it has leaned far enough, and rights itself.
/// </summary>
public class IORotatingFiller : IOSimple, ILiquidFiller
{
    const float LeaningPerTick = 1.5f, RightingPerTick = 0.8f, StillPouring = 0.7f;

    /// <summary>The layer that leans, with all that hangs under it; left out, the first one.</summary>
    [Own, SetByCode] public SpriteRenderer renderer = null!;

    /// <summary>Heard as soon as it leans over a vessel.</summary>
    [SoundKey] public string? pourSound = "water or juice pouring sound";

    /// <summary>What it pours into must touch this.</summary>
    [Own] public Collider scanCollider = null!;

    /// <summary>The colour that it pours.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The layers that have the colour that it pours.</summary>
    [Own] public List<SpriteRenderer> liquids = [];

    /// <summary>The drops that fall from its neck.</summary>
    [Own] public Particles? stream;

    /// <summary>How far it leans to pour, in degrees against the clock.</summary>
    public float rotation;

    /// <summary>The fruit whose juice it holds.</summary>
    public FruitCategory fruitSelected;

    Link<IOLiquidCarrier> toFill;
    bool isRefilled;

    /// <summary>The sound has been heard since it was last over nothing.</summary>
    protected bool isPouringSoundPlayed;

    public override void Init()
    {
        base.Init();
        renderer ??= _renderer!;
        if (liquidColor.A == 0) liquidColor = liquidColor with { A = 1 };
        foreach (var part in liquids) part.tint = liquidColor;
        onReleaseFilter.AddInteractors(ID.GLASS, ID.WALL, ID.PATH_FOLLOWER, ID.COLDRON);
        scanCollider.Enabled = false;
        ResetFiller();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsSelected) PourOrRight();
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) ResetFiller();
        return base.OnPointerUp(point, pointerId);
    }

    /// <summary>A tap plays the clip "tapped", where there is one.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Get<Animator>()?.RestartIfItHas("tapped");
        return Get<Animator>() != null;
    }

    /// <summary>It holds something else from now on. That is saved.</summary>
    public void ChangeLiquid(Tint colour)
    {
        (liquidColor, isRefilled) = (colour, true);
        foreach (var part in liquids) part.tint = colour;
    }

    [Saved("liquid", OnlyIfSet = true)]
    Tint? NewLiquid
    {
        get => isRefilled ? liquidColor : null;
        set
        {
            if (value is { A: > 0 } colour) ChangeLiquid(colour);
        }
    }

    public virtual IEntity GetEntity() => this;

    public virtual Tint GetLiquidColor() => liquidColor;

    /// <summary>The vessel below it. A kind that pours into something else answers none.</summary>
    public virtual IOLiquidCarrier? GetLiquidCarrier() => this.EntitiesToFill(scanCollider).OfType<IOLiquidCarrier>().FirstOrDefault();

    /// <summary>Upright at once.</summary>
    public void ResetFiller()
    {
        (renderer.Node.Flourish.Turn, renderer.Node.Flourish.Move) = (0, default);
        toFill = null;
        stream.RunInto(null, liquidColor);
    }

    /// <summary>One tick over that vessel, or over none.</summary>
    public void Fill(IOLiquidCarrier? carrier)
    {
        if (carrier == null || carrier == toFill.Value)
        {
            renderer.Node.LeanTowards(0, RightingPerTick);
            if (carrier == null) (toFill, isPouringSoundPlayed) = (null, false);
        }
        else
        {
            if (renderer.Node.LeanTowards(rotation, LeaningPerTick)) PourInto(carrier);
            if (!isPouringSoundPlayed) iSystem.Audio.PlayOneShot(pourSound);
            isPouringSoundPlayed = true;
        }
        float leaning = renderer.Node.Flourish.Turn / rotation;
        renderer.Node.GuideNeck(stream, leaning > 0.1f ? carrier?.filler?.PlaceAbove() : null);
        stream.RunInto(leaning > StillPouring ? toFill.Value?.filler : null, liquidColor);
    }

    /// <summary>It tints a cauldron's brew, and hovers over nothing else.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is IOColdron cauldron) Run(cauldron.ChangeColor(liquidColor));
        return interactor is IOColdron;
    }

    /// <summary>One tick in a hand.</summary>
    protected virtual void PourOrRight() => Fill(GetLiquidCarrier());

    void PourInto(IOLiquidCarrier carrier)
    {
        toFill = carrier;
        Log.Info($"Liquidcarrier{carrier.Name}");
        carrier.FillFrom(this);
    }
}
