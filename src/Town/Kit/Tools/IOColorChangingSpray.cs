using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Tools;

/// <summary>Leaves the hair going from colour to colour.</summary>
public sealed class IOColorChangingSpray : IOHairSpray
{
    /// <summary>The colours that the hair goes through, in order.</summary>
    public Tint[] hairColor = [];

    protected override void StopOperation(IEntity interactor)
    {
        base.StopOperation(interactor);
        (interactor as CharacterHair)?.ChangeHairColor(hairColor);
    }
}
