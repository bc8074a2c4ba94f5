namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>
/// The floor before a <see cref="Mirror_MF"/> or a <see cref="PhotoBooth_MF"/>. People know it as a place to stand, which the mirror itself
/// is not, and nobody who is let go on it hides what stands behind.
/// </summary>
public sealed class MirrorMat : IEntity
{
    /// <summary>The mirror or photo booth before which it lies.</summary>
    [Own] public IObject mirror = null!;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.STANDING;
        (characterAnimNameOnHandlingCharacter, characterAnimDurationOnHandlingCharacter) =
            (mirror.characterAnimNameOnHandlingCharacter, mirror.characterAnimDurationOnHandlingCharacter);
    }

    public override bool Suits(IObject thing) => thing.IsGrownCharacter && mirror.Suits(thing);

    public override bool Accepts(IObject thing) => mirror.Accepts(thing);

    public override bool SeemsToTake(IObject thing) => false;

    protected override void Receive(IObject thing) => mirror.OnHandleInteractee(thing);
}
