namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>A large roll that shows all three wraps at once, and is never put on.</summary>
public sealed class IOBodyStickyBandageHC : BandageRoll
{
    protected override PlasterHandler[] AimAt(IEntity interactor) =>
        interactor is CharacterBehaviour character ? PlastersOf(character) : [];
}
