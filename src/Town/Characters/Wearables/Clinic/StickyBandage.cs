namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>
/// A plaster. It sticks on the first free place of whomever it is dropped on: the forehead, a knee, an arm. A blanket leaves the forehead.
/// </summary>
public sealed class StickyBandage : Wearable
{
    static readonly string[] Hands = [RigPaths.LeftFist, RigPaths.LeftGlove, RigPaths.RightFist, RigPaths.RightGlove];

    protected override int Kind => ID.STICKY_BANDAGE;

    protected override bool CanBeHeld => true;

    /// <summary>
    /// Let go on a knee or a belly it is to stick there. Only what is let go on the very hand beside that is for the hand.
    /// </summary>
    protected internal override IEnumerable<IEntity> MeantFor => IsCarried
        ? GetCastedInteractors().OfType<CharacterBehaviour>().Where(person => IsOn(person.Node)).Take(1)
            .Where(person => !Hands.Any(hand => IsOn(person.FindOnRig(hand)!)))
        : [];

    bool IsOn(Node picture) => SpriteRenderer.ShownBelow(picture).Any(layer => layer.HasInkAt(MainCollider.Bounds.Centre));
}

public sealed class StickyBandageWearHandler(CharacterBehaviour character, int place)
    : AnchorHandler<StickyBandage>(character, $"stickyBandage{place}")
{
    const int Forehead = 0;

    public override bool Takes(IOSimple item) => base.Takes(item) && (place == Forehead || !Character.IsTuckedIn);
}
