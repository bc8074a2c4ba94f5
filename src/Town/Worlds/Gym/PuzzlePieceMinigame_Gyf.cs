using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Gym;

/// <summary>A tile of a picture that comes alive.</summary>
public sealed class PuzzlePieceMinigame_Gyf : Tile
{
    /// <summary>Heard when it is chosen.</summary>
    [SoundKey] public string? interactingSound;

    protected override void PlaySelectSound()
    {
        if (interactingSound is { Length: > 0 }) iSystem.Audio.PlayOneShot(interactingSound);
    }
}
