using Wuvi.Kit.Codes;
using Wuvi.Worlds.Office;

namespace Wuvi.Tests.Play.Worlds.Office;

public sealed class MazeTests
{
    const float Grid = 0.2f;

    [Fact]
    public void Every_maze_can_be_solved_and_opens_the_locker_once()
    {
        using var town = Open();
        var sheet = town.Find<MazeManager>("maze-sheet");
        var locker = town.Find<IOLocker>("locker/door");
        var mazes = sheet.mazeLevels.ToList();
        foreach (var maze in mazes)
        {
            sheet.mazeLevels = [maze];
            town.Tap(sheet).Wait(1);
            foreach (var crayon in Crayons(town))
            {
                Assert.Equal(0, locker.CurrentState);
                Follow(town, crayon, Way(crayon)).Lift().Wait(0.2f);
                Assert.True(crayon.reachedEndPoint, $"{maze.Guid}: {crayon.Name} has not arrived");
                // Touched again, it counts no second time.
                town.Hand.Press(ViewOf(town, crayon)).Lift().Wait(0.2f);
            }
            // The worst moment to put it away: as it is won.
            town.ClosePanels().Wait(4);
            Assert.Equal(1, locker.CurrentState);
            town.Tap(sheet).Wait(1);
            Assert.False(sheet.isOpen);
            locker.ChangeTo(0);
        }
    }

    [Fact]
    public void A_crayon_walks_back_along_its_trail_from_a_wall_and_when_it_is_let_go_too_early()
    {
        using var town = Open().Tap("maze-sheet").Wait(1);
        var crayon = Crayons(town)[0];
        var (start, way) = (crayon.Position, Way(crayon));
        Follow(town, crayon, way[..(way.Count / 2)]).Lift();
        int drawn = crayon._lineRenderer.points.Count;
        Assert.True(drawn > 10, "there is no trail");
        var half = crayon.Position;
        town.Wait(drawn / 120f);
        Assert.True(way.Exists(place => Vector2.Distance(place, crayon.Position.AsVector2()) < 2 * Grid), "it has left its trail");
        Assert.True(Vector3.Distance(half, crayon.Position) > Grid);
        town.Wait(drawn / 60f);
        Assert.Equal((start, 0), (crayon.Position, crayon._lineRenderer.points.Count));

        // A quick finger leaps no wall, and one long touch of a wall is one.
        var finger = town.Hand.Press(ViewOf(town, crayon));
        finger.Slide(0, -900, 2).Rest(1.5f);
        Assert.Equal(start, crayon.Position);
        finger.Slide(30, 0).Rest(0.2f);
        Assert.Equal(start, crayon.Position);
        finger.Lift();
        Assert.True(town.Find<MazeManager>("maze-sheet").isOpen);
    }

    [Fact]
    public void The_third_wall_puts_the_sheet_away_and_the_next_tap_brings_it_back()
    {
        using var town = Open();
        var sheet = town.Find<MazeManager>("maze-sheet");
        for (int round = 0; round < 2; round++)
        {
            town.Tap(sheet).Wait(1);
            var crayon = Crayons(town)[0];
            for (int touch = 0; touch < 3; touch++)
            {
                Assert.True(sheet.isOpen, $"it left after {touch} walls");
                town.Hand.Press(ViewOf(town, crayon)).Slide(0, -900, 2).Rest(1.5f).Lift().Wait(0.5f);
            }
            Assert.False(sheet.isOpen);
            town.Wait(1);
        }
    }

    static Playtime Open() => Fixtures.OpenRoom("""
        "fixed": [{ "is": "office/maze-sheet", "at": [600, 905], "MazeManager": { "secretDoor": "/locker/door" } }, { "is": "codes/locker", "at": [1300, 905] }],
        "things": [{ "is": "food/apple", "in": "locker/inside" }]
        """).Wait(2.5f);

    static List<MazeCrayon> Crayons(Playtime town) => town.Scene.Node.GetAllBelow<MazeCrayon>();

    static Vector2 ViewOf(Playtime town, MazeCrayon crayon) => ToView(town, crayon.Position.AsVector2());

    static Vector2 ToView(Playtime town, Vector2 place) => town.Scene.Camera.ToView(place);

    static Finger Follow(Playtime town, MazeCrayon crayon, List<Vector2> way)
    {
        var finger = town.Hand.Press(ViewOf(town, crayon));
        foreach (var place in way) finger.MoveTo(ToView(town, place), 4);
        return finger.Rest(0.8f);
    }

    /// <summary>The shortest way that keeps clear of the walls.</summary>
    static List<Vector2> Way(MazeCrayon crayon)
    {
        var start = crayon.Position.AsVector2();
        Dictionary<(int X, int Y), (int, int)> from = new() { [(0, 0)] = (0, 0) };
        Queue<(int X, int Y)> edge = new([(0, 0)]);
        while (edge.TryDequeue(out var cell))
        {
            if (Vector2.Distance(Place(cell), crayon.endCollider2D.Bounds.Centre) < Grid)
            {
                List<Vector2> way = [crayon.endCollider2D.Bounds.Centre];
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

        bool IsClear(Vector2 place) => ((Vector2[])[new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)])
            .All(corner => !crayon.obsticleCollider2D.Contains(place + 0.35f * corner));
    }
}
