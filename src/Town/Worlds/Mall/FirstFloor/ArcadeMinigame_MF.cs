using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>The cabinet of the fruit race. A tap brings its road into view, and two seconds later the race begins.</summary>
public sealed class ArcadeMinigame_MF : IOTapTarget
{
    const float BeforeStart = 2, BeforeRising = 1;

    /// <summary>The race, on its panel.</summary>
    public Link<MiniGameManager_MF> gameManager;

    TimedTask? starting, rising;

    /// <summary>A race is on.</summary>
    public bool start { get; private set; }

    GamePanel Panel => gameManager.Value!.Node.GetAbove<GamePanel>()!;

    public override void Init()
    {
        base.Init();
        if (gameManager.Value is not { } race) return;
        race.minigame = this;
        Panel.Closing += GiveUp;
    }

    /// <summary>Until the road has left again, nothing else begins.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (gameManager.Value == null || Panel.IsOpen || Panel.IsMoving) return true;
        Squash(-1.5f);
        gameManager.Value!.HideResults();
        MoveGameDown();
        starting = Run(GameStart());
        return true;
    }

    public void MoveGameDown() => Panel.Open();

    public Steps GameStart()
    {
        yield return Wait.Seconds(BeforeStart);
        start = true;
        gameManager.Value!.Init();
    }

    /// <summary>Won or lost, the road rises.</summary>
    public void GameOver()
    {
        if (rising is not { IsRunning: true }) rising = Run(MoveGameUP());
    }

    public Steps MoveGameUP()
    {
        EndRace();
        yield return Wait.Seconds(BeforeRising);
        Panel.Close();
    }

    public void PlaySoundOneTime(string? sound) => iSystem.Audio.PlayOneShot(sound);

    public void PlaySoundOnLoop(string? sound) => iSystem.Audio.PlayInLoop(sound);

    /// <summary>Whatever it is that goes on.</summary>
    public void StopSoundOnLoop() => iSystem.Audio.StopInLoopSound();

    void EndRace()
    {
        start = false;
        gameManager.Value!.Stop();
    }

    /// <summary>Put away before the race is over, or before it has begun.</summary>
    void GiveUp()
    {
        starting?.Stop();
        if (!start) return;
        EndRace();
        StopSoundOnLoop();
    }
}
