/*
 * Solves a maze for a test in two steps. Way searches a grid breadth first from the crayon to the
 * centre of its end collider, in scene coordinates. Follow then presses the crayon and leads the
 * finger along those places, turning each into view coordinates as it goes.
 */
using Wuvi.Kit.Puzzles;

namespace Wuvi.Tests.Play;

/// <summary>Finds its way through the mazes of an <see cref="IMazeBoard"/>.</summary>
static class MazePlayer
{
    /// <summary>
    /// Serves as step and as arrival distance. The nearest grid point is at most about 0.14 from
    /// the end, so a step of 0.2 cannot miss it.
    /// </summary>
    public const float Grid = 0.2f;

    public static List<IMazeCrayon> Crayons(this Playtime town) => town.Scene.Node.GetAllBelow<IMazeCrayon>();

    public static Vector2 ViewOf(this Playtime town, IMazeCrayon crayon) => town.Scene.Camera.ToView(crayon.Position.AsVector2());

    public static Finger Follow(this Playtime town, IMazeCrayon crayon, List<Vector2> way)
    {
        var finger = town.Hand.Press(town.ViewOf(crayon));
        foreach (var place in way) finger.MoveTo(town.Scene.Camera.ToView(place), 4);
        return finger.Rest(0.8f);
    }

    /// <summary>The shortest way that keeps clear of the walls.</summary>
    public static List<Vector2> Way(this IMazeCrayon crayon)
    {
        var start = crayon.Position.AsVector2();
        // The start is its own predecessor, which marks it as seen.
        Dictionary<(int X, int Y), (int, int)> from = new() { [(0, 0)] = (0, 0) };
        Queue<(int X, int Y)> edge = new([(0, 0)]);
        while (edge.TryDequeue(out var cell))
        {
            if (Vector2.Distance(Place(cell), crayon.endCollider2D.Bounds.Centre) < Grid)
            {
                List<Vector2> way = [crayon.endCollider2D.Bounds.Centre];
                // Walks back from the end and stops before the start, where the finger already
                // presses.
                for (; cell != (0, 0); cell = from[cell]) way.Insert(0, Place(cell));
                return way;
            }
            foreach (var next in ((int X, int Y)[])[(cell.X + 1, cell.Y), (cell.X - 1, cell.Y), (cell.X, cell.Y + 1), (cell.X, cell.Y - 1)])
                if (!from.ContainsKey(next) && IsClear(Place(next)))
                {
                    from[next] = cell;
                    edge.Enqueue(next);
                }
        }
        throw new PlayException($"{crayon.Name} cannot get to its end");

        Vector2 Place((int X, int Y) cell) => start + Grid * new Vector2(cell.X, cell.Y);

        // Tests the corners of a square 0.7 wide around the place.
        bool IsClear(Vector2 place) => ((Vector2[])[new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)])
            .All(corner => !crayon.obsticleCollider2D.Contains(place + 0.35f * corner));
    }
}
