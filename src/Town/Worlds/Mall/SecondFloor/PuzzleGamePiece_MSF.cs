using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>A tile of a picture that gives a present.</summary>
public sealed class PuzzleGamePiece_MSF : Tile
{
    /// <summary>Heard when it is chosen.</summary>
    [SoundKey] public string? selectSound;

    protected override void PlaySelectSound() => iSystem.Audio.PlayOneShot(selectSound);
}
