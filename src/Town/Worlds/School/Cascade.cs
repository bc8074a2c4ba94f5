using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.School;

/// <summary>A fixed vessel of the cascade, from which liquid runs on into a beaker.</summary>
public abstract class CascadeVessel : IOLiquidFiller
{
    /// <summary>The one that it runs into; the last has none.</summary>
    [Own] public IOBeaker? beaker;

    /// <summary>The liquid that runs through its pipe.</summary>
    [Own] public SpriteRenderer? pipe;

    /// <summary>Something is running into it.</summary>
    public bool isLiquidAdding { get; set; }

    [field: Own]
    protected IOApparatusExperiment apparatus => field ??= Node.GetAbove<IOApparatusExperiment>()!;

    public override void Init()
    {
        base.Init();
        SetFillerPropertyBlock(0, Tint.White);
    }

    /// <summary>One tick in which it runs on or does not.</summary>
    protected void RunOn(bool runs)
    {
        if (beaker == null) return;
        if (runs)
        {
            // Each beaker gets a colour of its own, and keeps it until it is empty.
            liquidColor = beaker.IsCarrierEmpty ? apparatus.SelectColorOtherThan(GetLiquidColor) : beaker.GetLiquidColor;
            beaker.FillCarrier(liquidColor);
        }
        beaker.isLiquidAdding = runs;
        ShowRunning(runs ? beaker.fillerRenderer : null, liquidColor);
    }

    /// <summary>What is seen of it between here and that liquid.</summary>
    internal void ShowRunning(SpriteRenderer? drink, Tint colour)
    {
        stream.RunInto(drink, colour);
        pipe?.Node.Show(drink != null);
        pipe?.tint = colour;
    }
}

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

/// <summary>
/// The stand at the foot of a cascade. Once the last beaker is full, all of them run into its flask, and make a rainbow there.
/// </summary>
public sealed class IOApparatusExperiment : IObject
{
    const int Last = 4;
    const float LongestFilling = 10, InSight = 0.35f;

    /// <summary>What the beakers' liquids may look like.</summary>
    public List<Tint> colors = [];

    /// <summary>From the uppermost down.</summary>
    [Own] public List<IOBeaker> beakers = [];

    /// <summary>Where the foot of a flask stands; a third number is its depth.</summary>
    [Place] public Vector3 restPoint;

    /// <summary>Heard when there is a rainbow in the flask.</summary>
    [SoundKey] public string? rainbowSound;

    Link<IOFlask> child;
    TimedTask? filling;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override bool IsAtRest => base.IsAtRest && !IsFilling;

    /// <summary>A rainbow is running into the flask.</summary>
    public bool IsFilling => filling is { IsRunning: true };

    public override void Init() => id = ID.FLASKSTAND;

    public override bool Suits(IObject thing) => thing is IOFlask;

    /// <summary>A flask that is put there pushes the one before it out, unless that is just getting its rainbow.</summary>
    public override bool Accepts(IObject thing) => child.Value == null || !IsFilling;

    protected override void Receive(IObject thing) => Hold((IOFlask)thing, atOnce: false);

    public override void PutBack(IObject thing) => Hold((IOFlask)thing, atOnce: true);

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver == child.Value) child = null;
    }

    public Tint SelectRandomColor() => colors[Stage.Random.Next(colors.Count)];

    public Tint SelectColorOtherThan(Tint shown)
    {
        Tint colour;
        do colour = SelectRandomColor();
        while (colour == shown);
        return colour;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (child.Value is { IsCarrierFull: false, IsMoving: false } && beakers[Last].IsCarrierFull && !IsFilling)
            filling = Run(GatherRainbow());
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        return node.WithChild(child.Value);
    }

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    protected override void Check(SettingsCheck check)
    {
        if (beakers.Count <= Last) check.Mistake(nameof(beakers), $"the cascade needs {Last + 1} beakers");
        if (colors.Distinct().Count() < 2) check.Mistake(nameof(colors), "name two colours or more");
    }

    void Hold(IOFlask flask, bool atOnce)
    {
        var earlier = child.Value;
        flask.SetParent(this);
        child = flask;
        flask.GlideOnto(restPoint - flask.MainCollider.shape.Bounds.Bottom * Vector3.UnitY, atOnce);
        if (earlier != null) this.LetFallBefore(earlier);
    }

    /// <summary>Whoever still looks at the funnel, with nothing in hand, is shown what comes of it.</summary>
    void BringIntoSight()
    {
        if (iSystem.Things.Exists(thing => thing.IsSelected)) return;
        float reach = iSystem.cameraSize.X * InSight, way = child.Value!.Position.X - iSystem.CameraPosition.X;
        iSystem.scrollingListner.ChangeCameraPosition(iSystem.scrollingListner.camPosition
            + Vector2.UnitX * (way - Math.Clamp(way, -reach, reach)));
    }

    /// <summary>No finger gets the flask before it is full.</summary>
    Steps GatherRainbow()
    {
        child.Value!.ToggleAllColliders(false);
        child.Value.SetMulticolorMaterial();
        BringIntoSight();
        try
        {
            for (float seconds = 0; seconds < LongestFilling && child.Value is { } flask; seconds += Stage.TickSeconds)
            {
                bool isFull = flask.IsCarrierFull || flask.FillWithRainbow();
                if (isFull && !flask.TouchCollider.Enabled) iSystem.Audio.PlayOneShot(rainbowSound);
                if (isFull && !flask.TouchCollider.Enabled) flask.ToggleAllColliders(true);
                foreach (var beaker in beakers) beaker.EmptyTheCarrier();
                beakers[Last].ShowRunning(isFull ? null : flask.fillerRenderer, Tint.FromHsv(seconds % 1, 0.6f, 1));
                if (isFull && beakers.TrueForAll(beaker => beaker.IsCarrierEmpty)) yield break;
                yield return Wait.Frame;
            }
        }
        finally
        {
            beakers[Last].ShowRunning(null, Tint.White);
            child.Value?.ToggleAllColliders(true);
        }
    }
}
