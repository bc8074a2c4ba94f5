using Wuvi.Kit.Machines;
using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Museum;

/// <summary>
/// A stand on which pieces are stacked in their order. A whole stack turns into a prize. One that is begun is found again so;
/// after a prize the next visit has all pieces again.
/// </summary>
public sealed class IOStackObjectManager : IOSimple, IPuzzleLock
{
    const float SecondsToJudge = 1;

    /// <summary>What there is to win.</summary>
    public List<Template> spawnWinObjects = [];

    /// <summary>The places of the pieces, from the first to the last.</summary>
    [Own] public List<Node> puzzleSlots = [];

    /// <summary>The pieces, which lie about at first.</summary>
    [Own] public List<DinoPuzzlePiece> pieces = [];

    /// <summary>Where the prize appears; a third number is its depth.</summary>
    [Place] public Vector3 spawnPos;

    /// <summary>Heard with the prize, and when a piece is in its place.</summary>
    [SoundKey] public string? victorySound, correctlyPlacedSound;

    /// <summary>Flies about when the stack turns into the prize.</summary>
    [Own] public Particles? sparkles;

    readonly Links<DinoPuzzlePiece> _puzzlePieces = new();
    int currentlyPlacedID;

    public override bool IsLoose => false;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.STONE, true);
        onReleaseFilter.AddInteractors(ID.PUZZLEPIECE);
    }

    /// <summary>What is not in the stack lies about.</summary>
    public override void OnRoomReady()
    {
        foreach (var piece in pieces.Where(piece => piece.Parent != this)) piece.Get<StrayPart>()?.Scatter();
    }

    /// <summary>It shows which piece comes next.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        var next = pieces.Find(IsNext);
        next?.Squash(-1.5f);
        next?.PlayPickSound();
        return false;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is DinoPuzzlePiece;

    /// <summary>It says no to a piece whose turn has not come.</summary>
    public override bool SeemsToTake(IObject thing) => Suits(thing);

    /// <summary>A scene that opens lets everything fall once, and that stacks nothing.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null && IsNext(thing);

    protected override void Receive(IObject thing) => Run(Stack((DinoPuzzlePiece)thing));

    /// <summary>A whole stack that was left before its prize came lacks its last piece.</summary>
    [Saved("placed")]
    int Placed
    {
        get => _puzzlePieces.Count;
        set
        {
            while (currentlyPlacedID < Math.Min(value, puzzleSlots.Count - 1) && pieces.Find(IsNext) is { } next)
            {
                // The scene has let it fall, as everything that it opens with.
                next.Node.StopTasks();
                Keep(next);
                next.LocalPosition = PlaceOf(currentlyPlacedID++);
            }
        }
    }

    void IPuzzleLock.Solve()
    {
        while (pieces.Find(IsNext) is { } next) Run(Stack(next));
    }

    bool IsNext(IObject thing) =>
        thing is DinoPuzzlePiece { MatchId: var place } && place == currentlyPlacedID && place < puzzleSlots.Count;

    Vector3 PlaceOf(int place) => Node.ToLocal(puzzleSlots[place].Position);

    /// <summary>It stays in the stack.</summary>
    void Keep(DinoPuzzlePiece piece)
    {
        piece.SetParent(this);
        (piece.LocalScale, piece.LocalRotation) = (Vector2.One, 0);
        piece.ToggleAllColliders(false);
        _puzzlePieces.Add(piece);
    }

    Steps Stack(DinoPuzzlePiece piece)
    {
        Keep(piece);
        piece.MoveTo(PlaceOf(currentlyPlacedID++), isLocal: true);
        bool isLast = currentlyPlacedID == puzzleSlots.Count;
        yield return Wait.Seconds(SecondsToJudge);
        iSystem.Audio.PlayOneShot(correctlyPlacedSound);
        if (!isLast) yield break;
        sparkles?.Burst(20);
        var prize = this.Produce(spawnWinObjects.GetRandomElement(), Node.ToWorld(spawnPos));
        iSystem.Audio.PlayOneShot(victorySound);
        foreach (var stacked in _puzzlePieces) stacked.Node.SetActive(false);
        _puzzlePieces.Clear();
        prize.OnReleased();
    }
}
