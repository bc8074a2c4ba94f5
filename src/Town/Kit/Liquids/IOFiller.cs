using Wuvi.Characters.Parts;
using Wuvi.Characters.Variants;

namespace Wuvi.Kit.Liquids;

/// <summary>
/// A vessel of the second family, a tumbler or a drinking bottle. Carried near a mouth or a tumbler it leans, and is then emptied for
/// as long as it stays there. Machines that fill glasses do not know it.
/// </summary>
public class IOFiller : IOSimple, IActsInHand
{
    const float LeaningPerSecond = 1.2f, DrunkInHandPerSecond = 0.3f, RightingPerTick = 8;

    /// <summary>Heard when it pours.</summary>
    [SoundKey] public string? pourSound = "water or juice pouring sound";

    /// <summary>Heard when somebody drinks from it.</summary>
    [SoundKey] public string? drinkSound = "drinking juice sound";

    /// <summary>The liquid. All other layers hang under it, and lean with it.</summary>
    [Own] public SpriteRenderer fillerRenderer = null!;

    /// <summary>Whoever is to drink, or to be filled, must touch this.</summary>
    [Own] public Collider scanCollider = null!;

    /// <summary>How far it leans, in degrees against the clock.</summary>
    public float rotation;

    /// <summary>How much of it is filled in a second when something pours into it.</summary>
    public float fillSpeed;

    /// <summary>Only babies drink from it.</summary>
    public bool onlyForBabies;

    protected bool isMatchInteractor, carrierTilted;

    Link<IEntity> matchedInteractor;
    TimedTask? tilting;
    double drinkingEnds;

    public bool IsCarrierFull => GetFilledValue >= 1;

    public bool IsCarrierEmpty => GetFilledValue <= 0;

    /// <summary>From 0 to 1.</summary>
    public float GetFilledValue => fillerRenderer.fill;

