/*
 * Binds the infants' outfit slot to a baby and BabyWear.
 */
using Wuvi.Characters.Variants;

namespace Wuvi.Characters.Wearables.Babies;

public sealed class BabyWearHandler(BabyCharacterBehaviour baby) : InfantWearHandler<BabyWear>(baby);
