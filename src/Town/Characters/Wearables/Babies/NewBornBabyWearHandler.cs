/*
 * Binds the infants' outfit slot to a newborn and NewBornBabyWear.
 */
using Wuvi.Characters.Variants;

namespace Wuvi.Characters.Wearables.Babies;

public sealed class NewBornBabyWearHandler(NewBornBabyBehaviour newborn) : InfantWearHandler<NewBornBabyWear>(newborn);
