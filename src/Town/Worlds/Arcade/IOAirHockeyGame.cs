using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Arcade;

/// <summary>
/// The table of the air hockey, on its panel. Pucks come in from the right, bank off an edge and run for the goal. The finger leads the
/// striker up and down before it. Each hit counts, and the third goal ends the game.
/// </summary>
public sealed class IOAirHockeyGame : SteeringArea
{
    const int GoalsToLose = 3;
    const float MostFrameSeconds = 20, FastestPace = 1.4f;

    /// <summary>The child's striker.</summary>
    [Own] public Stricker player = null!;

    /// <summary>The goal behind it.</summary>
    [Own] public GoalPost targetPost = null!;

    /// <summary>The template of a puck.</summary>
    [Own] public Balls puck = null!;

    /// <summary>Where pucks appear, and where the striker begins.</summary>
    [Own] public Node spawnPos = null!, playePos = null!;

    /// <summary>Pucks that were hit leave somewhere inside it.</summary>
    [Own] public Collider exitcollider = null!;

    /// <summary>The cabinet that wants to know how it ended.</summary>
    [SetByScene] public Link<IOGameStart> hockeyGame;

    /// <summary>Seconds before the first puck, and between pucks.</summary>
    public float interval = 2;

    /// <summary>How fast the first puck is, and how much faster each one is than the one before. So every game ends.</summary>
    public float pace = 1, gain;

    /// <summary>Who sends the pucks: plays "cheer" when a game that lit all stars is over, and "bye" after any other.</summary>
    [Own] public Animator? keeper;

    /// <summary>One is lit for each hit, and one goes out for each goal.</summary>
    [Own] public List<Node> stars = [], lives = [];

    /// <summary>Heard when the striker meets a puck, when a puck meets an edge, for a goal, and when all stars are lit.</summary>
    [SoundKey] public string? hitSound, bankSound, goalSound, winSound;

    /// <summary>Heard when a game is over that has lit all stars, and after any other.</summary>
    [SoundKey] public string? cheerSound, byeSound;

    TimedTask? movingEnemy;

    /// <summary>Hits, and goals against the child.</summary>
    public int score { get; private set; }

    /// <inheritdoc cref="score"/>
    public int goal { get; private set; }

    /// <summary>From its start until the third goal, or until it is sent away.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>The table.</summary>
    public Collider Collider => Get<Collider>()!;

    protected override ISteered Steered => player;

    public void StartGame()
    {
        (score, goal, IsPlaying) = (0, 0, true);
        ForgetFinger();
        ShowCounts();
        keeper?.PlayIfItHas("idle");
        player.Node.Show(true);
        player.init(this);
        movingEnemy = Run(Spawning());
    }

    public void GameOver()
    {
        Leave();
        bool isGood = score >= stars.Count;
        keeper?.PlayIfItHas(isGood ? "cheer" : "bye");
        Play(isGood ? cheerSound : byeSound);
        hockeyGame.Value?.CloseGame();
    }

    /// <summary>Ends it without telling the cabinet.</summary>
    public void Leave()
    {
        IsPlaying = false;
        player.Node.Show(false);
        movingEnemy?.Stop();
        movingEnemy = null;
        Clear();
    }

    internal void CountHit()
    {
        score++;
        ShowCounts();
        Play(score == stars.Count ? winSound : hitSound);
        if (score <= stars.Count) stars[score - 1].Get<Animator>()?.PlayIfItHas("lit");
    }

    internal void CountGoal()
    {
        goal++;
        ShowCounts();
        Play(goalSound);
        if (goal == GoalsToLose) GameOver();
    }

    internal void Play(string? sound) => Node.GetAbove<InteractiveSystem>()?.Audio.PlayOneShot(sound);

    void ShowCounts()
    {
        stars.ShowFirst(score);
        lives.ShowFirst(lives.Count - goal);
    }

    /// <summary>Pucks on their way would leave the table when that goes.</summary>
    void Clear()
    {
        foreach (var left in Node.All<Balls>(includeInactive: true)) left.Node.Destroy();
    }

    Steps Spawning()
    {
        yield return Wait.Seconds(interval);
        float speed = pace;
        for (float seconds = 0; seconds < MostFrameSeconds; seconds += Stage.TickSeconds)
        {
            var next = Copier.Instantiate(puck.Node, Node, spawnPos.Position).Get<Balls>()!;
            next.pace = speed;
            next.init(this);
            yield return Wait.Seconds(interval);
            speed = Math.Min(speed + gain, FastestPace);
        }
    }
}

/// <summary>What the pucks are after.</summary>
[NeedsCollider]
public sealed class GoalPost : Component
{
    public Collider collider2D => Get<Collider>()!;
}

