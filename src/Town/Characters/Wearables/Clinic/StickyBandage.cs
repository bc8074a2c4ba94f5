namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>It sticks on the first free place of whomever it is dropped on: the forehead, a knee, an arm. A blanket leaves the forehead.</summary>
public sealed class StickyBandage : Wearable
{
    protected override int Kind => ID.STICKY_BANDAGE;

    protected override bool CanBeHeld => true;
}

public sealed class StickyBandageWearHandler(CharacterBehaviour character, int place)
    : AnchorHandler<StickyBandage>(character, $"stickyBandage{place}")
{
    const int Forehead = 0;

    public override bool Takes(IOSimple item) => base.Takes(item) && (place == Forehead || !Character.IsTuckedIn);
}
