using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Puzzles;

/// <summary>One picture of a jigsaw puzzle.</summary>
[Settings]
public sealed class PuzzleListData
{
    /// <summary>The pieces into which the picture is cut.</summary>
    public List<Template> puzzlePieces = [];

    /// <summary>What the child gets for it.</summary>
    public Template puzzleCompletedObject = null!;

    /// <summary>Its pale picture, which shows where the pieces belong.</summary>
    public Sprite silhouetteSprite = null!;
}

/// <summary>
/// A board with places for the pieces of a picture, which lie about on the floor. Whoever completes it gets the picture, and after a while
/// the next one begins. It can be slid up and down.
/// </summary>
public sealed class IOJigsawPuzzle : IObject, IStartsAnew
{
    const float SecondsToCheer = 1, SecondsToLook = 2;
    const int Lanes = 3;

    /// <summary>The places of the pieces.</summary>
    [Own] public List<IOJigsawSlot> slotList = [];

    /// <summary>The pictures, one after the other.</summary>
    public List<PuzzleListData> puzzleListData = [];

    /// <summary>Shows the pale picture.</summary>
    [Own] public SpriteRenderer silhouette = null!;

    /// <summary>Flies when the picture is complete.</summary>
    [Own] public Particles? particle;

    /// <summary>The part of the floor on which the pieces lie; left out, all of it.</summary>
    [Own] public Collider? floorArea;

    /// <summary>How high and how low the board can be slid. Without both it goes anywhere.</summary>
    [Own] public Node? upLimit, downLimit;

    /// <summary>Heard when the picture is complete.</summary>
    [SoundKey] public string? successSound;

    /// <summary>How long the board rests before the next picture. A tap on it meanwhile shows that more will come.</summary>
    public float secondsOfPause = 30;

    /// <summary>The place in the list of the current picture.</summary>
    public int puzzleNo = -1;

    Vector3 initPos;
    TimedTask? completion;

    /// <summary>The picture of a child who leaves while the board still cheers.</summary>
    [Saved("owed", OnlyIfSet = true)] Template? owed;

    Bounds Floor => (floorArea ?? OwnFloor.MainCollider).Bounds;

    /// <summary>What the child gets for the current picture.</summary>
    public Template? spawnObj { get; private set; }

    public override void Init()
    {
        isStatic = true;
        initPos = Position;
    }

    /// <summary>
    /// A visit begins with the first picture, but not with one that the child has completed and that still is in the room.
    /// </summary>
    public override void OnRoomReady()
    {
        if (owed != null && puzzleListData.Exists(puzzle => puzzle.puzzleCompletedObject.Guid == owed.Guid))
            this.LetFallBefore(this.Produce(owed, Position));
        owed = null;
        puzzleNo = Math.Max(0, puzzleListData.FindIndex(IsToDo)) - 1;
        SetNewPuzzle();

        bool IsToDo(PuzzleListData puzzle) =>
            iSystem.Things.All(thing => thing.PrefabGuid != puzzle.puzzleCompletedObject.Guid);
    }

    public PuzzleListData GetNextPuzzle() => puzzleListData[puzzleNo = (puzzleNo + 1) % puzzleListData.Count];

    /// <summary>Shows the next picture, and scatters its pieces.</summary>
    public void SetNewPuzzle()
    {
        if (puzzleListData.Count == 0) return;
        var puzzle = GetNextPuzzle();
        (silhouette.sprite, spawnObj) = (puzzle.silhouetteSprite, puzzle.puzzleCompletedObject);
        float height = iSystem.Get<Collider>()!.Bounds.Centre.Y - 1, share = Floor.Size.X / puzzle.puzzlePieces.Count;
        // Side by side in two rows, so that none hides another.
        foreach (var (place, template) in Utilities.ShuffleArray([.. puzzle.puzzlePieces], Stage.Random.Next()).Index())
        {
            float x = Floor.Left + (place + Stage.RandomBetween(0.35f, 0.65f)) * share;
            // It comes from the board, and so goes with it.
            var piece = template.Instantiate(Node, new(x, height, InteractiveSystem.DRAG_Z_ORDER)).Get<IOJigsawPuzzlePiece>()!;
            piece.SetISystem(iSystem);
            piece.SetParent(null);
            piece.board = this;
            LetFall(piece, isBehind: place % 2 == 0);
        }
    }

    /// <summary>As straight down as it can, in one of two rows.</summary>
    public void LetFall(IOJigsawPuzzlePiece piece, bool isBehind)
    {
        var floor = Floor;
        float[] rows = isBehind ? [floor.Top, floor.Bottom] : [floor.Bottom, floor.Top];
        var lanes = Enumerable.Range(0, Lanes).Select(lane => floor.Left + floor.Size.X * (lane + 0.5f) / Lanes)
            .OrderBy(x => Math.Abs(x - piece.Position.X));
        OwnFloor.LetFall(piece, rows.SelectMany(row => lanes.Select(x => new Vector2(x, row))));
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (completion is not { IsRunning: true }) return false;
        Squash(-2);
        particle?.Burst(5);
        return true;
    }

    public override IObject? OnPointerDrag(Vector2 point, int pointerId)
    {
        if (base.OnPointerDrag(point, pointerId) == null) return null;
        Position = new(point + offset, Position.Z);
        return this;
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        if (upLimit != null && downLimit != null)
            position = initPos.SetY(Math.Clamp(position.Y, downLimit.Position.Y, upLimit.Position.Y));
        return base.OnPositionUpdate(position);
    }

    /// <summary>Told by a place that has taken a piece.</summary>
    public void PiecePlaced()
    {
        if (completion is { IsRunning: true } || !IsAllPiecesPlacedPerfectly()) return;
        owed = spawnObj;
        completion = Run(PuzzleComplete());
    }

    public bool IsAllPiecesPlacedPerfectly() =>
        slotList.Count > 0 && slotList.TrueForAll(slot => slot.Piece?.placedOnSlotNo == slot.slotNo);

    /// <summary>What the child has taken off the board meanwhile stays.</summary>
    public void DestroyCurrentPuzzle()
    {
        foreach (var slot in slotList)
            if (slot.Piece is { } piece)
            {
                piece.SetParent(null);
                piece.DestroySceneObject();
            }
    }

    public Steps PuzzleComplete()
    {
        particle?.Burst(24);
        iSystem.Audio.PlayOneShot(successSound);
        yield return Wait.Seconds(SecondsToCheer);
        Run(SpawnCompletedPuzzleObject());
        yield return Wait.Seconds(secondsOfPause);
        SetNewPuzzle();
    }

    /// <summary>The picture is seen on the board for a while. Then the pieces are gone, and it drops beside the others.</summary>
    public Steps SpawnCompletedPuzzleObject()
    {
        owed = null;
        if (spawnObj is not { } template) yield break;
        var made = this.ProduceFresh(template, Position.SetZ(-2));
        made.Node.Position += new Vector3(MainCollider.Bounds.Centre - made.MainCollider.Bounds.Centre, 0);
        made.Squash(-2);
        var (picture, place) = (new Link<IObject>(made), made.Position);
        yield return Wait.Seconds(SecondsToLook);
        DestroyCurrentPuzzle();
        // A child may have been quicker.
        if (picture.Value is { IsSelected: false, Parent: null } untouched && untouched.Position == place) this.LetFallBefore(untouched);
    }
}
