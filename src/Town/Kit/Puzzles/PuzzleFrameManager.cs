using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Kit.Puzzles;

/// <summary>
/// A picture in pieces: two that are tapped change places, or one that is dragged onto another, until all are right. That opens whatever
/// the picture guards. It is shuffled at every visit.
/// </summary>
public sealed class PuzzleFrameManager : IOTapTarget, IStartsAnew
{
    const float SecondsToAdmire = 1, QuakeSeconds = 1.5f, StepOfExchange = 0.1f;

    /// <summary>A hidden door that the finished picture opens.</summary>
    public Link<IOSewerDoor> secretDoor;

    /// <summary>Something that it takes one state further.</summary>
    public Link<IOSimpleTap> tapObject;

    /// <summary>Whether the room shakes then, and how much.</summary>
    public bool earthquakeEffectAfterCompletion;

    /// <summary>From 0 to 1.</summary>
    public float earthquakeMagnitude = 0.5f;

    /// <summary>Whether the pieces vanish then.</summary>
    public bool disabledFrameAfterCompletion;

    /// <summary>Heard then.</summary>
    [SoundKey] public string? successSound;

    [Own] List<PuzzleFrame> puzzleFrames = [];
    [Own] PuzzleFrame? frame1, frame2;
    [Own] PuzzleFrameHeadManager? headManager;
    TimedTask? check;

    /// <summary>Told to whatever opens by it, which may clear it.</summary>
    public bool puzzlecompleted { get; set; }

    /// <summary>Two pieces are on their way.</summary>
    public bool isFrameInterchaning => puzzleFrames.Exists(frame => frame.IsMoving);

    /// <summary>Every piece is in its place. One that never began counts as finished.</summary>
    public bool IsPuzzleCompleted => puzzleFrames.TrueForAll(frame => frame.CheckPlacedOnRightPlace);

    public override void Init()
    {
        base.Init();
        successSound = iSystem.Audio.GetAudioKey(successSound);
        StartGame();
    }

    /// <summary>Shuffles the pieces, also of a picture that is out of sight.</summary>
    public void StartGame()
    {
        check?.Stop();
        puzzleFrames = Node.GetAllBelow<PuzzleFrame>(includeInactive: true);
        foreach (var frame in puzzleFrames)
        {
            frame.SetISystem(iSystem);
            frame.Node.SetActive(true);
            frame.DeselectFrame();
            frame.PutDown();
            // One on its way to another piece's place would still arrive there.
            frame.MoveTask?.Stop();
        }
        headManager = Node.GetAbove<PuzzleFrameHeadManager>();
        (frame1, frame2, puzzlecompleted) = (null, null, false);
        Shuffle();
    }

    /// <summary>A piece has been chosen, or is no longer.</summary>
    public void FrameTap(PuzzleFrame frame, bool isSelected)
    {
        if (!isSelected) frame1 = frame1 == frame ? null : frame1;
        else if (frame1 == null) frame1 = frame;
        else frame2 = frame;
        InterchangePosition();
    }

    /// <summary>A finger that has dragged a piece lets go there. A small child aims with the piece or with the finger.</summary>
    public void FrameDrop(PuzzleFrame frame, Vector2 point)
    {
        var middle = frame.TouchCollider.Bounds.Centre + frame.Node.Flourish.Move;
        if (isFrameInterchaning || (PieceAt(middle) ?? PieceAt(point)) is not { } goal) return;
        frame1?.DeselectFrame();
        (frame1, frame2) = (frame, goal);
        InterchangePosition();

        PuzzleFrame? PieceAt(Vector2 place) =>
            puzzleFrames.Find(other => other != frame && !other.isUpperFrame && other.TouchCollider.Contains(place));
    }

    public void DisabledFrames()
    {
        foreach (var frame in puzzleFrames) frame.Node.SetActive(false);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        var frames = Node.GetAllBelow<PuzzleFrame>(includeInactive: true);
        if (frames.FindAll(frame => !frame.isUpperFrame).Count < 2 || frames[0].isUpperFrame)
            check.Mistake(nameof(puzzleFrames), "it needs two pieces that can move, and the first piece has to be one of them");
        if (frames.Exists(frame => frame.LocalPosition.Z != frames[0].LocalPosition.Z || frame.selectedSpriteRen.Node.Position.Z >= frame.Position.Z))
            check.Mistake(nameof(puzzleFrames), "all pieces need the same depth (\"z\"), and the marks of the chosen ones one nearer than that");
    }

    /// <summary>The first piece never gets its own place, so the picture is never finished at once.</summary>
    void Shuffle()
    {
        var movable = puzzleFrames.FindAll(frame => !frame.isUpperFrame);
        var places = movable.ConvertAll(frame => frame.truePosition);
        foreach (var frame in movable)
        {
            int place = Stage.Random.Next(frame == movable[0] ? 1 : 0, places.Count);
            frame.LocalPosition = places[place];
            places.RemoveAt(place);
        }
    }

    void InterchangePosition()
    {
        if (frame1 is not { } one || frame2 is not { } other) return;
        var (from, to) = (one.LocalPosition, other.LocalPosition);
        foreach (var frame in (PuzzleFrame[])[one, other]) frame.LocalPosition += new Vector3(frame.PutDown(), 0);
        one.MoveTo(to, isLocal: true);
        other.MoveTo(from, new(Easing.Linear, StepOfExchange), isLocal: true);
        one.DeselectFrame();
        other.DeselectFrame();
        (frame1, frame2) = (null, null);
        check?.Stop();
        // Not on its own node: a picture that is put away as its last piece arrives is finished all the same.
        check = iSystem.Node.Run(PositionInterchanged());
    }

    Steps PositionInterchanged()
    {
        yield return Wait.Until(() => !isFrameInterchaning);
        yield return Wait.Seconds(SecondsToAdmire);
        if (!IsPuzzleCompleted) yield break;
        iSystem.Audio.PlayOneShot(successSound);
        if (earthquakeEffectAfterCompletion) iSystem.EarthQuake(QuakeSeconds, earthquakeMagnitude);
        Get<Animator>()?.Play("anim1");
        if (tapObject.Value is { } follower)
        {
            follower.ChangeTo(follower.CurrentState + 1);
            follower.TapSound();
        }
        if (disabledFrameAfterCompletion) DisabledFrames();
        secretDoor.Value?.SetTap(true);
        headManager?.OpenHiddenThings();
        yield return Wait.Frame;
        puzzlecompleted = true;
    }
}

/// <summary>Around several pictures: when all of them are finished, it opens its doors.</summary>
public sealed class PuzzleFrameHeadManager : Component
{
    /// <summary>Those doors.</summary>
    public Links<IOSewerDoor> hiddenCompartments = new();

    List<PuzzleFrameManager> puzzleFrameManagers => Node.GetAllBelow<PuzzleFrameManager>(includeInactive: true);

    /// <summary>Called by each picture that is finished.</summary>
    public void OpenHiddenThings()
    {
        if (!puzzleFrameManagers.TrueForAll(puzzle => puzzle.IsPuzzleCompleted)) return;
        foreach (var door in hiddenCompartments) door.SetTap(true);
    }
}
