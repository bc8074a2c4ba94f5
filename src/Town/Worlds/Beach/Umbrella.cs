using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Beach;

/// <summary>An umbrella that opens when somebody takes it into a hand. A tap closes it.</summary>
public sealed class Umbrella : IOSimpleTap
{
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (CurrentState != 1) return false;
        StepOn();
        return true;
    }

    /// <summary>Somebody who still held it yesterday, or before a mere touch, holds it as it was.</summary>
    protected override void OnTakenBy(IEntity holder)
    {
        base.OnTakenBy(holder);
        if (holder is CharacterHand && HeldAt != null && !StaysWhereItWas) StepOn();
    }
}
