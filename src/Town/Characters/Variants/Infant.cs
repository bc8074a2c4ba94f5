using Wuvi.Characters.Parts;
using Wuvi.Characters.States;

namespace Wuvi.Characters.Variants;

/// <summary>Somebody small enough for a cot, and to be carried on another's arm.</summary>
public abstract class Infant : CharacterBehaviour, IActsInHand
{
    protected static readonly int[] InfantTakers =
    [
        ID.CHARACTER_PALETTE, ID.WALL, ID.GROUND, ID.CHAIR, ID.BED, ID.TRAMPOLINE, ID.SLIDE, ID.BOUNDARIES, ID.CHARACTER_SCAN_MACHINE,
        ID.COUNTER_SURFACE, ID.CHARACTER_HAND, ID.GAP, ID.TROLLEY,
    ];

    public override string RestClip => Parent is not CharacterHand hand ? base.RestClip
        : hand.LiesDown ? CharacterStateSleep.Upright : hand.IsLeftHand ? "carried-left" : "carried-right";

    /// <summary>A hand that a little one is held onto has it, before a seat that happens to be there.</summary>
    protected internal override IEnumerable<IEntity> MeantFor => !IsCarried ? base.MeantFor
        : [.. EntitiesAt(MainCollider.Bounds.Centre).Concat(EntitiesAt(new(Position.X, Bottom))).OfType<CharacterHand>(), .. base.MeantFor];

    public void OnTaken(CharacterHand hand) => SetTriggerForRandomIdleAnim();

    public void OnLeft(CharacterHand hand) => SetTriggerForRandomIdleAnim();
}
