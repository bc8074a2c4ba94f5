using Wuvi.Characters;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Space;

/// <summary>
/// The flight of the port's spaceship: it squirts foam at a gang that blows slime, until one of the two sides is covered.
/// </summary>
[NeedsCollider]
public sealed class SpaceShooter_MiniGame : MiniGame
{
    /// <summary>The template of whatever is squirted or blown.</summary>
    public Template bullet = null!;

    /// <summary>Its first child holds what is flying, its second one the spares.</summary>
    [Own] public Node bulletTransform = null!;

    /// <summary>The templates of the gangs, one of which comes.</summary>
    public List<Template> enemyFormations = [];

    /// <summary>Shows how much the gang can still take.</summary>
    [Own] public Label enemyHealthText = null!;

    /// <summary>Pictures of how much the gang can still take, which vanish from the last one on.</summary>
    [Own] public List<Node> enemyMarks = [];

    /// <summary>Plays "won" or "lost" at the end.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when the gang is clean, and when the ship is full of slime.</summary>
    [SoundKey] public string? wonSound, lostSound;

    /// <summary>The play area.</summary>
    public Collider Collider => Get<Collider>()!;

    public Node InUseBullets => bulletTransform.Children[0];

    public Node OutOfUseBullets => bulletTransform.Children[1];

    [field: Own] public SpaceShooter_Player player { get; private set; } = null!;

    [field: Own] public SpaceShooter_EnemyFormation? currentEnemyFormation { get; private set; }

    /// <summary>
    /// The number of the gang that has come. Written before the start it is the one of the last flight, which stays at home.
    /// </summary>
    public int Formation { get; set; } = -1;

    /// <summary>Who looks out of the child's ship.</summary>
    public Link<CharacterBehaviour> Pilot { get; set; }

    /// <summary>Without a play button the base starts the game at once, so all must be there before.</summary>
    public override void GameInit()
    {
        player = Node.GetBelow<SpaceShooter_Player>()!;
        player.Init(this);
        if (Pilot.Value is { } pilot) player.ShowPilot(pilot);
        SetupGame();
        base.GameInit();
    }

    public override void Reset()
    {
        currentEnemyFormation?.Leave();
        SetupGame();
        base.Reset();
    }

    /// <summary>One side has had enough.</summary>
    public void OnShipsDestroyed(bool isPlayer)
    {
        if (IsGameOver) return;
        IsGameOver = true;
        animator?.Restart(isPlayer ? "lost" : "won");
        PlaySound(isPlayer ? lostSound : wonSound);
    }

    public void PlaySound(string? key) => _soundManager?.PlayOneShot(key);

    /// <summary>As many of the pictures as there is health left, and one for the very last bit.</summary>
    public static void ShowHealth(List<Node> marks, float health, float total)
    {
        float shown = total > 0 ? MathF.Ceiling(health / total * marks.Count - 0.001f) : 0;
        marks.ShowFirst((int)shown);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (enemyFormations.Count == 0) check.Mistake(nameof(enemyFormations), "there is nobody to meet: name at least one template");
        if (bulletTransform.Children.Count < 2)
            check.Mistake(nameof(bulletTransform), "it needs two children: for what flies, and for the spares");
        check.NeedsClip(nameof(animator), animator, "won", "lost");
    }

    void SetupGame()
    {
        player.OnGameReset();
        int others = Formation < 0 || enemyFormations.Count == 1 ? 0 : 1;
        int drawn = Stage.Random.Next(enemyFormations.Count - others);
        Formation = others == 1 && drawn >= Formation ? drawn + 1 : drawn;
        var gang = enemyFormations[Formation].Instantiate(Node, Node.Position).Get<SpaceShooter_EnemyFormation>()!;
        currentEnemyFormation = gang;
        gang.Init(this);
    }
}
