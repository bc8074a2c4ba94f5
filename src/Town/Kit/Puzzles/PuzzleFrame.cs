namespace Wuvi.Kit.Puzzles;

/// <summary>One piece of a <see cref="PuzzleFrameManager"/>'s picture. It is drawn where it belongs.</summary>
public sealed class PuzzleFrame : SwapPiece
{
    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? frameSelectionSound;

    /// <summary>It never moves, such as a piece of the frame.</summary>
    public bool isUpperFrame;

    [Own] PuzzleFrameManager? puzzleFrameManager;

    public override bool IsFixed => isUpperFrame;

    protected override SwapPuzzle? Puzzle => puzzleFrameManager;

    public override void Init()
    {
        base.Init();
        puzzleFrameManager = Node.GetAbove<PuzzleFrameManager>();
    }

    protected override void PlaySelectSound() => iSystem.Audio.PlayOneShot(frameSelectionSound);
}
