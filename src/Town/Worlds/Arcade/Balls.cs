/*
 * Moves a puck by timed steps while Update watches for contacts. After init has handed over the
 * game, Movement takes the puck to a bank and then leftwards to the goal. A hit replaces that run
 * with BallReverse, which takes it right to the exit and destroys it; touching the post destroys
 * it too and counts a goal.
 */
namespace Wuvi.Worlds.Arcade;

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
        // Only the tick in which contact begins is a hit; without the remembered flag, one long
        // touch would count again each tick.
        bool isHit = touches && !touchesStriker;
        touchesStriker = touches;
        if (isHit)
        {
            // Both ways share one task field, so the old run is replaced and does not pull the
            // puck back towards the goal.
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
        // Progress is a share of the way, not a distance: at pace 1 the full way to the bank would
        // take 1/0.9, about 1.1 seconds, however long it is. The loop ends sooner, within 0.5 of
        // the edge.
        for (float part = 0; !IsAtEdge(table);)
        {
            part += Stage.TickSeconds * BanksPerSecond * pace;
            Go(start, bank, part);
            yield return Wait.Frame;
        }
        controller.Play(controller.bankSound);
        start = Node.Position.AsVector2();
        var goal = controller.targetPost.Node.Position.AsVector2();
        // Ends level with the post without destroying the puck; that is left to the contact check
        // in Update.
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
            // Starts from the current position each tick, so a growing share of a shrinking
            // distance is covered. At 0.4 per second the share reaches 1 after 2.5 seconds at the
            // latest, which lands it on the target; pace plays no part.
            Go(Node.Position.AsVector2(), target, part);
            yield return Wait.Frame;
        }
        Node.Destroy();
    }

    bool IsAtEdge(Bounds table) => Node.Position.Y > table.Top - FromEdge || Node.Position.Y < table.Bottom + FromEdge;

    void Go(Vector2 from, Vector2 to, float part) =>
        Node.Position = new(Vector2.Lerp(from, to, Math.Clamp(part, 0, 1)), Node.Position.Z);
}
