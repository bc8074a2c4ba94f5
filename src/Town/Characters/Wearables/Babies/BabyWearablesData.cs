/*
 * Sets up the slots of a baby and of a newborn: each constructor makes handlers for its own
 * character, adds them to the base class by name, and keeps them in typed fields. Both name the
 * outfit's slot "babyWear", though the handlers take different types.
 */
using Wuvi.Characters.Variants;

namespace Wuvi.Characters.Wearables.Babies;

/// <summary>The one slot of a baby.</summary>
public sealed class BabyWearablesData : WearablesData_Base
{
    public readonly BabyWearHandler babyWearHandler;

    public BabyWearablesData(BabyCharacterBehaviour baby) => babyWearHandler = Add("babyWear", new BabyWearHandler(baby));
}

/// <summary>The two slots of a newborn.</summary>
public sealed class NewBornBabyWearablesData : WearablesData_Base
{
    public readonly NewBornBabyWearHandler babyWearHandler;
    public readonly PacifierHandler pacifierHandler;

    public NewBornBabyWearablesData(NewBornBabyBehaviour newborn)
    {
        babyWearHandler = Add("babyWear", new NewBornBabyWearHandler(newborn));
        pacifierHandler = Add("pacifier", new PacifierHandler(newborn));
    }
}
