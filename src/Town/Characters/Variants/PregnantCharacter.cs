namespace Wuvi.Characters.Variants;

/// <summary>A pregnant woman, whom only the outfits fit that are made for her.</summary>
public sealed class PregnantCharacter : CharacterBehaviour
{
    public PregnantCharacter() => isPregnant = true;
}
