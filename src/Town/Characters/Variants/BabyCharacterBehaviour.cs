using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Babies;

namespace Wuvi.Characters.Variants;

/// <summary>A baby, who stands and sits by itself, holds nothing, and wears one baby outfit.</summary>
public sealed class BabyCharacterBehaviour : Infant
{
    public BabyWearablesData babyWearablesData => (BabyWearablesData)wearablesData;

    protected override int Kind => ID.BABY_CHARACTER;

    protected override int[] Takers => [
        .. InfantTakers, ID.BODYWEIGHT, ID.TENNIS_COURT, ID.WARDROBE_CLOTH_CHANGER, ID.RANDOM_FACE_TATTOO_MACHINE, ID.HEIGHT_MEASUREMENT,
    ];

    protected override WearablesData_Base MakeWearables() => new BabyWearablesData(this);
}
