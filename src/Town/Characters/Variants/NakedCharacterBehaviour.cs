using Wuvi.Characters.Wearables;

namespace Wuvi.Characters.Variants;

/// <summary>A robot or a snowman: no outfit fits its body, but all else is worn as by anybody.</summary>
public sealed class NakedCharacterBehaviour : CharacterBehaviour
{
    protected override WearablesData_Base MakeWearables() => new WearablesData(this, wearsClothes: false);
}
