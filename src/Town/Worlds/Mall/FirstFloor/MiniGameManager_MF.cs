namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>The road. Another car comes every second, and whoever touches none until the time is up has won.</summary>
[NeedsCollider]
public sealed class MiniGameManager_MF : Component, ILateUpdates
{
    const float SecondsBetweenCars = 1;

    /// <summary>The child's car.</summary>
    [Own] public CarMInigame_MF player = null!;

    /// <summary>Each car that comes is a copy of it.</summary>
    [Own] public EnemyMinigame_MF enemy = null!;

    /// <summary>Where they come from, one place for each lane.</summary>
    [Own] public List<Node> spwnPositions = [];

    /// <summary>What is shown at the end.</summary>
    [Own] public Node WonPanel = null!, LosePanel = null!;

    /// <summary>How many seconds a race takes.</summary>
    public float gameTime = 18;

    /// <summary>Shows how many are left.</summary>
    [Own] public Label timerText = null!;

    /// <summary>Heard when the race is won.</summary>
    [SoundKey] public string? GameWon;

    TimedTask? spawning;
    float t;
    bool over;

    /// <summary>The cabinet, which sets this itself.</summary>
    [SetByCode] public Link<ArcadeMinigame_MF> minigame;

    /// <summary>The road, in which all of it takes place.</summary>
    public Collider Collider => Get<Collider>()!;

    public bool IsRunning => minigame.Value is { start: true };

    public void HideResults()
    {
        WonPanel.Show(false);
        LosePanel.Show(false);
        timerText.text = "00";
    }

    public void Init()
    {
        (t, over) = (0, false);
        RunAnew(ref spawning, Spawn());
        player.init(this);
    }

    public void Stop() => spawning?.Stop();

    public void LateUpdate()
    {
        Timer();
        if (!over) return;
        over = false;
        ShowResult(isWon: !player.collided);
        if (!player.collided)
        {
            minigame.Value!.PlaySoundOneTime(GameWon);
            minigame.Value!.StopSoundOnLoop();
        }
        minigame.Value!.GameOver();
    }

    public void Timer()
    {
        if (!IsRunning) return;
        t += Stage.TickSeconds;
        timerText.Number = Math.Round(Math.Max(0, gameTime - t));
        over |= t >= gameTime;
    }

    /// <summary>The child's car has touched another.</summary>
    internal void Lose()
    {
        over = true;
        ShowResult(isWon: false);
    }

    void ShowResult(bool isWon)
    {
        WonPanel.Show(isWon);
        LosePanel.Show(!isWon);
    }

    Steps Spawn()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenCars);
            AddEnemy();
        }
    }

    void AddEnemy()
    {
        var copy = Copier.Instantiate(enemy.Node, Node, spwnPositions.GetRandomElement().Position);
        copy.Show(true);
        copy.Get<EnemyMinigame_MF>()!.Init(this);
    }
}
