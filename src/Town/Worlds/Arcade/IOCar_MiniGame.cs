using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Arcade;

/// <summary>
/// The road of the car game, on which a press anywhere steers. For 25 seconds the child's car overtakes the others; if it touches one of
/// them, the game is lost.
/// </summary>
public sealed partial class IOCar_MiniGame : SteeringArea, IUpdates
{
    const float GameSeconds = 25, PartPerSecond = 0.01f, BeyondEnd = 3;

    /// <summary>The child's car.</summary>
    [Own] public IOCarGamePlayer player = null!;

    /// <summary>Each car on the road is a copy of it.</summary>
    [Own] public IOCarGameEnemy enemy = null!;

    /// <summary>Where the traffic of each lane begins.</summary>
    [Own] public Node spawnPos1 = null!, spawnPos2 = null!, spawnPos3 = null!, spawnPos4 = null!;

    /// <summary>
    /// The node that carries all traffic. In each second of a game it goes a hundredth of the way to <see cref="endPos"/>.
    /// </summary>
    [Own] public Node enemyParent = null!, endPos = null!;

    /// <summary>Plays "drive" during a game, and "lost" or "won" after it.</summary>
    [Own] public Animator animator = null!;

    /// <summary>Heard when the game is won, and when it is lost.</summary>
    [SoundKey] public string? sound, crashSound;

    /// <summary>The cabinet, which sets this itself.</summary>
    public Link<IOCarGame> carGame;

    bool isLaidOut;

    /// <summary>The traffic, as far as it has not been left behind.</summary>
    public Links<IOCarGameEnemy> enemies { get; private set; } = new();

    public bool isGameOver { get; private set; }

    /// <summary>The last game was won.</summary>
    public bool isGameCompleted { get; private set; }

    /// <summary>What moves the traffic.</summary>
    public TimedTask? movingEnemy { get; private set; }

    public bool IsPlaying => movingEnemy is { IsRunning: true };

    /// <summary>The road.</summary>
    public Collider Collider => Get<Collider>()!;

    protected override ISteered? Steered => IsPlaying ? player : null;

    SoundManager? Sounds => Node.GetAbove<InteractiveSystem>()?.Audio;

    /// <summary>The first one, while the panel is still on its way.</summary>
    public void Update()
    {
        if (isLaidOut) return;
        isLaidOut = true;
        StartInit();
    }

    public void StartInit()
    {
        EnemyFormation();
        enemies = new();
        SpawningEnemy(enemy1, spawnPos1);
        SpawningEnemy(enemy2, spawnPos2);
        SpawningEnemy(enemy3, spawnPos3);
        SpawningEnemy(enemy4, spawnPos4);
    }

    public void GameStart()
    {
        isGameOver = isGameCompleted = false;
        player.init(this);
        foreach (var other in enemies) other.init(this);
        animator.Play("drive");
        movingEnemy = Run(CarMoving());
    }

    public void GameOver()
    {
        player.OnGameReset();
        animator.Play(isGameCompleted ? "won" : "lost");
        Sounds?.PlayOneShot(isGameCompleted ? sound : crashSound);
        carGame.Value?.MoveGame();
        Leave();
    }

    /// <summary>Ends it without telling the cabinet.</summary>
    public void Leave()
    {
        isGameOver = true;
        ForgetFinger();
        movingEnemy?.Stop();
        movingEnemy = null;
    }

    /// <summary>The child's car has touched that one.</summary>
    public void Crash()
    {
        isGameCompleted = false;
        GameOver();
    }

    Steps CarMoving()
    {
        var start = enemyParent.LocalPosition;
        var target = start with { X = endPos.LocalPosition.X - BeyondEnd };
        for (int tick = 1; enemyParent.LocalPosition.X > target.X; tick++)
        {
            float elapsed = tick * Stage.TickSeconds;
            if (elapsed > GameSeconds)
            {
                isGameCompleted = true;
                GameOver();
                yield break;
            }
            enemyParent.LocalPosition = Vector3.Lerp(start, target, Math.Clamp(elapsed * PartPerSecond, 0, 1));
            yield return Wait.Frame;
        }
    }
}
