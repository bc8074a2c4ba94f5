namespace Wuvi.Kit.Puzzles;

/// <summary>The place of a piece such as a bone, which stays there for good. To others it says no.</summary>
public sealed class DinoPuzzleSlot : IOTapTarget
{
    const float StepOfTheMove = 0.1f;

    /// <summary>The number of its piece.</summary>
    public int slotId;

    bool isTaken;

    /// <summary>Its piece has arrived.</summary>
    public event Action? onSlotFilled;

    public int SlotID => slotId;

    public override void Init() => (id, isStatic) = (ID.PUZZLESLOT, true);

    public override bool Suits(IObject thing) => thing is DinoPuzzlePiece piece && piece.MatchId == slotId;

    public override bool SeemsToTake(IObject thing) => thing is DinoPuzzlePiece && !isTaken;

    /// <summary>A scene that opens lets everything fall once, and that puts no piece in place.</summary>
    public override bool Accepts(IObject thing) => !isTaken && thing.HeldAt != null;

    /// <summary>For the puzzle itself, which may begin with some pieces in place.</summary>
    public bool Take(IObject piece)
    {
        if (isTaken || !Suits(piece)) return false;
        Receive(piece);
        return true;
    }

    protected override void Receive(IObject piece)
    {
        isTaken = true;
        piece.SetParent(this);
        (piece.LocalScale, piece.LocalRotation) = (Vector2.One, 0);
        var move = new LerpFunction(Easing.EaseOutQuad, StepOfTheMove) { OnFinish = _ => onSlotFilled?.Invoke() };
        piece.MoveTo(new(0, 0, -Units.LayerDepth / 2), move, isLocal: true);
        piece.ToggleAllColliders(false);
    }
}
