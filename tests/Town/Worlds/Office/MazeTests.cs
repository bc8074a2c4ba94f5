/*
 * Checks the maze sheet in a small room built by Open, where solving a maze opens a locker with an
 * apple in it. Crayons are led along the way they give themselves, or driven into walls on
 * purpose. The tests cover the full solution, the retreat after a failed try, the count of walls
 * that puts the sheet away, and leaving the room right after the win.
 */
using Wuvi.Kit.Codes;
using Wuvi.Worlds.Office;

namespace Wuvi.Tests.Play.Worlds.Office;

public sealed class MazeTests
{
    [Fact]
    public void Every_maze_can_be_solved_and_opens_the_locker_once()
    {
        using var town = Open();
        var sheet = town.Find<MazeManager>("maze-sheet");
        var locker = town.Find<IOLocker>("locker/door");
        // Copied first, because the loop replaces the sheet's levels with a single one to decide
        // which maze comes up.
        var mazes = sheet.mazeLevels.ToList();
        foreach (var maze in mazes)
        {
            sheet.mazeLevels = [maze];
            town.Tap(sheet).Wait(1);
            foreach (var crayon in town.Crayons())
            {
                // Asked before each crayon, so the locker must still be shut when just the last
                // one is missing.
                Assert.Equal(0, locker.CurrentState);
                town.Follow(crayon, crayon.Way()).Lift().Wait(0.2f);
                Assert.True(crayon.reachedEndPoint, $"{maze.Guid}: {crayon.Name} has not arrived");
                // Touched again, it counts no second time.
                town.Hand.Press(town.ViewOf(crayon)).Lift().Wait(0.2f);
            }
            // The worst moment to put it away: as it is won.
            town.ClosePanels().WaitUntil(() => Assert.Equal(1, locker.CurrentState));
            // With the locker open the sheet no longer comes up. Shutting the locker afterwards
            // makes the sheet usable for the next maze.
            town.Tap(sheet).Wait(1);
            Assert.False(sheet.isOpen);
            locker.ChangeTo(0);
        }
    }

    /// <summary>
    /// The win must be kept whether the restart comes 0.2 or 3.2 seconds after the last crayon.
    /// </summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(3.2f)]
    public void Whoever_leaves_as_soon_as_the_maze_is_solved_finds_the_locker_open(float seconds)
    {
        using var town = Open().Tap("maze-sheet").Wait(1);
        foreach (var crayon in town.Crayons()) town.Follow(crayon, crayon.Way()).Lift().Wait(0.2f);
        town.Wait(seconds).Restart().Wait(2).Expect("apple").IsWithinReach();
    }

    [Fact]
    public void A_crayon_walks_back_along_its_trail_from_a_wall_and_when_it_is_let_go_too_early()
    {
        using var town = Open().Tap("maze-sheet").Wait(1);
        var crayon = town.Crayons()[0];
        var (start, way) = (crayon.Position, crayon.Way());
        town.Follow(crayon, way[..(way.Count / 2)]).Lift();
        int drawn = crayon._lineRenderer.points.Count;
        Assert.True(drawn > 10, "there is no trail");
        var half = crayon.Position;
        // The waits allow for a retreat of 60 points a second. With 60 points drawn, the crayon
        // must be on its way back after 0.5 seconds and at its start, with no trail, 1 second
        // later.
        town.Wait(drawn / 120f);
        Assert.True(way.Exists(place => Vector2.Distance(place, crayon.Position.AsVector2()) < 2 * MazePlayer.Grid),
            "it has left its trail");
        Assert.True(Vector3.Distance(half, crayon.Position) > MazePlayer.Grid);
        town.Wait(drawn / 60f);
        Assert.Equal((start, 0), (crayon.Position, crayon._lineRenderer.points.Count));

        // A quick finger leaps no wall, and one long touch of a wall is one.
        var finger = town.Hand.Press(town.ViewOf(crayon));
        finger.Slide(0, -900, 2).Rest(1.5f);
        Assert.Equal(start, crayon.Position);
        finger.Slide(30, 0).Rest(0.2f);
        Assert.Equal(start, crayon.Position);
        finger.Lift();
        // Three walls would have put the sheet away, so the long touch was not counted again and
        // again.
        Assert.True(town.Find<MazeManager>("maze-sheet").isOpen);
    }

    [Fact]
    public void The_third_wall_puts_the_sheet_away_and_the_next_tap_brings_it_back()
    {
        using var town = Open();
        var sheet = town.Find<MazeManager>("maze-sheet");
        // The second round shows that the count of walls starts from zero when the sheet comes
        // back.
        for (int round = 0; round < 2; round++)
        {
            town.Tap(sheet).Wait(1);
            var crayon = town.Crayons()[0];
            for (int touch = 0; touch < 3; touch++)
            {
                Assert.True(sheet.isOpen, $"it left after {touch} walls");
                town.Hand.Press(town.ViewOf(crayon)).Slide(0, -900, 2).Rest(1.5f).Lift().Wait(0.5f);
            }
            Assert.False(sheet.isOpen);
            town.Wait(1);
        }
    }

    static Playtime Open() => Fixtures.OpenRoom("""
        "fixed": [{ "is": "office/maze-sheet", "at": [600, 905], "MazeManager": { "secretDoor": "/locker/door" } },
                  { "is": "codes/locker", "at": [1300, 905] }],
        "things": [{ "is": "food/apple", "in": "locker/inside" }]
        """).Wait(2.5f);
}
