using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Characters.States;

namespace Wuvi.Kit.Liquids;

/// <summary>
/// A glass, whose drink rises while it is filled and sinks with every sip. The level and the colour are two things: a tap only colours
/// what is in it. Any glass fits every holder, whatever world it comes from.
/// </summary>
public partial class IOGlass : IOLiquidCarrier, IActsInHand
{
    const string Drinking = "drinking juice sound", Disgust = "Expression_Angry";
    const float Step = 0.01f, Rise = 0.01f, Sip = 0.008f, RefillDelay = 5, LongestDrink = 5.5f;
    const int TicksPerSipInHand = 4;

    static readonly int[] Takers =
        [ID.SIMPLE_PLATE, ID.WATER_TAP, ID.CHARACTER_MOUTH, ID.CHARACTER_HAND, ID.DUSTBIN, ID.MUG_HOLDER, ID.COLDRON, ID.WATERFALL];

    /// <summary>Heard while somebody drinks from it.</summary>
    [SoundKey] public string? drinkSound = Drinking;

    /// <summary>Full at first, and again some seconds after it was drunk empty.</summary>
    public bool autoFill;

    /// <summary>The drink with which "autoFill" fills it.</summary>
    public Tint liquidColorForAutoFill = Tint.White;

    /// <summary>How deep the drink can be; left out, as its layer is drawn.</summary>
    [Span] public float depth;

    TimedTask? drinkSoundTask, refill, magic;
    Link<CharacterBehaviour> enchanted;
    Link<IOColdron> cauldron;
    int timesEmptied, fillings;
    double drinkingEnds;

    /// <summary>Whoever drinks it takes its colour for a while.</summary>
    public bool isMagicalJuice { get; set; }

    /// <summary>It comes from a cauldron, and tastes like that.</summary>
    public bool weirdLiquid { get; set; }

    /// <summary>The pattern of a cauldron's brew, which the drink has then.</summary>
    public Sprite? glowMaterial { get; set; }

    /// <summary>A timed drink has begun with something in the glass, and has not been heard yet.</summary>
    public bool oneTimeCall { get; private set; } = true;

    public SpriteRenderer fillerRenderer => filler!;

    public bool isFilled => Level >= 1;

    public override bool IsFull => isFilled;

    public override bool IsAtRest => base.IsAtRest && fillings == 0;

    protected override float LevelToCome => fillings > 0 ? 1 : Level;

    bool IsClear => fillerRenderer.tint.A < 0.00001f;

    /// <summary>From 0 to 1.</summary>
    protected float Level
    {
        get => fillerRenderer.fill;
        set
        {
            fillerRenderer.fill = Math.Clamp(value, 0, 1);
            PlaceSurface();
        }
    }

    public override void Init()
    {
        Log.Info($"sprite color {Node.Find("filler")?.Get<SpriteRenderer>()?.tint}");
        base.Init();
        id = ID.GLASS;
        onReleaseFilter.AddInteractors(Takers);
        if (depth == 0) depth = fillerRenderer.sprite!.Bounds.Size.Y;
        Reset();
        refill?.Stop();
        if (autoFill) (fillerRenderer.tint, Level) = (liquidColorForAutoFill, 1);
    }

