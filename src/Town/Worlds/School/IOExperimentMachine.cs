using Wuvi.Kit.Liquids;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.School;

/// <summary>
/// A flask that is poured into it colours its bowl and its tube. When the flask is empty, or has left with enough poured, the thermometer
/// rises, and a toy of the tube's colour comes out. Whoever gives it anything else sees what it wants.
/// </summary>
public sealed class IOExperimentMachine : IObject
{
    const string Resting = "anim0", Rising = "anim1";
    const float FadingPerSecond = 2.25f, RainbowSpeed = 6, BesideMouth = 2.1f, Enough = 0.4f, SecondsOfRising = 1.5f;

    /// <summary>What may be in the tube at the end.</summary>
    public List<Tint> liquidColors = [];

    /// <summary>The toys, one for each colour that may be in the tube.</summary>
    public List<Template> toysList = [];

    /// <summary>What it makes of a rainbow.</summary>
    public Template rainbowToy = null!;

    /// <summary>The liquid in its tube and in its bowl.</summary>
    [Own] public SpriteRenderer tubeliquid = null!, bowlLiquid = null!;

    /// <summary>Where the toy comes out.</summary>
    [Own] public OutputSlot content = null!;

    /// <summary>Heard when the toy is there.</summary>
    [SoundKey] public string? toyAppearedSound;

    /// <summary>Heard when the thermometer rises.</summary>
    [SoundKey] public string? thermometerSound;

    [Own] Animator animator = null!;
    Link<IOFlask> poured;
    Tint newColor, pouredColor;
    int randomIndex;

    /// <summary>How much of a flask has come in since the last toy.</summary>
    float amount;

    bool isRainbow, isRising;
    TimedTask? pouring, fading;

    public override bool IsAtRest => base.IsAtRest && !isRising;

    public override void Init()
    {
        id = ID.APPARATUS;
        animator = Get<Animator>()!;
        animator.Play(Resting);
    }

