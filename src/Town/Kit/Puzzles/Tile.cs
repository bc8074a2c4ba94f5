namespace Wuvi.Kit.Puzzles;

/// <summary>One tile of a <see cref="TilePuzzle"/>.</summary>
public abstract class Tile : SwapPiece
{
    /// <summary>It is at home within half a unit, so the places must be farther apart.</summary>
    const float Near = 0.5f;

    public override bool CheckPlacedOnRightPlace =>
        Math.Abs(LocalPosition.X - truePosition.X) < Near && Math.Abs(LocalPosition.Y - truePosition.Y) < Near;

    protected override SwapPuzzle? Puzzle => Node.GetAbove<TilePuzzle>();

    public override void Init()
    {
        base.Init();
        id = ID.PUZZLEPIECE;
        onReleaseFilter.AddInteractors(ID.PUZZLESLOT);
    }
}