    /// <summary>While somebody lifts it to the mouth, the drink gets less.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (cauldron.Value is { } left && (!IsSelected || !IsOverlapAABB(left))) LeaveCauldron(left);
        if (Stage.Time < drinkingEnds && Stage.Frame % TicksPerSipInHand == 0 && Level > 0 && this.IsAtHoldersMouth())
            LetSip(((CharacterHand)Parent!).character);
    }

    public void OnTaken(CharacterHand hand) => drinkingEnds = this.DrinkingEnds();

    public void OnLeft(CharacterHand hand) => drinkingEnds = 0;

    /// <summary>Empties it, and takes out whatever else is in it.</summary>
    public void Reset()
    {
        timesEmptied++;
        StopColouring();
        foreach (var topping in Toppings) topping.DestroySceneObject();
        Level = 0;
        ForgetMagic();
        RefillLater();
    }

    public override void FillFrom(ILiquidFiller? source, float waitTime = 0)
    {
        base.FillFrom(source, waitTime);
        Run(FillIt());
    }

    /// <summary>Raises the drink to the brim. Several at once are quicker. Run by whoever fills it, or by itself.</summary>
    public Steps FillIt()
    {
        int before = timesEmptied;
        if (weirdLiquid) Glow();
        fillings++;
        try
        {
            while (Level < 1 && timesEmptied == before)
            {
                Level += Rise / depth;
                yield return Wait.Seconds(Step);
            }
        }
        finally
        {
            fillings--;
            // Whoever was filling it has gone; the drink is in all the same.
            if (timesEmptied == before && !IsDestroyed) Level = 1;
        }
    }

    /// <summary>One sip: a drink is no food, and its vessel empties itself. Nobody drinks while it is being filled.</summary>
    public void DrinkIt()
    {
        if (fillings > 0) return;
        if (Level <= Rise / depth)
        {
            Level = 0;
            fillerRenderer.tint = default;
            ForgetMagic();
            RefillLater();
        }
        else
        {
            Level -= Sip / depth;
            if (drinkSoundTask is not { IsRunning: true }) drinkSoundTask = Run(PlayDrinkSound());
        }
        MeltIce();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is IOColdron brew) FillAt(brew);
        return interactor is CharacterMouth mouth ? OfferTo(mouth, isNew: true) : base.OnHoverEnter(interactor);
    }

    /// <summary>A sip at every tick for which it is held to a mouth.</summary>
    public override bool OnHover(IEntity interactor) =>
        interactor is CharacterMouth mouth ? OfferTo(mouth, isNew: false) : base.OnHover(interactor);

    /// <summary>
    /// Nobody calls this: it is for kinds that are drunk in one go, and empty after a while at that mouth. All others are drunk by sips.
    /// </summary>
    public Steps OnDrink(Link<IEntity> mouth)
    {
        if (!IsClear) oneTimeCall = true;
        float left = LongestDrink;
        do
        {
            yield return Wait.Frame;
            left -= Stage.TickSeconds;
        }
        while (left > 0 && mouth.Value is { } near && Overlapping(near.MainCollider.Bounds, MainCollider.Bounds));
        if (left > 0) yield break;
        (fillerRenderer.tint, Level) = (default, 0);
        if (!oneTimeCall) yield break;
        iSystem.Audio.PlayOneShot(drinkSound);
        oneTimeCall = false;
    }

    public Steps AutoFill()
    {
        yield return Wait.Seconds(RefillDelay);
        // The child was quicker.
        if (Level > 0) yield break;
        fillerRenderer.tint = liquidColorForAutoFill;
        yield return Wait.For(FillIt());
    }

    /// <summary>The drinker's skin takes the drink's colour for a while. Run on the drinker, for the glass may be gone by then.</summary>
    public Steps MagicalJuice(CharacterBehaviour character)
    {
        if (!isMagicalJuice) yield break;
        var colour = fillerRenderer.tint;
        yield return Wait.Seconds(2);
        character.skinData.bodyColorHandler.ApplyBriefly(colour);
        try
        {
            yield return Wait.Seconds(10);
        }
        finally
        {
            character.ChangeSkinColorToOriginal();
        }
    }

    /// <summary>Nobody calls this: it goes down, and is then let go as by a finger.</summary>
    public Steps MoveDownwards()
    {
        MoveTo(Position - 2 * Vector3.UnitY);
        yield return Wait.Seconds(0.5f);
        OnReleased();
    }

    public Steps PlayDrinkSound()
    {
        iSystem.Audio.PlayOneShot(drinkSound);
        yield return Wait.Seconds(iSystem.Audio.GetAudioClip(drinkSound, Drinking)?.Seconds ?? 0);
    }

    public static bool Overlapping(Bounds one, Bounds other) => one.Overlaps(other);

    protected override bool HoversByFinger(IEntity entity) => entity is IMouth;

    /// <summary>Asked anew at every tick over the cauldron, and the longer it stays, the quicker it is full.</summary>
    void FillAt(IOColdron brew)
    {
        (cauldron, weirdLiquid, glowMaterial) = (brew, true, brew.liquidMat);
        FillFrom(brew);
        if (!brew.isPouringSoundPlayed) iSystem.Audio.PlayOneShot(brew.pourSound);
        brew.isPouringSoundPlayed = true;
    }

    void LeaveCauldron(IOColdron brew)
    {
        cauldron = null;
        brew.StopFilling();
    }

    /// <summary>False when the mouth wants nothing just now. An empty glass is only tried once.</summary>
    bool OfferTo(CharacterMouth mouth, bool isNew)
    {
        var drinker = mouth.character;
        if (!mouth.OpenMouth(this)) return false;
        if (IsClear && !isNew) return true;
        if (weirdLiquid && drinker.State.Name == CharacterState.STAND) drinker.SetCharacterAnimation(Disgust, 1);
        LetSip(drinker);
        return true;
    }

    /// <summary>From a finger's hand or from her own, the drink does the same to her.</summary>
    void LetSip(CharacterBehaviour drinker)
    {
        if (weirdLiquid) drinker.ShowEmotions(Emoji.Yakk);
        DrinkIt();
        Log.Info($"{drinker.Name} drinks of {Name}");
        if (!isMagicalJuice || (enchanted.Value == drinker && magic is { IsRunning: true })) return;
        enchanted = drinker;
        magic = drinker.Node.Run(MagicalJuice(drinker));
    }

    void RefillLater()
    {
        if (autoFill && refill is not { IsRunning: true }) refill = Run(AutoFill());
    }

    /// <summary>Lets the drink glow in the colour of a cauldron's brew.</summary>
    void Glow() => (fillerRenderer.Pattern, fillerRenderer.IsPatternTinted) = (glowMaterial, true);

    void ForgetMagic() =>
        (isMagicalJuice, weirdLiquid, fillerRenderer.Pattern, fillerRenderer.IsPatternTinted) = (false, false, null, false);
}
