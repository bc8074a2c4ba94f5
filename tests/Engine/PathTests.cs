/*
 * Checks measuring along Bézier paths, open and closed, and a node's gradual approach to a place.
 * A path's points are a corner, two handles, the next corner and so on; seven points make two open
 * pieces, while twelve make four that close into a ring.
 */
namespace Wuvi.Tests.Engine;

public class PathTests
{
    /// <summary>
    /// Handles of this length bend a piece into nearly a quarter of a circle of radius 1.
    /// </summary>
    const float Round = 0.5523f;

    readonly Stage stage = Fixtures.BareStage();

    [Fact]
    public void A_way_is_measured_by_length_stops_at_its_ends_and_goes_along_with_its_node()
    {
        // Three to the right, with its handles bunched at the start, and four up.
        var way = Way(new(0, 0), new(0, 0), new(0, 0), new(3, 0), new(3, 1), new(3, 2), new(3, 4));
        (way.Node.Position, way.Node.LocalScale) = (new(10, 0, 0), new(-1, 1));
        Assert.Equal(7, way.Length, 0.001f);
        AssertNear(new(10, 0), way.FirstVertex);
        // Mirrored, the way runs left from 10, so 1.5 along is 8.5. Halfway through the curve's
        // own parameter would be only 0.375 along, because of the bunched handles.
        AssertNear(new(8.5f, 0), way.PointAt(1.5f));
        AssertNear(new(10, 0), way.PointAt(-1));
        AssertNear(new(7, 4), way.PointAt(99));
        AssertNear(new(-1, 0), way.DirectionAt(0));
        AssertNear(new(0, 1), way.DirectionAt(99));
        // The nearest point is (7, 2.5) on the upright piece: 3 and then 2.5 along.
        Assert.Equal(5.5f, way.DistanceNearest(new(5, 2.5f)), 0.001f);
        Assert.Equal(0, way.DistanceNearest(new(20, -3)));
    }

    [Fact]
    public void A_ring_goes_round_again_in_both_directions()
    {
        var ring = Way(
            new(1, 0), new(1, Round), new(Round, 1), new(0, 1), new(-Round, 1), new(-1, Round),
            new(-1, 0), new(-1, -Round), new(-Round, -1), new(0, -1), new(Round, -1), new(1, -Round));
        Assert.Equal(MathF.Tau, ring.Length, 0.01f);
        // Two whole rounds drop out, and a quarter is left.
        AssertNear(new(0, 1), ring.PointAt(2.25f * ring.Length));
        AssertNear(new(0, -1), ring.PointAt(-0.25f * ring.Length));
    }

    [Theory]
    [InlineData(1, 316)]
    [InlineData(3, 104)]
    [InlineData(500, 1)]
    public void An_approach_covers_a_share_of_what_is_left_until_it_is_near(float perSecond, int ticks)
    {
        var node = new Node("van", stage.Root) { Position = new(0, 0, 7) };
        var drive = node.Run(node.Approach(new(20, 0), perSecond));
        while (drive.IsRunning && stage.Frame < 1000) stage.Tick();
        // At 1 per second a tick covers a sixtieth of what is left, and 20 units shrink below 0.1
        // in 316 ticks. At 500 the share is cut to the whole, so one tick is enough.
        Assert.Equal((ticks, 7), (stage.Frame, node.Position.Z));
        Assert.InRange(node.Position.X, 19.9f, 20);
    }

    static void AssertNear(Vector2 expected, Vector2 found) => Assert.True(Vector2.Distance(expected, found) < 0.002f, $"it is {found}");

    BezierPath Way(params Vector2[] points) => new Node("way", stage.Root).Add(new BezierPath { points = points });
}
