namespace Wuvi.Characters.Variants;

/// <summary>Only the outfits that are made for her fit her.</summary>
public sealed class PregnantCharacter : CharacterBehaviour
{
    public PregnantCharacter() => isPregnant = true;
}
