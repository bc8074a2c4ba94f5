using Wuvi.Kit.Machines;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>
/// A board with places for the parts of a robot, of which the middle one comes first. When all are in, the board is gone and the robot
/// stands in the room. Once that has left the room, the next visit has the board and its parts again.
/// </summary>
public sealed class IORobotPuzzleManager : IOTapTarget, IStartsAnew
{
    const float SecondsToMarvel = 0.2f, WayDown = 0.5f;

    /// <summary>The places for the robot's parts.</summary>
    [Own] public List<IORobotSlot> puzzleSlotList = [];

    /// <summary>What the child has built.</summary>
    public Template robot = null!;

    /// <summary>Celebrates with it: plays the clip after its own, and then its own again.</summary>
    [Own] public Animator? otherObjectAnimation;

    /// <summary>The number of its own clip.</summary>
    public int currentAnimationState;

    /// <summary>The number of the middle part.</summary>
    public int CompulsionPartPieceNo;

    public int correctPuzzleCount { get; private set; }

    public bool isMidPartAttached { get; internal set; }

    /// <summary>The robot is there, and its parts are used up.</summary>
    internal bool IsBuilt { get; private set; }

    /// <summary>
    /// The parts that are not in yet lie about in the room, unless the robot of an earlier visit is there. A child who has left before it
    /// came finds it now.
    /// </summary>
    public override void OnRoomReady()
    {
        var parts = iSystem.Node.GetAllBelow<IORobotPiece>(includeInactive: true);
        if (iSystem.Things.Exists(thing => thing.PrefabGuid == robot.Guid))
        {
            parts.ForEach(part => part.Node.Destroy());
            Node.Parent!.Show(false);
            return;
        }
        foreach (var part in parts.Where(part => part.Parent is not IORobotSlot)) part.Get<StrayPart>()?.Scatter();
        if (correctPuzzleCount == puzzleSlotList.Count) Run(SpawnRobotObject());
    }

    public void CorrectPiecePlaced(int pieceId)
    {
        if (++correctPuzzleCount == puzzleSlotList.Count && iSystem.IsReady) Run(SpawnRobotObject());
    }

    /// <summary>The board shows what it wants next.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        PointOutWanted();
        return true;
    }

    /// <summary>The place that comes next stirs, and so does the part for it, wherever that lies.</summary>
    public void PointOutWanted()
    {
        if (puzzleSlotList.Find(slot => slot.IsWanted) is not { } next) return;
        next.Node.SayNo();
        iSystem.Node.GetAllBelow<IORobotPiece>()
            .Find(piece => piece.slotNumber == next.pieceNumber && piece.Parent is not IORobotSlot)?.Squash(-6);
    }

    public Steps SpawnRobotObject()
    {
        yield return Wait.Seconds(SecondsToMarvel);
        var board = Node.Parent!;
        var made = this.Produce(robot, new(board.Position.X, board.Position.Y - WayDown, board.Position.Z));
        Core.Recipes.Fanfare.Greet(made);
        made.OnReleased();
        IsBuilt = true;
        if (otherObjectAnimation is { } other) other.Node.Run(Celebrate(other, currentAnimationState));
        board.Show(false);
    }

    static Steps Celebrate(Animator other, int state)
    {
        other.Play($"anim{state + 1}");
        yield return Wait.Seconds(1);
        other.Play($"anim{state}");
    }
}
