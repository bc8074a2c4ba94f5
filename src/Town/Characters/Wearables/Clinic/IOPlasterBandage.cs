using Wuvi.Characters.Parts;

namespace Wuvi.Characters.Wearables.Clinic;

public enum PlasterSide { None, Mouth, Left, Right }

/// <summary>A bandage that goes around the arm or the head whose hand or mouth it was held over last.</summary>
public sealed class IOPlasterBandage : BandageRoll
{
    public PlasterSide Side { get; private set; }

    /// <summary>A raised hand may be outside its owner's box, so it passes the plaster on.</summary>
    public override bool ActsOn(IEntity target) =>
        target is CharacterPart { character: var owner } && GoesTo(owner) && owner.Suits(this) && owner.Accepts(this);

    protected override void ActOn(IEntity target) => OnHandleInteractor(((CharacterPart)target).character);

    protected override PlasterHandler[] AimAt(IEntity interactor)
    {
        if (interactor is not (CharacterPart part and (CharacterHand or CharacterMouth))) return [];
        Side = part is CharacterHand hand ? (hand.IsLeftHand ? PlasterSide.Left : PlasterSide.Right) : PlasterSide.Mouth;
        return Array.FindAll(PlastersOf(part.character), slot => slot.Takes(this));
    }
}
