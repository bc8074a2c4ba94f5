namespace Wuvi.Kit.Puzzles;

/// <summary>A place on the board.</summary>
public sealed class IOJigsawSlot : IOTapTarget
{
    /// <summary>The number of its piece.</summary>
    public int slotNo;

    /// <summary>It takes no piece but its own.</summary>
    public bool handleOnlyMatchingShape;

    /// <summary>Heard when it takes a piece.</summary>
    [SoundKey] public string? soundKey;

    [Own] IOJigsawPuzzle? jigsawPuzzle;

    public override Aim Aim => Aim.At;

    /// <summary>What lies in it.</summary>
    public IOJigsawPuzzlePiece? Piece => Node.HeldObjects().OfType<IOJigsawPuzzlePiece>().FirstOrDefault();

    public override void Init()
    {
        (id, isStatic) = (ID.JIGSAWSLOT, true);
        jigsawPuzzle = Node.GetAbove<IOJigsawPuzzle>();
    }

    public override bool Suits(IObject thing) => thing is IOJigsawPuzzlePiece;

    public override bool Accepts(IObject thing) => Piece == null && Fits((IOJigsawPuzzlePiece)thing);

    protected override void Receive(IObject thing)
    {
        iSystem.Audio.PlayOneShot(soundKey);
        thing.SetParent(this);
        thing.GlideOnto(new(0, 0, -Units.LayerDepth / 2), atOnce: false);
        jigsawPuzzle?.PiecePlaced();
    }

    /// <summary>
    /// A piece touches the places beside its own too, so either its middle or the finger must be here. And what a scene lets fall as it
    /// opens goes into no place.
    /// </summary>
    bool Fits(IOJigsawPuzzlePiece piece) => (!handleOnlyMatchingShape || piece.placedOnSlotNo == slotNo) && piece.HeldAt is { } finger
        && (IsOverlapPoint(finger) || (!piece.isOverlaping && IsOverlapPoint(piece.InteracteeCollider.Bounds.Centre)));
}
