using Wuvi.Characters;
using Wuvi.Characters.Wearables.Clinic;

namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>A mask to wear that is heard when it is put on.</summary>
public sealed class Maswear_MGF : MaskWear
{
    /// <summary>Heard when it is put on.</summary>
    [SoundKey] public string? effectSound;

    public override void OnPutOn(CharacterBehaviour person, bool atOnce)
    {
        base.OnPutOn(person, atOnce);
        if (!atOnce) iSystem.Audio.PlayOneShot(effectSound);
    }
}
