using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Care;

/// <summary>
/// A doctor's torch or drops. Held to a face, it is in state 1 for as long as that, the mouth opens wide, and afterwards there is a smile.
/// A clip "at face" shows it there, if it has one.
/// </summary>
public sealed class FaceTool : IOSimpleTap
{
    Link<CharacterBehaviour> patient;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not CharacterMouth mouth) return base.OnHoverEnter(interactor);
        if (!mouth.OpenMouth(this)) return false;
        patient = mouth.character;
        ChangeTo(1);
        animator?.PlayIfItHas("at face");
        return true;
    }

    public override bool OnHover(IEntity interactor) =>
        interactor is CharacterMouth mouth ? mouth.OpenMouth(this) : base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        base.OnHoverExit(interactor);
        if (patient.Value is not { } examined) return;
        patient = null;
        ChangeTo(0);
        examined.ShowEmotions(Emoji.Happy);
    }

    /// <summary>Nobody eats it.</summary>
    public override bool GoesTo(IEntity holder) => holder is not CharacterMouth && base.GoesTo(holder);
}
