/*
 * Carries things with one or two fingers and checks how they follow, where they land, when the
 * room scrolls along and what still counts as a tap. xUnit makes a new instance for each test, so
 * each one gets a fresh room from the field and Dispose closes it. Two scales meet here: places in
 * the room and finger moves are in drawing units with y growing downwards, while Position, Left
 * and Bottom are in world units with y growing upwards. A hundred of the first make one of the
 * second, so a slide of 300 moves the apple by 3.
 */
namespace Wuvi.Tests.Play.Core;

public sealed class CarryingTests : IDisposable
{
    readonly Playtime town = Fixtures.OpenRoom("""
        "fixed": [{ "is": "apartment/table", "at": [1400, 1104] }, { "is": "apartment/lamp", "at": [600, 30] }],
        "things": [{ "is": "food/apple", "at": [400, 1050] }, { "is": "toys/ball", "at": [700, 1050] },
            { "is": "toys/duck", "at": [900, 1100] }]
        """);

    IObject Apple => town.Find<IObject>("apple");

    public void Dispose() => town.Dispose();

    [Fact]
    public void A_pressed_thing_answers_at_once_comes_to_the_front_rises_above_the_finger_and_trails_it()
    {
        var start = Apple.Position;
        var finger = town.Drag("apple").Finger;
        Assert.Equal((1, InteractiveSystem.DRAG_Z_ORDER), (town.Ear.Heard.Count, Apple.Position.Z));
        finger.Rest(0.15f);
        // After 0.15 seconds the apple has not risen yet, and a second later it is 1.5 higher, so
        // a short press does not lift it.
        Assert.Equal(start.Y, Apple.Position.Y, 0.001);
        finger.Rest(1);
        Assert.Equal(start.Y + 1.5f, Apple.Position.Y, 0.01);
        finger.Slide(300, 0, ticks: 2);
        // Two ticks after a slide worth 3 world units it has covered at most half the way. The
        // next second brings it up to the finger.
        Assert.InRange(Apple.Position.X - start.X, 0.2f, 1.5f);
        finger.Rest(1);
        Assert.Equal(start.X + 3, Apple.Position.X, 0.01);
    }

    [Theory]
    [InlineData(300, true)]
    [InlineData(-30, false)]
    public void From_above_it_bounces_onto_the_table_with_a_thud_and_from_within_the_top_it_slides(float height, bool thuds)
    {
        town.Drag("apple").Above("table", by: height).Expect("apple").On("table");
        Assert.Equal(thuds ? 1 : 0, town.Ear.Heard.Count(sound => sound == "fruit-drop"));
    }

    [Fact]
    public void Let_go_on_the_very_edge_it_does_not_stand_on_air()
    {
        var table = town.Find<IEntity>("table");
        // Aims 20 drawing units left of the table's edge. Only X of the converted point is read,
        // so the zero for y has no effect.
        town.Drag("apple").To(SceneLayout.ToDrawing(new(table.Left, 0)).X - 20, 960).Expect("apple").On("table");
        Assert.True(Apple.Position.X > table.Left);
    }

    [Fact]
    public void Let_go_on_the_wall_it_falls_bounces_once_and_lies_at_the_foot()
    {
        town.Drag("apple").Over(300, 300).Finger.Lift();
        List<float> heights = [];
        for (; Apple.IsMoving; town.Tick()) heights.Add(Apple.Bottom);
        // Counts the peaks. The first and last heights are left out because they lack a neighbour,
        // and a flat top counts once: in 1, 2, 2, 1 only the first 2 is higher than the one before
        // it.
        Assert.Equal(1, Enumerable.Range(1, heights.Count - 2).Count(i => heights[i] > heights[i - 1] && heights[i] >= heights[i + 1]));
        town.Expect("apple").At(300, 920);
    }

    [Theory]
    [InlineData(1060, "apple")]
    [InlineData(1030, "ball")]
    public void Of_two_things_on_the_floor_the_lower_covers_the_higher(float appleY, string inFront)
    {
        // Presses where apple and ball overlap. The ball lies at 1050, so an apple at 1060 is
        // lower in the picture and wins, and one at 1030 loses.
        town.Drag("apple").To(750, appleY).Hand.Press(725, 1010);
        Assert.Equal(inFront, town.Scene.selectedIObject.Value!.Name);
    }

