using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Mall;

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

/// <summary>A car that comes towards the child. It is gone when it has left the road, and when the race is over.</summary>
[NeedsCollider]
public sealed class EnemyMinigame_MF : Component, IUpdates
{
    /// <summary>What it may look like.</summary>
    public List<Sprite> enemySprites = [];

    /// <summary>Shows the look that it has.</summary>
    [Own] public SpriteRenderer thisSprite = null!;

    /// <summary>World units a second.</summary>
    public float speed = 4;

    [Own] MiniGameManager_MF? manager;

    public void Init(MiniGameManager_MF race)
    {
        manager = race;
        thisSprite.sprite = enemySprites.GetRandomElement();
    }

    public void Update()
    {
        if (manager == null) return;
        Node.Position -= Vector3.UnitX * speed * Stage.TickSeconds;
        if (!manager.IsRunning || Node.Position.X < manager.Collider.Bounds.Left) Node.Destroy();
        else if (Get<Collider>()!.Touches(manager.player.body)) manager.player.Crash();
    }
}

/// <summary>The child's car. The finger that went down in its box, which may be as large as the road, leads it up and down.</summary>
public sealed class CarMInigame_MF : SteeringArea, ISteered, IUpdates
{
    const float StartsLeftBy = 3, WaitsLeftBy = 4.5f;

    /// <summary>What others must not touch; fingers may go down beside it.</summary>
    [Own] public Collider body = null!;

    /// <summary>How fast it follows: the part of the rest of its way that it would go in a second.</summary>
    public float speed = 8;

    /// <summary>Heard at the start, and all through the race.</summary>
    [SoundKey] public string? carEngingeEffect, carRaceHorn, carRaceMusic;

    /// <summary>Heard when it has touched another.</summary>
    [SoundKey] public string? cardestroyEffect, GameOver;

    [Own] MiniGameManager_MF? manager;
    [Own] Collider? controllerCollider;
    float targetY;

    /// <summary>The last race was lost.</summary>
    public bool collided { get; private set; }

    public bool isPointerDown { get; private set; }

    public Vector3 Position
    {
        get => Node.Position;
        set => Node.Position = value;
    }

    protected override ISteered? Steered => manager == null ? null : this;

    public void init(MiniGameManager_MF race)
    {
        (manager, controllerCollider, collided) = (race, race.Collider, false);
        LetGo();
        PlaceLeftBy(StartsLeftBy);
        Get<Animator>()?.PlayIfItHas("idle");
        var cabinet = race.minigame.Value!;
        cabinet.PlaySoundOneTime(carEngingeEffect);
        cabinet.PlaySoundOneTime(carRaceHorn);
        cabinet.PlaySoundOnLoop(carRaceMusic);
    }

    public void OnGameReset() => PlaceLeftBy(WaitsLeftBy);

    public void OnPointerDown(Vector2 point)
    {
        isPointerDown = true;
        OnDrag(point);
    }

    public void OnDrag(Vector2 point)
    {
        if (controllerCollider?.Bounds is { } road) targetY = Math.Clamp(point.Y, road.Bottom, road.Top) - road.Centre.Y;
    }

    public void OnPointerUp() => isPointerDown = false;

    public void Update()
    {
        if (!isPointerDown || controllerCollider == null) return;
        float y = controllerCollider.Bounds.Centre.Y + targetY;
        Position = Vector3.Lerp(Position, Position.SetY(y), Math.Clamp(Stage.TickSeconds * speed, 0, 1));
    }

    internal void Crash()
    {
        if (manager is not { } race) return;
        (manager, collided) = (null, true);
        LetGo();
        race.Lose();
        PlaceLeftBy(StartsLeftBy);
        Get<Animator>()?.PlayIfItHas("lost");
        var cabinet = race.minigame.Value!;
        cabinet.PlaySoundOneTime(cardestroyEffect);
        cabinet.StopSoundOnLoop();
        cabinet.PlaySoundOneTime(GameOver);
    }

    void LetGo()
    {
        isPointerDown = false;
        ForgetFinger();
    }

    void PlaceLeftBy(float way)
    {
        if (controllerCollider?.Bounds.Centre is { } centre) Position = new(centre.X - way, centre.Y, Position.Z);
    }
}
