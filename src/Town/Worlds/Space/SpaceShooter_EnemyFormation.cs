/*
 * Carries a gang up and down inside the game's collider and shows the summed health of its ships.
 * Awake gathers the ships, then Init hands them the game, places the gang and measures it. From
 * there the game's start callback runs Move and its end callback stops it. Ships report hits and
 * their own end here, and when the last one is gone the game learns that the player has won.
 */
namespace Wuvi.Worlds.Space;

/// <summary>A gang that goes up and down together, always as far as there is room for those who are left.</summary>
public sealed class SpaceShooter_EnemyFormation : Component
{
    const float StartsRightBy = 5.5f, BeforePanel = 1, NearEnough = 0.25f;

    /// <summary>How fast it goes: the part of the rest of its way that it would go in a second.</summary>
    public float speed = 1;

    [Own] SpaceShooter_MiniGame controller = null!;
    float totalHealth, topHeight, bottomHeight;
    TimedTask? moving;

    /// <summary>The ships that have not had enough yet.</summary>
    [field: Own] public List<SpaceShooter_Enemy> enemyShips { get; private set; } = [];

    Label healthText => controller.enemyHealthText;

    public void Init(SpaceShooter_MiniGame game)
    {
        controller = game;
        foreach (var ship in enemyShips) ship.Init(game);
        totalHealth = enemyShips.Sum(ship => ship.totalHealth);
        ShowHealth(" : ");
        game.GameStartCallBack += StartMove;
        game.GameOverCallBack += StopMove;
        Node.Position = new(game.Collider.Bounds.Centre + Vector2.UnitX * StartsRightBy, game.Node.Position.Z - BeforePanel);
        SetBounds();
    }

    /// <summary>
    /// Measures from the node's Y to the outermost edges of the ships still listed. With the node
    /// at 2, a highest top at 5 and a lowest bottom at -2, topHeight is 3 and bottomHeight 4. At
    /// least one ship must be left, since Max and Min throw on an empty list.
    /// </summary>
    public void SetBounds()
    {
        float y = Node.Position.Y;
        topHeight = enemyShips.Max(ship => ship.Collider.Bounds.Top) - y;
        bottomHeight = y - enemyShips.Min(ship => ship.Collider.Bounds.Bottom);
    }

    public void StartMove()
    {
        // Ends a run still under way, or two would push the node at once.
        StopMove();
        moving = Run(Move());
    }

    public void StopMove() => moving?.Stop();

    public void OnShipHit() => ShowHealth(" - ");

    public void OnShipsDestroyed(SpaceShooter_Enemy ship)
    {
        if (!enemyShips.Remove(ship)) return;
        if (enemyShips.Count > 0) SetBounds();
        else controller.OnShipsDestroyed(isPlayer: false);
    }

    /// <summary>Another gang comes in its place.</summary>
    public void Leave()
    {
        controller.GameStartCallBack -= StartMove;
        controller.GameOverCallBack -= StopMove;
        // Searches the nodes instead of enemyShips, which no longer lists a ship that is on its
        // way out.
        foreach (var ship in Node.GetAllBelow<SpaceShooter_Enemy>()) ship.Leave();
        Node.Destroy();
    }

    protected override void Awake() => enemyShips = Node.GetAllBelow<SpaceShooter_Enemy>();

    Steps Move()
    {
        var area = controller.Collider.Bounds;
        for (bool goesUp = true; ; goesUp = !goesUp)
        {
            while (true)
            {
                // Worked out anew each tick, so the way grows as soon as SetBounds has measured a
                // smaller gang.
                float target = goesUp ? area.Top - topHeight : area.Bottom + bottomHeight;
                var here = Node.Position;
                // Each step covers a part of the rest, so the target itself is hardly reached;
                // within 0.25 counts as there.
                if (Math.Abs(target - here.Y) <= NearEnough) break;
                Node.Position = here.SetY(float.Lerp(here.Y, target, Math.Clamp(Stage.TickSeconds * speed, 0, 1)));
                yield return Wait.Frame;
            }
            // Without this wait, a gang with both targets within 0.25 would turn round forever
            // inside one tick.
            yield return Wait.Frame;
        }
    }

    void ShowHealth(string sign)
    {
        float left = enemyShips.Sum(ship => ship.Health);
        healthText.text = $"Enemy{sign}{left}/{totalHealth}";
        SpaceShooter_MiniGame.ShowHealth(controller.enemyMarks, left, totalHealth);
    }
}
