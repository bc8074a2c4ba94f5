using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>A microphone. Content says where it may be put, and what its singer does.</summary>
public sealed class Mike_MTF : IObject, IActsInHand
{
    /// <summary>The song of whoever takes it.</summary>
    [SoundKey] public string? songSound;

    public override void Init() { }

    void IActsInHand.OnTaken(CharacterHand hand)
    {
        if (!iSystem.IsRestoring) iSystem.Audio.PlayOneShot(songSound);
    }

    void IActsInHand.OnLeft(CharacterHand hand) { }
}
