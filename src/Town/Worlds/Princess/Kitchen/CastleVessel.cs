using Wuvi.Characters.Parts;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Princess.Kitchen;

/// <summary>
/// A cup or a glass of the castle. It is filled by pots and ladles, and drunk empty: held to a mouth, or by whoever has it in hand.
/// </summary>
public abstract class CastleVessel : IORotatingObj_Princess, IActsInHand, IVessel
{
    const float DrinkingSeconds = 0.5f;

    double drinkingEnds;

    public bool IsFull => isFilled();

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.PLATE_CONTAINER, ID.CHARACTER_MOUTH);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (Stage.Time < drinkingEnds && this.IsAtHoldersMouth()) Empty();
    }

    public override bool OnHoverEnter(IEntity interactor) =>
        interactor is CharacterMouth mouth ? OfferTo(mouth) : base.OnHoverEnter(interactor);

    public override bool OnHover(IEntity interactor) => interactor is CharacterMouth mouth ? OfferTo(mouth) : base.OnHover(interactor);

    /// <summary>What was in it before is drunk, or poured away, and that is heard.</summary>
    public override Steps FadeIn(Tint colour, float duration)
    {
        if (filler?.tint.A > 0) PlaySound("drinking");
        return base.FadeIn(colour, duration);
    }

    public void OnTaken(CharacterHand hand) => drinkingEnds = this.DrinkingEnds();

    public void OnLeft(CharacterHand hand) => drinkingEnds = 0;

    bool OfferTo(CharacterMouth mouth)
    {
        if (!mouth.OpenMouth(this)) return false;
        Empty();
        return true;
    }

    void Empty()
    {
        if (filler?.tint.A > 0) FillLiquid(default, DrinkingSeconds);
    }
}
