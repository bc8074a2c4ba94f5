using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Care;

/// <summary>
/// A camera that shows teeth on the dentist's chair for as long as it is held over the face of whoever sits there. It needs a
/// <see cref="Panels.LoosePart"/>, which takes it back to its stand.
/// </summary>
public sealed class IOOverHeadXray : IOSimple
{
    Link<IODentistChair> chair;

    public override void Init()
    {
        base.Init();
        id = ID.OVERHEADXRAY;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        chair = ChairOf(interactor);
        if (chair.Value is not { } found) return false;
        found.SetImage();
        PlaySound("camera click");
        return true;
    }

    /// <summary>Another finger may take whoever sits there away.</summary>
    public override bool OnHover(IEntity interactor) => ChairOf(interactor) != null;

    public override void OnHoverExit(IEntity interactor) => chair.Value?.ResetImage();

    /// <summary>Nobody eats it.</summary>
    public override bool GoesTo(IEntity holder) => false;

    static IODentistChair? ChairOf(IEntity face) => face is CharacterMouth ? face.Node.GetAbove<IODentistChair>() : null;
}
