namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A part of the robot.</summary>
public sealed class IORobotPiece : IOSimple
{
    /// <summary>The number of its place. Two parts that look the same have the same.</summary>
    public int slotNumber;

    /// <summary>How it is turned in its place, in degrees.</summary>
    public float toRotate;

    public override void Init()
    {
        base.Init();
        id = ID.PUZZLEPIECE;
        onReleaseFilter.AddInteractors(ID.PUZZLESLOT);
    }

    /// <summary>Once the middle part has been tried in any place, the others go in too.</summary>
    public override void OnReleased()
    {
        if (IsCarried
            && GetCastedInteractors().Concat(UnderFinger()).OfType<IORobotSlot>().FirstOrDefault() is { puzzleManager: var board })
            board.isMidPartAttached |= slotNumber == board.CompulsionPartPieceNo;
        base.OnReleased();
    }
}
