using Wuvi.Kit.Codes;

namespace Wuvi.Kit.Puzzles;

/// <summary>A sheet or screen. A tap brings one of its mazes, in which every crayon is to be drawn to its end.</summary>
public abstract class IMazeBoard : IPictureBoard
{
    const float SecondsToAdmire = 2, SecondsUntilReward = 1;

    /// <summary>The mazes, drawn around the middle of the panel.</summary>
    [OnDemand] public List<Template> mazeLevels = [];

    /// <summary>Shown when all crayons have arrived.</summary>
    [Own] public Node winPicture = null!;

    /// <summary>Heard as the sheet comes and goes, and when all crayons have arrived.</summary>
    [SoundKey] public string? openSound, closeSound, winSound;

    /// <summary>While this locker stands open there is no maze.</summary>
    public Link<IOLocker> secretDoor;

    TimedTask? winning;
    int totalCrayons, completedCrayons;
    bool isOwed;

    /// <summary>All crayons have arrived, and what that gives is still to come: to a child who leaves now, at the next visit.</summary>
    [Saved("won", OnlyIfSet = true)]
    bool IsBeingWon
    {
        get => isOwed || winning is { IsRunning: true }
            || (completedCrayons < totalCrayons && Crayons.TrueForAll(crayon => crayon.reachedEndPoint));
        set => isOwed = value;
    }

    protected override List<Template> Levels => mazeLevels;

    List<IMazeCrayon> Crayons => loadedLevel?.GetAllBelow<IMazeCrayon>(includeInactive: true) ?? [];

    public override void Init()
    {
        base.Init();
        id = ID.MAZE;
        winPicture.Show(false);
        canvas.Closing += () => iSystem.Audio.PlayOneShot(closeSound);
    }

    public override void OnRoomReady()
    {
        base.OnRoomReady();
        if (isOwed) winning = Run(Reward());
        isOwed = false;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (secretDoor.Value is { CurrentState: not 0 }) Node.SayNo();
        else if (!isOpen) OpenCanvas();
        else if (secretDoor.Value == null) CloseCanvas();
        return true;
    }

    /// <summary>With another maze, also when it is open already.</summary>
    public void OpenCanvas()
    {
        if (IsBeingWon)
        {
            Node.SayNo();
            return;
        }
        iSystem.Audio.PlayOneShot(openSound);
        canvas.Open();
        SetRandomLevel();
    }

    public void CloseCanvas() => canvas.Close();

    public void SetRandomLevel()
    {
        BringAnother();
        (totalCrayons, completedCrayons) = (Crayons.Count, 0);
    }

    /// <summary>For each crayon, once.</summary>
    public void CrayonReachedDestination()
    {
        if (++completedCrayons == totalCrayons) winning = Run(LevelComplete());
    }

    public void OpenHiddenCompartment()
    {
        if (secretDoor.Value is { CurrentState: 0 } locker) Run(locker.ToggleLocker());
    }

    /// <summary>What a solved maze gives.</summary>
    protected abstract Steps Reward();

    /// <summary>It runs in the room, and so to its end even when the maze is put away at once.</summary>
    Steps LevelComplete()
    {
        iSystem.Audio.PlayOneShot(winSound);
        winPicture.Show(true);
        yield return Wait.Seconds(SecondsToAdmire);
        CloseCanvas();
        yield return Wait.Seconds(SecondsUntilReward);
        winPicture.Show(false);
        yield return Wait.For(Reward());
    }
}
