namespace Wuvi.Worlds.Hotel.AtticRoom;

/// <summary>A piece of pipe that a tap turns by a quarter, against the clock.</summary>
public sealed class IOPipeObject : IOTapTarget, IStartsAnew
{
    const int Quarter = 90, Whole = 360;

    /// <summary>The angles at which it may begin, in degrees.</summary>
    public List<int> possibleRotations = [0, 90, 180, 270];

    /// <summary>The angles at which it is right: one, or two for a straight piece.</summary>
    public List<int> correctRotation = [];

    /// <summary>The board; left out, the one that it is on.</summary>
    [Own] public IOPipePuzzleManager? manager;

    /// <summary>Heard when it is turned.</summary>
    public AudioObject PipeClickSound = new();

    /// <summary>Seen in it while water runs through it.</summary>
    [Own] public Node? water;

    [Own] AudioSource PipeAudioSource = null!;

    int angle;

    public bool isCorrectlyPlaced { get; private set; }

    IOPipePuzzleManager? Board => manager ?? Node.GetAbove<IOPipePuzzleManager>();

    public override void Init()
    {
        base.Init();
        PipeAudioSource = Node.Add<AudioSource>();
    }

    public void ResetPipe()
    {
        isCorrectlyPlaced = false;
        SetPipeRotationOnInit();
    }

    /// <summary>One that begins right counts at once.</summary>
    public void SetPipeRotationOnInit()
    {
        angle = possibleRotations[Stage.Random.Next(possibleRotations.Count)];
        LocalRotation = angle;
        Judge();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Board is { isSolved: true }) return true;
        PlayPipeMoveSound(PipeClickSound);
        angle = (angle + Quarter) % Whole;
        LocalRotationLerped = angle;
        Judge();
        return true;
    }

    public void PlayPipeMoveSound(AudioObject sound) => sound.PlayOn(PipeAudioSource, iSystem.Audio);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (possibleRotations.Count == 0) check.Mistake(nameof(possibleRotations), "it needs an angle to begin at");
        if (!correctRotation.Exists(right => right % Quarter == 0))
            check.Mistake(nameof(correctRotation), "name the angle at which it is right, in quarter turns");
    }

    void Judge()
    {
        bool isRight = correctRotation.Contains(angle);
        bool wasRight = isCorrectlyPlaced;
        isCorrectlyPlaced = isRight;
        Board?.LetWaterRun();
        if (isRight == wasRight) return;
        if (isRight) Board?.CorrectMove();
        else Board?.inCorrectMove();
    }
}
