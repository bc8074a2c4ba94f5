using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Care;

/// <summary>
/// A camera that shows teeth on the dentist's chair for as long as it is held over the face of whoever sits there. It needs a
/// <see cref="Panels.LoosePart"/>, which takes it back to its stand.
/// </summary>
public sealed class IOOverHeadXray : IOSimple
{
    public override void Init()
    {
        base.Init();
        id = ID.OVERHEADXRAY;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        var chair = ChairOf(interactor);
        chair?.SetImage();
        if (chair != null) PlaySound("camera click");
        return chair != null;
    }

    public override void OnHoverExit(IEntity interactor) => ChairOf(interactor)?.ResetImage();

    /// <summary>Nobody eats it.</summary>
    public override bool OnHandleInteractor(IEntity interactor) => false;

    static IODentistChair? ChairOf(IEntity face) => face is CharacterMouth ? face.Node.GetAbove<IODentistChair>() : null;
}
