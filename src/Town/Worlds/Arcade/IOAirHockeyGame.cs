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