/// <summary>The child's striker. While a finger is on the table, it comes to that height.</summary>
[NeedsCollider]
public sealed class Stricker : Component, IUpdates, ISteered
{
    /// <summary>How much of the way it makes in a second.</summary>
    public float speed = 10;

    [Own] IOAirHockeyGame controller = null!;

    /// <summary>Measured on the table, for that is still on its way when the first finger comes.</summary>
    Vector3 targetPosition;

    public Collider mainCollider => Get<Collider>()!;

    public Vector3 Position => Node.Position;

    public bool isPointerDown { get; private set; }

    public void init(IOAirHockeyGame game)
    {
        controller = game;
        Node.Position = Node.Position with { X = game.playePos.Position.X, Y = game.playePos.Position.Y };
        (isPointerDown, targetPosition) = (false, Node.LocalPosition);
    }

    public void OnPointerDown(Vector2 point)
    {
        OnDrag(point);
        isPointerDown = true;
    }

    public void OnDrag(Vector2 point)
    {
        if (controller == null) return;
        var (table, half) = (controller.Collider.Bounds, mainCollider.Bounds.Size.Y / 2);
        float y = Math.Clamp(point.Y, table.Bottom + half, table.Top - half);
        targetPosition = Node.Parent!.ToLocal(Position.SetY(y));
    }

    public void OnPointerUp() => isPointerDown = false;

    public void Update()
    {
        if (isPointerDown)
            Node.LocalPosition = Vector3.Lerp(Node.LocalPosition, targetPosition, Math.Clamp(Stage.TickSeconds * speed, 0, 1));
    }
}

/// <summary>A puck. It banks once and runs for the goal; the striker sends it back.</summary>
[NeedsCollider]
public sealed class Balls : Component, IUpdates
{
    const float FromLeft = 3, FromRight = 2, FromEdge = 0.5f, BanksPerSecond = 0.9f, ReturnsPerSecond = 0.4f, AtExit = 0.01f;

    /// <summary>How fast it is; its game says that.</summary>
    public float pace = 1;

    [Own] IOAirHockeyGame controller = null!;
    TimedTask? movement;
    bool touchesStriker;

    public Collider mainCollider => Get<Collider>()!;

    public void init(IOAirHockeyGame game)
    {
        controller = game;
        movement = Run(Movement());
    }

    /// <summary>Whatever it begins to touch counts once, until they have parted.</summary>
    public void Update()
    {
        if (controller is not { IsPlaying: true }) return;
        bool touches = mainCollider.Touches(controller.player.mainCollider);
        bool isHit = touches && !touchesStriker;
        touchesStriker = touches;
        if (isHit)
        {
            RunAnew(ref movement, BallReverse());
            controller.player.Node.Get<Animator>()?.Restart("hit");
            controller.CountHit();
        }
        else if (mainCollider.Touches(controller.targetPost.collider2D))
        {
            Node.Destroy();
            controller.CountGoal();
        }
    }

    Steps Movement()
    {
        yield return Wait.Frame;
        var table = controller.Collider.Bounds;
        var bank = new Vector2(Stage.RandomBetween(table.Left + FromLeft, table.Right - FromRight),
            Stage.Random.Next(2) == 0 ? table.Bottom : table.Top);
        var start = Node.Position.AsVector2();
        for (float part = 0; !IsAtEdge(table);)
        {
            part += Stage.TickSeconds * BanksPerSecond * pace;
            Go(start, bank, part);
            yield return Wait.Frame;
        }
        controller.Play(controller.bankSound);
        start = Node.Position.AsVector2();
        var goal = controller.targetPost.Node.Position.AsVector2();
        for (float part = 0; Node.Position.X > goal.X;)
        {
            part += Stage.TickSeconds * pace;
            Go(start, goal, part);
            yield return Wait.Frame;
        }
    }

    Steps BallReverse()
    {
        var exit = controller.exitcollider.Bounds;
        var target = new Vector2(Stage.RandomBetween(exit.Left, exit.Right), Stage.RandomBetween(exit.Bottom, exit.Top));
        for (float part = 0; Node.Position.X < target.X - AtExit;)
        {
            part += Stage.TickSeconds * ReturnsPerSecond;
            Go(Node.Position.AsVector2(), target, part);
            yield return Wait.Frame;
        }
        Node.Destroy();
    }

    bool IsAtEdge(Bounds table) => Node.Position.Y > table.Top - FromEdge || Node.Position.Y < table.Bottom + FromEdge;

    void Go(Vector2 from, Vector2 to, float part) =>
        Node.Position = new(Vector2.Lerp(from, to, Math.Clamp(part, 0, 1)), Node.Position.Z);
}