    public Tint GetLiquidColor => fillerRenderer.tint;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
        scanCollider.Enabled = false;
        SetFillerPropertyBlock(1, Tint.White);
    }

    /// <summary>How full it is, and of what colour.</summary>
    public void SetFillerPropertyBlock(float value, Tint colour) =>
        (fillerRenderer.fill, fillerRenderer.tint) = (Math.Clamp(value, 0, 1), colour);

    /// <summary>One tick of being filled.</summary>
    public void FillCarrier(Tint colour) => SetFillerPropertyBlock(GetFilledValue + Stage.TickSeconds * fillSpeed, colour);

    /// <summary>How much a vessel of that height loses in a second while it fills this one: the less room is left, the less.</summary>
    public float InteracteeFillSpeed(float fillerHeight) => fillSpeed * (1 - GetFilledValue) * HeightOfLiquid / fillerHeight;

    /// <summary>The mouth or tumbler at which it is held.</summary>
    public IEntity? GetMatchedInteractors() => this.EntitiesToFill(scanCollider).FirstOrDefault(IsPartner);

    public override void IUpdate()
    {
        base.IUpdate();
        if (Stage.Time < drinkingEnds && this.IsAtHoldersMouth())
            SetFillerPropertyBlock(GetFilledValue - Stage.TickSeconds * DrunkInHandPerSecond, GetLiquidColor);
        if (fillerRenderer.Node.Flourish is { Turn: 0, Move: { X: 0, Y: 0 } }) return;
        bool leans = tilting is { IsRunning: true };
        if (!leans) fillerRenderer.Node.LeanTowards(0, RightingPerTick);
        fillerRenderer.Node.GuideNeck(Neck, !leans ? null : matchedInteractor.Value switch
        {
            IOGlassAdvanced tumbler => tumbler.fillerRenderer.PlaceAbove(),
            { } mouth => mouth.Node.Position.AsVector2(),
            null => null,
        });
    }

    public void OnTaken(CharacterHand hand) => drinkingEnds = this.DrinkingEnds();

    public void OnLeft(CharacterHand hand) => drinkingEnds = 0;

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) OnExitInteractor(null);
        return base.OnPointerUp(point, pointerId);
    }

    public override void OnMoved(Vector2 moveVector)
    {
        base.OnMoved(moveVector);
        if (!IsSelected) return;
        var partner = GetMatchedInteractors();
        // It may come straight from one to the next.
        if (isMatchInteractor && partner != matchedInteractor.Value) OnExitInteractor(null);
        matchedInteractor = partner;
        if (partner != null && !isMatchInteractor) OnEnterInteractor(partner);
    }

    public virtual void OnEnterInteractor(IEntity interactor)
    {
        isMatchInteractor = true;
        if (tilting is not { IsRunning: true }) tilting = Run(RotateCarrier(interactor));
    }

    public virtual void OnExitInteractor(IEntity? interactor)
    {
        isMatchInteractor = carrierTilted = false;
        ResetCarrier();
    }

    /// <summary>It rights itself, and forgets whom it was held to.</summary>
    public void ResetCarrier()
    {
        tilting?.Stop();
        matchedInteractor = null;
    }

    /// <summary>Leans until it is far enough over, and is then emptied.</summary>
    public virtual Steps RotateCarrier(Link<IEntity> interactor)
    {
        while (isMatchInteractor && !IsCarrierEmpty && interactor.Value is not (null or IOGlassAdvanced { IsCarrierFull: true }))
        {
            if (Lean())
            {
                carrierTilted = true;
                yield return Wait.For(EmptyTheCarrier(interactor));
            }
            yield return Wait.Frame;
        }
    }

    /// <summary>It is drunk, or fills the other tumbler.</summary>
    public virtual Steps EmptyTheCarrier(Link<IEntity> interactor)
    {
        double nextSound = 0;
        if (iSystem.Audio.GetAudioClip(drinkSound) == null) Log.Info("Drink clip is empty");
        while (isMatchInteractor && !IsCarrierEmpty && interactor.Value is not (null or IOGlassAdvanced { IsCarrierFull: true }))
        {
            var tumbler = interactor.Value as IOGlassAdvanced;
            if (Stage.Time >= nextSound)
            {
                nextSound = Stage.Time + (iSystem.Audio.GetAudioClip(drinkSound)?.Seconds ?? 0);
                if (tumbler == null) PlayDrinkSound();
                else PlayPourSound();
            }
            tumbler?.FillCarrier(GetLiquidColor);
            SetFillerPropertyBlock(GetFilledValue - Stage.TickSeconds * (tumbler?.fillSpeed ?? 1), GetLiquidColor);
            yield return Wait.Frame;
        }
    }

    public void PlayDrinkSound() => iSystem.Audio.PlayOneShot(drinkSound);

    public void PlayPourSound() => iSystem.Audio.PlayOneShot(pourSound);

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node)?.WithLiquid(GetFilledValue, GetLiquidColor);

    public override void FromJSON(JsonNode? node)
    {
        if (node.Liquid() is var (level, colour)) SetFillerPropertyBlock(level, colour with { A = 1 });
        base.FromJSON(node);
    }

    /// <summary>Where its stream begins, if it pours one.</summary>
    protected virtual Particles? Neck => null;

    protected float HeightOfLiquid => fillerRenderer.sprite!.Bounds.Size.Y;

    /// <summary>One tick of leaning. True once it has leaned far enough.</summary>
    protected bool Lean() =>
        fillerRenderer.Node.LeanTowards(rotation, Math.Abs(rotation) * LeaningPerSecond * Stage.TickSeconds) && !carrierTilted;

    bool IsPartner(IEntity entity) => entity is IOGlassAdvanced
        || (entity is CharacterMouth mouth && (onlyForBabies ? mouth.character is Infant : mouth.id == ID.CHARACTER_MOUTH)
            && (mouth.OpenMouth(this) || mouth is BabyMouth));
}
