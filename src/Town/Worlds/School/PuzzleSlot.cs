namespace Wuvi.Worlds.School;

/// <summary>The outline of one piece. To others it says no.</summary>
public sealed class PuzzleSlot : IOTapTarget
{
    /// <summary>From the middle of a piece to that of its outline; the next outline is farther away.</summary>
    const float Near = 1.3f;

    /// <summary>The number of its piece.</summary>
    public int slotId;

    /// <summary>Its piece is in.</summary>
    public event Action? onSlotFilled;

    bool isFilled;

    public override void Init()
    {
        base.Init();
        id = ID.PUZZLESLOT;
    }

    public override bool Suits(IObject thing) => thing is PuzzlePiece piece && piece.MatchId == slotId;

    public override bool Accepts(IObject thing) => !isFilled && IsMeantBy(thing);

    public override bool SeemsToTake(IObject thing) => thing is PuzzlePiece && !isFilled;

    protected override void Receive(IObject piece)
    {
        isFilled = true;
        piece.SetParent(this);
        piece.GlideOnto(new(0, 0, -Units.LayerDepth / 2), atOnce: false);
        piece.ToggleAllColliders(false);
        piece.Squash(-2);
        onSlotFilled?.Invoke();
    }

    /// <summary>A small child aims with the finger or with the piece, which rides above it.</summary>
    bool IsMeantBy(IObject piece) => (piece.HeldAt is { } finger && IsOverlapPoint(finger))
        || Vector2.Distance(piece.MainCollider.Bounds.Centre, MainCollider.Bounds.Centre) < Near;
}