    /// <summary>It gurgles, and thinks of a flask.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        AskForFlask();
        return true;
    }

    /// <summary>Somebody begins to pour. False while another does, or the thermometer rises: then the flask waits.</summary>
    public bool BeginExperiment(IOFlask carrier, Tint colour)
    {
        if (isRising || pouring is { IsRunning: true }) return false;
        if (content.Thing is { } waiting) this.LetFallBefore(waiting);
        fading?.Stop();
        poured = carrier;
        pouring = Run(CheckLiquidPoured(colour));
        return true;
    }

    /// <summary>A flask that was pouring has gone. One that was emptied earlier may go while the next one pours.</summary>
    public void StopCheckingLIquidPoured(IOFlask carrier)
    {
        if (poured.Value != carrier || pouring is not { IsRunning: true }) return;
        pouring.Stop();
        if (amount >= Enough) Run(Rise());
        else AskForFlask();
    }

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is IOFlask;

    public override bool Accepts(IObject thing) => true;

    /// <summary>It wants nothing but flasks, and says so.</summary>
    public override bool SeemsToTake(IObject thing) => thing is not IOFlask;

    public override void ShowRefusal()
    {
        base.ShowRefusal();
        AskForFlask();
    }

    /// <summary>A flask that is let go over it comes down beside its mouth, and hides no toy.</summary>
    protected override void Receive(IObject thing) => LetFallBeside(thing);

    /// <summary>It sends every open vessel aside, also a test tube, which holds too little for it.</summary>
    public override bool Obstructs(IObject thing) => thing is OpenVessel;

    protected override void SendAway(IObject thing) => LetFallBeside(thing);

    /// <summary>For the rising clip's events.</summary>
    public void SpawnRandomToy()
    {
        if (!isRising) return;
        (isRising, amount) = (false, 0);
        iSystem.Audio.PlayOneShot(toyAppearedSound);
        this.MakeRoomAmong(thing => toysList.Exists(toy => toy.Guid == thing.PrefabGuid));
        var toy = content.Give(isRainbow ? rainbowToy : toysList[randomIndex]);
        (toy as IOSimple)?.IsFresh = true;
    }

    /// <summary>A toy that waited here at the last visit waits again, and the thermometer is up.</summary>
    public override void OnChildAttached(IEntity child)
    {
        if (iSystem.IsRestoring) animator.PlayToEnd(Rising);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        animator.Play(Resting);
        fading = Run(ResetColours());
        if (child is IObject toy) this.HopOutIfOnlyTapped(toy);
    }

    [Saved("tube")]
    Tint Tube
    {
        get => tubeliquid.tint;
        set => tubeliquid.tint = value;
    }

    [Saved("bowl")]
    Tint Bowl
    {
        get => bowlLiquid.tint;
        set => bowlLiquid.tint = value;
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        if (amount > 0) (node["amount"], node["toy"], node["rainbow"]) = (amount, randomIndex, isRainbow);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        amount = Math.Clamp(node.Number("amount") ?? 0, 0, 1);
        randomIndex = Math.Clamp((int)(node.Number("toy") ?? 0), 0, liquidColors.Count - 1);
        isRainbow = node.Flag("rainbow");
        (newColor, pouredColor) = (isRainbow ? tubeliquid.tint : liquidColors[randomIndex], bowlLiquid.tint);
        // The last visit ended while the thermometer rose.
        if (amount >= Enough) Run(Rise());
    }

    protected override void Check(SettingsCheck check)
    {
        if (toysList.Count != liquidColors.Count) check.Mistake(nameof(toysList), "name one toy for each of the \"liquidColors\"");
    }

    void LetFallBeside(IObject vessel)
    {
        var (ground, middle) = (OwnFloor, content.Node.Position.X);
        ground.LetFall(vessel, new[] { 0.3f, 0.9f }.SelectMany(row =>
            new[] { -1, 1, -1.6f, 1.6f }.Select(side => new Vector2(middle + side * BesideMouth, ground.Top - row))));
    }

    /// <summary>Until the flask is empty. A rainbow keeps changing its colour on the way in.</summary>
    Steps CheckLiquidPoured(Tint colour)
    {
        randomIndex = Stage.Random.Next(liquidColors.Count);
        newColor = liquidColors[randomIndex];
        isRainbow = poured.Value!.isMultiColorFlask;
        pouredColor = colour;
        float level = poured.Value.GetFilledValue;
        while (poured.Value is { IsCarrierEmpty: false } flask)
        {
            if (isRainbow) newColor = pouredColor = flask.liquidColor;
            amount = Math.Min(1, amount + Math.Max(0, level - flask.GetFilledValue));
            level = flask.GetFilledValue;
            Colour(isRainbow ? RainbowSpeed : 1);
            yield return Wait.Frame;
        }
        if (poured.Value != null) Run(Rise());
    }

    void Colour(float speed)
    {
        float way = Stage.TickSeconds * speed;
        (tubeliquid.tint, bowlLiquid.tint) = (Tint.Lerp(tubeliquid.tint, newColor, way), Tint.Lerp(bowlLiquid.tint, pouredColor, way));
    }

    /// <summary>The thermometer rises, and what was poured in a hurry still gets its full colour.</summary>
    Steps Rise()
    {
        (isRising, amount) = (true, 1);
        iSystem.Audio.PlayOneShot(thermometerSound);
        animator.Restart(Rising);
        for (float seconds = 0; seconds < SecondsOfRising; seconds += Stage.TickSeconds)
        {
            Colour(2);
            yield return Wait.Frame;
        }
    }

    void AskForFlask()
    {
        if (!isRising && content.Thing == null && pouring is not { IsRunning: true }) animator.Restart("tapped");
    }

    Steps ResetColours()
    {
        tubeliquid.tint = Tint.White;
        var from = bowlLiquid.tint;
        for (float way = 0; way < 1; way += FadingPerSecond * Stage.TickSeconds)
        {
            bowlLiquid.tint = Tint.Lerp(from, Tint.White, way);
            yield return Wait.Frame;
        }
        bowlLiquid.tint = Tint.White;
    }
}