    [Theory]
    [InlineData(0.89f, -1, 1)]
    [InlineData(0.91f, 50, 150)]
    [InlineData(0.99f, 800, 1000)]
    public void Held_near_the_edge_it_takes_the_room_along_gently_and_quickly_at_the_very_edge(float across, float least, float most)
    {
        // The finger stays still for a second at a fraction of the 2048 wide view. Scrolling sets
        // in between 0.89 and 0.91 and is far quicker at 0.99.
        town.Drag("apple").Finger.MoveTo(new(2048 * across, 600), 10).Rest(1);
        Assert.InRange(town.LookingAt, 1024 + least, 1024 + most);
        Assert.True(town.Scene.IsInsideCamera(Apple.Position.AsVector2()));
    }

    [Theory]
    [InlineData(500, 1450)]
    [InlineData(-150, 1100)]
    [InlineData(-150, 400)]
    [InlineData(500, -300)]
    public void Let_go_outside_the_picture_it_comes_back_in(float x, float y)
    {
        // The rest before lifting gives the trailing apple time to follow the finger out of the
        // picture. Without it the apple might be let go while still inside.
        town.Drag("apple").Finger.MoveTo(new(x, y), 10).Rest(1).Lift().Settle().Expect("apple").OnTheFloor().IsWithinReach();
        Assert.True(Apple.Left > -0.01f && Apple.Bottom > -5.77f && !Apple.IsMoving);
    }

    [Fact]
    public void A_second_finger_cannot_take_it_away_but_can_carry_something_else()
    {
        var first = town.Drag("apple", finger: 0).Over(500, 1000);
        town.Finger(1).Press(town.Scene.Camera.ToView(Apple.MainCollider.Bounds.Centre)).Slide(0, -300).Lift();
        town.Drag("ball", finger: 1).To(800, 950).Expect("ball").At(800, 950);
        first.LetGo().Expect("apple").At(500, 1000);
    }

    [Fact]
    public void A_finger_that_takes_over_from_the_mouse_leaves_nothing_hanging()
    {
        town.Drag("apple").Over(500, 400);
        // The test never lifts the first pointer, so the touch on the ball has to end that carry
        // for the apple to reach the floor.
        town.Drag("ball", finger: 0).ToAFreeSpot().Expect("apple").OnTheFloor();
    }

    /// <summary>
    /// For the duck, which can be dragged, the limits lie between 0.1 and 0.5 seconds and between 5
    /// and 20 units of slide. The lamp still answers after 0.8 seconds or a slide of 15 by 30, but
    /// not after 1.2 seconds or 60 sideways.
    /// </summary>
    [Theory]
    [InlineData("duck", 0.1f, 0, 5, true)]
    [InlineData("duck", 0.5f, 0, 0, false)]
    [InlineData("duck", 0, 0, 20, false)]
    [InlineData("lamp", 0.8f, 0, 0, true)]
    [InlineData("lamp", 0.1f, 15, 30, true)]
    [InlineData("lamp", 1.2f, 0, 0, false)]
    [InlineData("lamp", 0, -60, 0, false)]
    [InlineData("lamp", 0, 0, 200, false)]
    public void A_tap_is_short_and_still_but_on_what_cannot_be_dragged_it_may_be_slow_and_slide(
        string name, float seconds, float dx, float dy, bool isTap)
    {
        var point = town.TryReach(town.Find<IObject>(name), toCarry: false)!.Value;
        town.Hand.Press(point).Rest(seconds).Slide(dx, dy, ticks: 2).Lift().Expect(name).InState(isTap ? 1 : 0);
    }

    [Fact]
    public void A_thing_has_a_shadow_only_while_it_stands()
    {
        var shadow = town.Node("apple/shadow");
        var carrying = town.Drag("apple").Over(500, 500);
        Assert.Equal(0, shadow.Flourish.Alpha);
        carrying.LetGo().Wait(0.2f);
        Assert.Equal(1, shadow.Flourish.Alpha);
    }

    [Theory]
    [InlineData(2), InlineData(15), InlineData(30)]
    public void Who_says_no_while_it_still_springs_from_being_put_down_stands_straight_afterwards(int ticks)
    {
        var apple = town.Find<IObject>("apple").Node;
        town.Drag("apple").Over(500, 1100).Finger.Lift().Tick(ticks);
        apple.SayNo();
        town.Tick(2);
        Assert.NotEqual(0, apple.Shake.Move.X);
        town.Wait(2);
        // Springing and shaking are held in two separate poses, and both have to end exactly at
        // rest, at whichever stage of the spring the shake began.
        Assert.Equal((Pose.Rest, Pose.Rest), (apple.Flourish, apple.Shake));
    }
}
