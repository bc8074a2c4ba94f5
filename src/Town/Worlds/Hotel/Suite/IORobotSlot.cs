namespace Wuvi.Worlds.Hotel.Suite;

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
