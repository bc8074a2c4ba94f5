namespace Wuvi.Core.Hidden;

/// <summary>Blocks that turn at a tap: the door is open while they make the whole picture.</summary>
public sealed class HiddenPicPuzzle : HiddenPuzzle
{
    /// <summary>Each shows its part of the picture in state 0.</summary>
    [Own] public List<IOSimpleTap> puzzlePieces = [];

    /// <summary>The door that is open while the picture is whole.</summary>
    [Own] public IOAnimatedDoor hiddenDoor = null!;

    protected override List<IOSimpleTap> Pieces => puzzlePieces;

    protected override void Show(bool isSolved) => hiddenDoor.ChangeTo(isSolved ? 1 : 0);
}
