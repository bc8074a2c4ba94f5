using Wuvi.Kit.Machines;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Hotel;

/// <summary>
/// A board with places for the parts of a robot, of which the middle one comes first. When all are in, the board is gone and the robot
/// stands in the room. Once that has left the room, the next visit has the board and its parts again.
/// </summary>
public sealed class IORobotPuzzleManager : IOTapTarget, IStartsAnew
{
    const float SecondsToMarvel = 0.2f, WayDown = 0.5f;

    /// <summary>The places.</summary>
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

    public override void Init()
    {
        base.Init();
        (correctPuzzleCount, isMidPartAttached) = (0, false);
        Run(LayOut(Node.GetAbove<IOWrapper>()!.Node.GetAllBelow<IORobotPiece>(includeInactive: true)));
    }

    public void CorrectPiecePlaced(int pieceId)
    {
        if (++correctPuzzleCount == puzzleSlotList.Count) Run(SpawnRobotObject());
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
        while (iSystem.IsRestoring) yield return Wait.Frame;
        var board = Node.Parent!;
        var made = this.Produce(robot, new(board.Position.X, board.Position.Y - WayDown, board.Position.Z));
        Core.Recipes.Fanfare.Greet(made);
        made.OnReleased();
        IsBuilt = true;
        if (otherObjectAnimation is { } other) other.Node.Run(Celebrate(other, currentAnimationState));
        board.Show(false);
    }

    /// <summary>The parts that are not in yet lie about in the room, unless the robot of an earlier visit is there.</summary>
    Steps LayOut(List<IORobotPiece> parts)
    {
        do yield return Wait.Frame;
        while (iSystem.IsRestoring);
        if (iSystem.Things.Any(thing => thing.PrefabGuid == robot.Guid))
        {
            foreach (var part in parts) part.Node.Destroy();
            Node.Parent!.Show(false);
            yield break;
        }
        parts.RemoveAll(part => part.Parent is IORobotSlot);
        yield return Wait.For(StrayPart.Scatter(parts));
    }

    static Steps Celebrate(Animator other, int state)
    {
        other.Play($"anim{state + 1}");
        yield return Wait.Seconds(1);
        other.Play($"anim{state}");
    }
}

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

/// <summary>The place of one part, which stays there.</summary>
public sealed class IORobotSlot : IOSimple
{
    const float SecondsToSettle = 1;

    /// <summary>The number of its part.</summary>
    public int pieceNumber;

    /// <summary>Where the part rests in its place; left out, at this node.</summary>
    [Own] public Node? puzzlePiecePosition;

    /// <summary>The board that counts.</summary>
    [Own] public IORobotPuzzleManager puzzleManager = null!;

    /// <summary>Heard when the part is in.</summary>
    [SoundKey] public string? correctPlacedSound;

    Link<IORobotPiece> held;

    public override Aim Aim => Aim.At;

    /// <summary>It is empty, and its part would be taken.</summary>
    public bool IsWanted => held.Value == null && (puzzleManager.isMidPartAttached || pieceNumber == puzzleManager.CompulsionPartPieceNo);

    Vector3 Rest => Node.ToLocal((puzzlePiecePosition ?? Node).Position).SetZ(-Units.LayerDepth / 2);

    public override void Init()
    {
        base.Init();
        id = ID.PUZZLESLOT;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.PUZZLEPIECE);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Suits(IObject thing) => thing is IORobotPiece;

    public override void ShowRefusal() => puzzleManager.PointOutWanted();

    /// <summary>What it does not take falls to the floor like anything else.</summary>
    public override bool Accepts(IObject thing) =>
        thing is IORobotPiece { HeldAt: not null } piece && piece.slotNumber == pieceNumber && IsWanted;

    protected override void Receive(IObject thing) => Run(SetObjectToPosition((IORobotPiece)thing));

    /// <summary>No finger gets it out again.</summary>
    public Steps SetObjectToPosition(IORobotPiece piece)
    {
        Hold(piece);
        piece.LocalRotationLerped = piece.toRotate;
        piece.MoveTo(Rest, isLocal: true);
        yield return Wait.Seconds(SecondsToSettle);
        Fill();
        iSystem.Audio.PlayOneShot(correctPlacedSound);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        node["children"] = new JsonArray([.. held.Value is { } piece && !puzzleManager.IsBuilt ? new[] { piece.ToJSON() } : []]);
        return node;
    }

    /// <summary>The part is there already, for the board brings all of them.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (!node.Items("children").Any()) return;
        var piece = iSystem.Node.GetAllBelow<IORobotPiece>(includeInactive: true)
            .Find(piece => piece.slotNumber == pieceNumber && piece.Parent is not IORobotSlot);
        if (piece == null) return;
        if (pieceNumber == puzzleManager.CompulsionPartPieceNo) puzzleManager.isMidPartAttached = true;
        // The scene has let it fall, as everything that it opens with.
        piece.Node.StopTasks();
        Hold(piece);
        (piece.LocalPosition, piece.LocalRotation) = (Rest, piece.toRotate);
        Fill();
    }

    void Hold(IORobotPiece piece)
    {
        held = piece;
        piece.SetParent(this);
        piece.ToggleAllColliders(false);
    }

    void Fill()
    {
        ToggleAllColliders(false);
        puzzleManager.CorrectPiecePlaced(pieceNumber);
    }
}
