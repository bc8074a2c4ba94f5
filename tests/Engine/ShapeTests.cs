/*
 * Checks the geometry of colliders: shapes that touch, points and downward rays that find them,
 * and sensors that report meetings. Put places each shape on a node of its own below the root, and
 * the tests then ask the colliders or the stage. Only the sensor test ticks; the other answers
 * must already hold without one.
 */
namespace Wuvi.Tests.Engine;

public class ShapeTests
{
    static readonly Shape Square = Shape.Box(Vector2.Zero, new(2));
    /// <summary>
    /// A square cup with walls 0.5 thick, open at the top. Its hollow is 3 wide, so Square, which
    /// is 2 wide, fits inside without touching.
    /// </summary>
    static readonly Shape Cup =
        Shape.Polygon([new(-2, -2), new(2, -2), new(2, 2), new(1.5f, 2), new(1.5f, -1.5f), new(-1.5f, -1.5f), new(-1.5f, 2), new(-2, 2)]);

    readonly Stage stage = Fixtures.BareStage();

    /// <summary>
    /// At 1.6 the circle's centre is 0.85 from the square's corner (1, 1), and at 1.8 it is 1.13,
    /// more than its radius, though the boxes around them still overlap. The other shape starts far
    /// off and moves without a tick, so a remembered position would fail.
    /// </summary>
    [Theory]
    [InlineData("box", 2, 0, true)]
    [InlineData("box", 2.01f, 0, false)]
    [InlineData("circle", 1.6f, 1.6f, true)]
    [InlineData("circle", 1.8f, 1.8f, false)]
    [InlineData("cup", 0, 0, false)]
    [InlineData("cup", 0, 0.6f, true)]
    public void Shapes_touch_by_their_outlines_and_are_seen_where_they_are_now(string kind, float x, float y, bool touches)
    {
        var other = Put(kind switch { "box" => Square, "circle" => Shape.Circle(default, 1), _ => Cup }, new(50, 50, 0));
        var square = Put(Square, default);
        Assert.False(square.Touches(other));
        other.Node.Position = new(x, y, 0);
        Assert.Equal(touches, square.Touches(other));
    }

    /// <summary>
    /// The smaller z is nearer, yet tiny at -9 comes last: its edge is 0.25 from the point, and
    /// only its reach of 0.8 gets there.
    /// </summary>
    [Fact]
    public void A_point_finds_the_nearest_first_then_the_later_drawn_then_what_only_reaches_for_it()
    {
        var tiny = Put(Shape.Box(new(0.3f, 0), new(0.1f)), new(0, 0, -9));
        tiny.reach = 0.8f;
        // As near but for rounding, the later one is seen in front.
        var (far, earlier, later) = (Put(Square, new(0, 0, 1)), Put(Square, new(0, 0, -0.00001f)), Put(Square, default));
        Put(Square, default).Enabled = false;
        Put(Square, default).layer = 7;
        Assert.Equal([later, earlier, far, tiny], stage.Colliders.At(default, layer: 0));
    }

    /// <summary>
    /// The ray passes through the cup's opening and meets its floor at -3 - 1.5 = -4.5. Depth plays
    /// no part in the order, as the low square is nearer in z.
    /// </summary>
    [Fact]
    public void A_ray_down_meets_the_highest_first_and_nothing_above_or_beside()
    {
        var (low, cup) = (Put(Square, new(0, -9, -5)), Put(Cup, new(0, -3, 0)));
        Put(Square, new(0, 3, 0));
        Put(Square, new(1.1f, -1, 0));
        Assert.Equal([new(cup, new(0, -4.5f)), new RayHit(low, new(0, -8))], stage.Colliders.Below(default, layer: 0));
    }

    /// <summary>
    /// Bounds that meet at x = 1 do not overlap, although Touches counts the same two squares as
    /// touching. Of the five places, the first 1 begins a meeting, 0 continues it, 5 ends it and
    /// the last 1 begins another.
    /// </summary>
    [Fact]
    public void Boxes_that_share_an_edge_do_not_overlap_and_a_sensor_reports_each_meeting_once()
    {
        var (still, moving) = (Put(Square, default), Put(Square, new(2, 0, 0)));
        Assert.False(still.Bounds.Overlaps(moving.Bounds));
        int meetings = 0;
        still.Node.Add<TouchSensor>().BeganToTouch += _ => meetings++;
        foreach (float x in (float[])[5, 1, 0, 5, 1])
        {
            moving.Node.Position = new(x, 0, 0);
            stage.Tick();
        }
        Assert.Equal(2, meetings);
    }

    Collider Put(Shape shape, Vector3 at) => new Node("shape", stage.Root) { Position = at }.Add(new Collider { shape = shape });
}
