using Wuvi.Kit.Codes;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Office;

/// <summary>
/// A sheet on a desk. A tap brings one of its mazes, in which every crayon is to be drawn to its end; a solved maze may open a locker.
/// </summary>
public sealed class MazeManager : IOTapTarget
{
    const float SecondsToAdmire = 2, SecondsUntilItOpens = 1;

    /// <summary>The mazes, drawn around the middle of the panel.</summary>
    [OnDemand] public List<Template> mazeLevels = [];

    /// <summary>The large sheet.</summary>
    [Own] public GamePanel canvas = null!;

    /// <summary>What a maze lies on.</summary>
    [Own] public Node LevelParent = null!;

    /// <summary>Shown when all crayons have arrived.</summary>
    [Own] public Node winPicture = null!;

    /// <summary>Heard as the sheet comes and goes, and when all crayons have arrived.</summary>
    [SoundKey] public string? openSound, closeSound, winSound;

    /// <summary>A locker that a solved maze opens. While that stands open there is no maze.</summary>
    public Link<IOLocker> secretDoor;

    [Own] Node? loadedLevel;
    TimedTask? winning;
    int totalCrayons, completedCrayons;

    public bool isOpen => canvas.IsOpen;

    public override void Init()
    {
        base.Init();
        id = ID.MAZE;
        winPicture.Show(false);
        (openSound, closeSound, winSound) =
            (iSystem.Audio.GetAudioKey(openSound), iSystem.Audio.GetAudioKey(closeSound), iSystem.Audio.GetAudioKey(winSound));
        this.PaintAhead(needs => needs.Add(mazeLevels));
        canvas.Closing += () => iSystem.Audio.PlayOneShot(closeSound);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (winning is { IsRunning: true } || secretDoor.Value is { CurrentState: not 0 }) Node.SayNo("paper");
        else if (!isOpen) OpenCanvas();
        else if (secretDoor.Value == null) CloseCanvas();
        return true;
    }

    public void OpenCanvas()
    {
        iSystem.Audio.PlayOneShot(openSound);
        canvas.Open();
        SetRandomLevel();
    }

    public void CloseCanvas() => canvas.Close();

    public void SetRandomLevel()
    {
        if (mazeLevels.Count == 0) return;
        loadedLevel?.Destroy();
        loadedLevel = mazeLevels.GetRandomElement().Instantiate(LevelParent, LevelParent.Position);
        foreach (var part in loadedLevel.GetAllBelow<IObject>()) part.SetISystem(iSystem);
        (totalCrayons, completedCrayons) = (loadedLevel.GetAllBelow<MazeCrayon>().Count, 0);
    }

    /// <summary>For each crayon, once.</summary>
    public void CrayonReachedDestination()
    {
        if (++completedCrayons == totalCrayons) winning = Run(Win());
    }

    public void OpenHiddenCompartment()
    {
        if (secretDoor.Value is { CurrentState: 0 } locker) Run(locker.ToggleLocker());
    }

    /// <summary>It runs on the desk, and so to its end even when the sheet is put away at once.</summary>
    Steps Win()
    {
        iSystem.Audio.PlayOneShot(winSound);
        winPicture.Show(true);
        yield return Wait.Seconds(SecondsToAdmire);
        CloseCanvas();
        yield return Wait.Seconds(SecondsUntilItOpens);
        winPicture.Show(false);
        OpenHiddenCompartment();
    }
}
