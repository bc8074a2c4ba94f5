namespace Wuvi.Kit.Liquids;

/// <summary>
/// A vessel of a laboratory: carried over another one it leans, and once it has leaned far enough it pours, so that its own level falls
/// and the other's rises. Its kinds say what else it hovers over.
/// </summary>
public class IOLiquidFiller : IOSimple, IVessel
{
    const float LeaningPerSecond = 2, NearlyTilted = 7, RightingPerTick = 8, NearlyFull = 0.01f;

    static readonly Vector2 UnderTap = new(0.15f, 0.1f);

    /// <summary>Heard while it pours.</summary>
    [SoundKey] public string? pourSound = "water or juice pouring sound";

    /// <summary>Heard together with "pourSound".</summary>
    [SoundKey] public string? drinkSound = "drinking juice sound";

    /// <summary>The liquid. All other layers hang under it, and lean with it.</summary>
    [Own] public SpriteRenderer fillerRenderer = null!;

    /// <summary>How far it leans, in degrees against the clock. One that does not lean pours nothing.</summary>
    public float fillerRotation;

    /// <summary>How much of it is filled or emptied in a second.</summary>
    public float fillerSpeed = 1;

    /// <summary>The colour that it pours, which need not be the one that it shows.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The drops that fall from its neck.</summary>
    [Own] public Particles? stream;

    protected double nextDrinkSoundTime, nextPourSoundTime;

    bool leans;
    Link<SpriteRenderer> drink;

    public bool IsCarrierFull => GetFilledValue >= 1;

    public bool IsCarrierEmpty => GetFilledValue <= 0;

    public bool IsFull => IsCarrierFull;

    /// <summary>From 0 to 1.</summary>
    public float GetFilledValue => fillerRenderer.fill;

    public Tint GetLiquidColor => fillerRenderer.tint;

    public override void Init()
    {
        base.Init();
        SetFillerPropertyBlock(1, Tint.White);
    }

    /// <summary>How full it is, and of what colour.</summary>
    public void SetFillerPropertyBlock(float value, Tint colour) => (fillerRenderer.fill, fillerRenderer.tint) = (value, colour);

    /// <summary>One tick of being filled. True when it is full.</summary>
    public virtual bool FillCarrier(Tint colour)
    {
        float level = GetFilledValue + Stage.TickSeconds * fillerSpeed;
        SetFillerPropertyBlock(level > 1 - NearlyFull ? 1 : Math.Max(level, 0), colour);
        return IsCarrierFull;
    }

    /// <summary>One tick of being emptied. True when it is empty.</summary>
    public bool EmptyTheCarrier()
    {
        SetFillerPropertyBlock(Math.Clamp(GetFilledValue - Stage.TickSeconds * fillerSpeed, 0, 1), GetLiquidColor);
        PlayDrinkSound();
        PlayPourSound();
        return IsCarrierEmpty;
    }

    /// <summary>One tick of leaning. True once it has leaned far enough.</summary>
    public bool RotateFiller()
    {
        leans = true;
        ref var picture = ref fillerRenderer.Node.Flourish;
        picture.Turn = float.Lerp(picture.Turn, fillerRotation, LeaningPerSecond * Stage.TickSeconds);
        return fillerRotation != 0 && Math.Abs(fillerRotation - picture.Turn) <= NearlyTilted;
    }

    public virtual void PlayDrinkSound() => PlayPaced(drinkSound, ref nextDrinkSoundTime);

    public virtual void PlayPourSound() => PlayPaced(pourSound, ref nextPourSoundTime);

    public override void IUpdate()
    {
        leans = false;
        drink = null;
        base.IUpdate();
        if (isStatic) return;
        var (picture, below) = (fillerRenderer.Node, hoverInteractor.Value);
        if (below == null && picture.Flourish is { Turn: 0, Move: { X: 0, Y: 0 } }) return;
        if (!leans) picture.LeanTowards(0, RightingPerTick);
        // Under a tap its mouth comes to where the water is.
        var source = (below as ILiquidFiller)?.GetEntity().Node.GetBelow<Particles>();
        Vector2? neck = source != null ? source.Node.Position.AsVector2() - UnderTap : leans && below != null ? PlaceToPour(below) : null;
        picture.GuideNeck(stream, neck);
        stream.RunInto(drink.Value, liquidColor);
    }

    public override bool IsOverlapAABB(IEntity other) => InteracteeCollider.Bounds.Overlaps(other.MainCollider.Bounds);

    public override bool OnHover(IEntity interactor)
    {
        // Whatever fills vessels itself wants nothing poured onto it.
        if (interactor is ILiquidFiller) return base.OnHover(interactor);
        if (IsCarrierEmpty || interactor is IOLiquidFiller { IsCarrierFull: true } || !RotateFiller()) return true;
        PourInto(interactor);
        drink = DrinkIn(interactor);
        EmptyTheCarrier();
        return true;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node)?.WithLiquid(GetFilledValue, GetLiquidColor);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Liquid() is var (level, colour)) SetFillerPropertyBlock(level, colour with { A = 1 });
        base.FromJSON(node);
    }

    /// <summary>Pours into another vessel for one tick.</summary>
    protected virtual void PourInto(IEntity entity) => (entity as IOLiquidFiller)?.FillCarrier(liquidColor);

    /// <summary>The liquid in another vessel into which the stream falls.</summary>
    protected virtual SpriteRenderer? DrinkIn(IEntity entity) => (entity as IOLiquidFiller)?.fillerRenderer;

    /// <summary>Where the neck has to be to pour into another vessel.</summary>
    protected virtual Vector2? PlaceToPour(IEntity entity) => DrinkIn(entity)?.PlaceAbove();

    protected override bool HoversByFinger(IEntity entity) => entity is IOLiquidFiller;

    /// <summary>The next pour is heard at once.</summary>
    protected void ForgetSounds() => nextDrinkSoundTime = nextPourSoundTime = 0;

    void PlayPaced(string? key, ref double next)
    {
        if (Stage.Time < next || iSystem.Audio.GetAudioClip(key) is not { } clip) return;
        iSystem.Audio.PlayOneShot(clip);
        next = Stage.Time + clip.Seconds;
    }
}
