using System.Globalization;
using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hotel;

/// <summary>A laptop that is shut (state 0), open with a game of pipes before it (1), or shows that the game has been won (2).</summary>
public sealed class IOLaptopTap : IOSimpleTap
{
    const int Shut = 0, Playing = 1, Won = 2;

    /// <summary>The game, which lies on a panel.</summary>
    public Link<IOPipePuzzleManager> PuzzleManager;

    /// <summary>Heard when the won game has left.</summary>
    [SoundKey] public string? victorySound;

    /// <summary>For how long the won game is seen.</summary>
    public float secondsToMarvel = 1;

    /// <summary>A hidden door that the won game opens.</summary>
    public Link<IOSewerDoor> rewardDoor;

    IOPipePuzzleManager? manager => PuzzleManager.Value;

    public override void Init()
    {
        base.Init();
        (id, isStatic) = (ID.TABLET, true);
        if (manager?.Panel is not { } panel) return;
        panel.Opening += manager.ResetPuzzle;
        panel.Closing += ShutUnlessWon;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        base.OnTap(point, pointerId);
        if (currentState == Playing && manager?.Panel is { } panel) TransitionOut(panel);
        return true;
    }

    /// <summary>The game grows out of the laptop, with all its pipes turned anew.</summary>
    public void TransitionOut(GamePanel panel)
    {
        panel.growsFrom = Node;
        panel.Open();
    }

    /// <summary>The game shrinks back. A won one is marvelled at first, and leaves its trace.</summary>
    public Steps TransitionIn(GamePanel panel, bool win)
    {
        if (win)
        {
            // Whoever leaves the room at this moment has won all the same.
            rewardDoor.Value?.handle?.MarkDone();
            yield return Wait.Seconds(secondsToMarvel);
        }
        panel.Close();
        if (!win) yield break;
        yield return Wait.Until(() => panel is { IsOpen: false, IsMoving: false });
        iSystem.Audio.PlayOneShot(victorySound);
        ChangeTo(Won);
        if (rewardDoor.Value is { currentState: 0 } door) door.SetTap(true);
    }

    public void CloseLaptop() => ChangeTo(Shut);

    /// <summary>No game is found in the middle.</summary>
    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (currentState == Playing) node["state"] = (manager is { isSolved: true } ? Won : Shut).ToString(CultureInfo.InvariantCulture);
        return node;
    }

    void ShutUnlessWon()
    {
        if (manager is not { isSolved: true }) CloseLaptop();
    }
}

/// <summary>The close button of the game of pipes, which shuts the laptop as well.</summary>
public sealed class ClozePipeMiniGame : IPanelCloser
{
    /// <summary>The laptop.</summary>
    public Link<IOLaptopTap> laptop;

    public override void Init()
    {
        base.Init();
        id = ID.PANEL_BUTTON;
    }

    protected override void TellOwner()
    {
        if (laptop.Value is { currentState: 1 } owner && Node.GetAbove<GamePanel>() is { } panel)
            owner.Run(owner.TransitionIn(panel, win: false));
    }
}

/// <summary>A board of pipes. When each is turned the right way, water runs through all of them, and the game is won.</summary>
public sealed class IOPipePuzzleManager : IOTapTarget, IStartsAnew
{
    /// <summary>All that have to be right, in the order in which the water runs through them.</summary>
    [Own] public List<IOPipeObject> pipes = [];

    /// <summary>The laptop to which the game belongs.</summary>
    public Link<IOLaptopTap> laptop;

    /// <summary>Heard when the last pipe is right.</summary>
    [SoundKey] public string? victorySound;

    /// <summary>What shows how the game stands: "anim0" while it is played, "anim1" when it is won.</summary>
    [Own] public List<Animator> anotherAnimToPlay = [];

    public int totalPipes => pipes.Count;

    public int correclyPlacedPipes { get; private set; }

    /// <summary>From then on no pipe can be turned until the game begins anew.</summary>
    public bool isSolved { get; private set; }

    public GamePanel? Panel => Node.GetAbove<GamePanel>();

    public void CorrectMove()
    {
        if (++correclyPlacedPipes != totalPipes) return;
        Log.Info("All pipes correctly placed");
        isSolved = true;
        iSystem.Audio.PlayOneShot(victorySound);
        PlayAnimationState(1);
        if (laptop.Value is { } owner && Panel is { } panel) owner.Run(owner.TransitionIn(panel, win: true));
    }

    public void inCorrectMove() => correclyPlacedPipes--;

    public void ResetPuzzle()
    {
        (correclyPlacedPipes, isSolved) = (0, false);
        PlayAnimationState(0);
        foreach (var pipe in pipes) pipe.ResetPipe();
    }

    /// <summary>It runs as far as all pipes before are right.</summary>
    internal void LetWaterRun()
    {
        bool runs = true;
        foreach (var pipe in pipes) pipe.water?.Visible = runs &= pipe.isCorrectlyPlaced;
    }

    public void PlayAnimationState(int state)
    {
        foreach (var animator in anotherAnimToPlay) animator.Play($"anim{state}");
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        foreach (var animator in anotherAnimToPlay)
            for (int state = 0; state < 2; state++) check.NeedsClip(nameof(anotherAnimToPlay), animator, $"anim{state}");
    }
}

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
