using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.School;

/// <summary>
/// A roller with maps. A tap pulls one down, cut into pieces that lie beside their outlines. With the last one in its place it goes up
/// again, and so it does at a tap.
/// </summary>
public sealed class PuzzleMapMiniGame : IOTapTarget, IStartsAnew
{
    const float SecondsOfPulling = 1.5f, SecondsOfMoving = 1;

    /// <summary>The node that is pulled down, with the map on it.</summary>
    [Own] public Node puzzleMapParent = null!;

    /// <summary>The maps, each with its pieces and their outlines, drawn around the middle of what moves.</summary>
    public List<Template> puzzleMap = [];

    /// <summary>How far it comes down.</summary>
    [Span] public float moveDistance;

    /// <summary>What is below the roller; above it no map is seen.</summary>
    [Own] public SpriteMask? belowRoller;

    /// <summary>Heard when the last piece is in its place.</summary>
    [SoundKey] public string? SucessSound;

    /// <summary>Burst when the last piece is in its place.</summary>
    [Own] public Particles? sparkles;

    /// <summary>What a child gets when the last piece is in its place: a thing for each map.</summary>
    [Own] public Keepsake? keepsake;

    [Own] Node? currPuzzleMap;
    [Own] Animator? animator;
    TimedTask? move;
    int pieceCount, currForm = -1;

    /// <summary>The map is down, and goes up next.</summary>
    public bool isMovingUp { get; private set; }

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
    }

    /// <summary>Nothing while a map is on its way.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (move is { IsRunning: true }) return base.OnTap(point, pointerId);
        move = Run(Move());
        return true;
    }

    /// <summary>Lets whatever hangs on it pull it, as a tap does.</summary>
    public void Pull() => OnTap(Position.AsVector2(), EMPTY);

    /// <summary>Hangs up another map, with all its pieces beside it.</summary>
    public void GenerateCastleInstance()
    {
        currPuzzleMap?.Destroy();
        List<int> others = [.. Enumerable.Range(0, puzzleMap.Count).Where(form => form != currForm || puzzleMap.Count == 1)];
        currForm = others.GetRandomElement();
        currPuzzleMap = puzzleMap[currForm].Instantiate(puzzleMapParent, puzzleMapParent.Position);
        pieceCount = 0;
        foreach (var part in currPuzzleMap.GetAllBelow<Renderer>(includeInactive: true)) part.mask = belowRoller;
        foreach (var part in currPuzzleMap.GetAllBelow<IObject>(includeInactive: true))
        {
            part.SetISystem(iSystem);
            if (part is PuzzleSlot slot) slot.onSlotFilled += PuzzlePiecePlaced;
        }
    }

    public void PuzzlePiecePlaced()
    {
        if (++pieceCount < currPuzzleMap!.GetAllBelow<PuzzlePiece>().Count) return;
        iSystem.Audio.PlayOneShot(SucessSound);
        sparkles?.Burst(24);
        keepsake?.Give(currForm);
        if (move is not { IsRunning: true }) move = Run(GoUpWhenHeard());
    }

    /// <summary>The whole map is looked at as long as the music plays.</summary>
    Steps GoUpWhenHeard()
    {
        yield return Wait.Seconds(iSystem.Audio.GetAudioClip(SucessSound)?.Seconds ?? 0);
        yield return Wait.For(Move());
    }

    Steps Move()
    {
        animator?.Restart("anim0");
        yield return Wait.Seconds(SecondsOfPulling);
        if (!isMovingUp) GenerateCastleInstance();
        var from = puzzleMapParent.Position;
        var to = from + new Vector3(0, isMovingUp ? moveDistance : -moveDistance, 0);
        isMovingUp = !isMovingUp;
        yield return Wait.For(Tween(Stage.TickSeconds / SecondsOfMoving, progress =>
            puzzleMapParent.Position = Vector3.Lerp(from, to, progress)));
        if (!isMovingUp) currPuzzleMap?.Show(false);
    }
}
