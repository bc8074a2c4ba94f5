namespace Wuvi.Kit.Puzzles;

/// <summary>A piece of a picture. It takes no other piece onto itself.</summary>
public sealed class IOJigsawPuzzlePiece : IOSimple
{
    /// <summary>The number of its place.</summary>
    public int placedOnSlotNo;

    /// <summary>The board that has scattered it.</summary>
    internal Link<IOJigsawPuzzle> board;

    /// <summary>It was let go over another piece.</summary>
    public bool isOverlaping { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.JIGSAWSLOT;
        onReleaseFilter.AddInteractors(ID.JIGSAWPIECE, ID.JIGSAWSLOT);
    }

    /// <summary>In the wrong place on the board it does not fall behind what lies below that.</summary>
    public override void OnReleased()
    {
        var middle = InteracteeCollider.Bounds.Centre;
        isOverlaping = GetCastedInteractors().Any(other => other is IOJigsawPuzzlePiece && other.IsOverlapPoint(middle));
        bool isOverBoard = IsCarried && board.Value?.IsOverlapPoint(MainCollider.Bounds.Centre) == true;
        base.OnReleased();
        if (isOverBoard && Parent == null) board.Value!.LetFall(this, isBehind: false);
    }

    /// <summary>It is in no file: each visit begins with all pieces.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node;
}
