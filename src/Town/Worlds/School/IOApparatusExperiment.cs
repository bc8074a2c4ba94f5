namespace Wuvi.Worlds.School;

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
