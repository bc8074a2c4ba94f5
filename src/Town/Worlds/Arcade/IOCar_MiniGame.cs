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

/// <summary>The child's car, which follows the finger up and down.</summary>
[NeedsCollider]
public sealed class IOCarGamePlayer : Component, IUpdates, ISteered
{
    const float StartsLeftBy = 5.5f, WaitsLeftBy = 4.5f;

    /// <summary>How fast it follows: the part of the rest of its way that it would go in a second.</summary>
    public float speed = 8;

    [Own] IOCar_MiniGame? controller;
    bool isPointerDown;
    Vector3 targetPosition;

    public Vector3 Position => Node.Position;

    Bounds Road => controllerCollider.Bounds;

    Collider controllerCollider => controller!.Collider;

    public void init(IOCar_MiniGame panel)
    {
        controller = panel;
        PlaceLeftBy(StartsLeftBy);
        Node.Position -= Vector3.UnitZ;
    }

    public void OnGameReset()
    {
        isPointerDown = false;
        PlaceLeftBy(WaitsLeftBy);
    }

    public void OnPointerDown(Vector2 point)
    {
        isPointerDown = true;
        OnDrag(point);
    }

    public void OnDrag(Vector2 point) => targetPosition = Position.SetY(Math.Clamp(point.Y, Road.Bottom, Road.Top));

    public void OnPointerUp() => isPointerDown = false;

    public void Update()
    {
        if (isPointerDown && controller is { IsPlaying: true })
            Node.Position = Vector3.Lerp(Position, targetPosition, Math.Clamp(Stage.TickSeconds * speed, 0, 1));
    }

    void PlaceLeftBy(float way) => Node.Position = new(Road.Centre - Vector2.UnitX * way, Position.Z);
}

/// <summary>One of the cars that the child has to pass.</summary>
[NeedsCollider]
public sealed class IOCarGameEnemy : Component, IUpdates
{
    const float BeyondRoad = 1;

    /// <summary>What it may look like.</summary>
    public List<Sprite> enemySprites = [];

    /// <summary>Shows the look that it has.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    [Own] IOCar_MiniGame? controller;
    Bounds gameBounds;

    public void init(IOCar_MiniGame panel)
    {
        controller = panel;
        gameBounds = panel.Collider.Bounds;
        spriteRenderer.sprite = enemySprites[Stage.Random.Next(enemySprites.Count)];
    }

    public void Update()
    {
        if (controller is not { } road) return;
        if (road.isGameOver || Node.Position.X < gameBounds.Left - BeyondRoad) Node.Destroy();
        else if (road.IsPlaying && Get<Collider>()!.Bounds.Overlaps(road.player.Get<Collider>()!.Bounds)) road.Crash();
    }
}
