namespace Wuvi.Kit.Puzzles;

/// <summary>
/// A picture in pieces: two that are tapped change places, or one that is dragged onto another, until all are right.
/// It is shuffled at every visit.
/// </summary>
public abstract class SwapPuzzle : IOTapTarget, IStartsAnew
{
    const float StepOfExchange = 0.1f;

    [Own] SwapPiece? piece1, piece2;
    TimedTask? check;

    /// <summary>Two pieces are on their way.</summary>
    public bool isFrameInterchaning => Pieces.Exists(piece => piece.IsMoving);

    /// <summary>Every piece is in its place. One that never began counts as finished.</summary>
    public bool IsPuzzleCompleted => Pieces.TrueForAll(piece => piece.CheckPlacedOnRightPlace);

    [field: Own]
    protected List<SwapPiece> Pieces { get; private set; } = [];

    /// <summary>A piece has been chosen, or is no longer.</summary>
    public void Changing(SwapPiece piece, bool selected)
    {
        if (!selected) piece1 = piece1 == piece ? null : piece1;
        else if (piece1 == null) piece1 = piece;
        else piece2 = piece;
        InterchangePosition();
    }

    /// <summary>A finger that has dragged a piece lets go there. A small child aims with the piece or with the finger.</summary>
    public void FrameDrop(SwapPiece piece, Vector2 point)
    {
        var middle = piece.TouchCollider.Bounds.Centre + piece.Node.Flourish.Move;
        if (isFrameInterchaning || (PieceAt(middle) ?? PieceAt(point)) is not { } goal) return;
        piece1?.DeselectFrame();
        (piece1, piece2) = (piece, goal);
        InterchangePosition();

        SwapPiece? PieceAt(Vector2 place) =>
            Pieces.Find(other => other != piece && !other.IsFixed && other.TouchCollider.Contains(place));
    }

    /// <summary>Finds its pieces, also those of a picture that is out of sight, and forgets what was chosen.</summary>
    protected void Gather()
    {
        check?.Stop();
        Pieces = Node.GetAllBelow<SwapPiece>(includeInactive: true);
        foreach (var piece in Pieces)
        {
            piece.SetISystem(iSystem);
            piece.Node.SetActive(true);
            piece.DeselectFrame();
            piece.PutDown();
            // One on its way to another piece's place would still arrive there.
            piece.MoveTask?.Stop();
        }
        (piece1, piece2) = (null, null);
    }

    /// <summary>The first piece never gets its own place, so the picture is never finished at once.</summary>
    protected void Shuffle()
    {
        var movable = Pieces.FindAll(piece => !piece.IsFixed);
        var places = movable.ConvertAll(piece => piece.truePosition);
        foreach (var piece in movable)
        {
            int place = Stage.Random.Next(piece == movable[0] ? 1 : 0, places.Count);
            piece.LocalPosition = places[place];
            places.RemoveAt(place);
        }
    }

    /// <summary>Runs after each exchange: if the picture is finished, the child gets what it guards.</summary>
    protected abstract Steps PuzzleCompleted();

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        var pieces = Node.GetAllBelow<SwapPiece>(includeInactive: true);
        if (pieces.FindAll(piece => !piece.IsFixed).Count < 2 || pieces[0].IsFixed)
            check.Mistake(nameof(Pieces), "it needs two pieces that can move, and the first piece has to be one of them");
        else if (pieces.Exists(IsAtWrongDepth))
            check.Mistake(nameof(Pieces), "all pieces need the same depth (\"z\"), and the marks of the chosen ones one nearer than that");

        bool IsAtWrongDepth(SwapPiece piece) =>
            piece.LocalPosition.Z != pieces[0].LocalPosition.Z || piece.selectedSpriteRen.Node.Position.Z >= piece.Position.Z;
    }

    void InterchangePosition()
    {
        if (piece1 is not { } one || piece2 is not { } other) return;
        var (from, to) = (one.LocalPosition, other.LocalPosition);
        foreach (var piece in (SwapPiece[])[one, other]) piece.LocalPosition += new Vector3(piece.PutDown(), 0);
        one.MoveTo(to, isLocal: true);
        other.MoveTo(from, new(Easing.Linear, StepOfExchange), isLocal: true);
        one.DeselectFrame();
        other.DeselectFrame();
        (piece1, piece2) = (null, null);
        check?.Stop();
        // Not on its own node: a picture that is put away as its last piece arrives is finished all the same.
        check = iSystem.Node.Run(PuzzleCompleted());
    }
}
