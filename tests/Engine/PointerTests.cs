/*
 * Checks how presses, moves and releases handed to a stage's pointers reach the scene or the
 * interface once the stage ticks. A Busy on the root serves as the pointers' scene and writes down
 * what it is told; Told drops the lines that come with every tick. A separate test converts window
 * points to view points without a stage.
 */
using Wuvi.Engine.Host;

namespace Wuvi.Tests.Engine;

public class PointerTests
{
    readonly Stage stage = Fixtures.BareStage();
    readonly Busy scene;

    public PointerTests() => stage.Pointers.Scene = scene = new Node("scene", stage.Root).Add<Busy>();

    IEnumerable<string> Told => scene.Diary.Where(line => line is not ("update" or "late"));

    /// <summary>
    /// The nine pixels before the first tick tell nothing but are not lost: the drag counts from
    /// the press, 130 - 100 = 30, not from 109.
    /// </summary>
    [Fact]
    public void A_drag_starts_after_ten_pixels_and_comes_once_a_pointer_and_tick()
    {
        stage.Pointers.Press(0, new(100, 100));
        stage.Pointers.Press(1, new(500, 100));
        stage.Pointers.Move(0, new(109, 100));
        stage.Tick();
        foreach (float x in (float[])[112, 120, 130]) stage.Pointers.Move(0, new(x, 100));
        stage.Pointers.Move(1, new(480, 100));
        stage.Tick(2);
        Assert.Equal(["pointer", "pointer", "drag 0 by 30", "drag 1 by -20"], Told);
    }

    [Fact]
    public void A_whole_flick_within_one_tick_is_not_lost()
    {
        stage.Pointers.Press(Pointer.Mouse, new(100, 100));
        stage.Pointers.Release(Pointer.Mouse, new(300, 100));
        stage.Tick();
        Assert.Equal(["pointer", "drag -1 by 200", "up -1"], Told);
    }

    /// <summary>
    /// Told must stay empty even when the finger slides off or is cancelled, as the scene gets no
    /// part of a press that the button took.
    /// </summary>
    [Theory]
    [InlineData(0, false, 1)]
    [InlineData(300, false, 0)]
    [InlineData(0, true, 0)]
    public void The_interface_comes_first_and_a_button_clicks_only_when_the_child_lets_go_on_it(float slide, bool cancelled, int clicks)
    {
        var node = new Node("button", stage.Overlay);
        node.Add<Collider>();
        int clicked = 0;
        node.Add<Button>().Clicked += () => clicked++;
        stage.Pointers.Press(0, Units.View / 2);
        stage.Tick(90);
        if (cancelled) stage.Pointers.CancelAll();
        stage.Pointers.Release(0, Units.View / 2 + new Vector2(slide, 0));
        stage.Tick();
        Assert.Equal(clicks, clicked);
        Assert.Empty(Told);
    }

    /// <summary>
    /// A window of 3000 by 576 halves the view to 1024 by 576, with bars of (3000 - 1024) / 2 = 988
    /// at the sides, so x = 2012 is the right edge, 2048.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 640, 360, 1024, 576)]
    [InlineData(1024, 1024, 0, 224, 0, 0)]
    [InlineData(3000, 576, 2012, 576, 2048, 1152)]
    public void The_view_is_letterboxed_in_any_window(float width, float height, float x, float y, float viewX, float viewY) =>
        Assert.Equal(new(viewX, viewY), new Letterbox(new(width, height)).ToView(new(x, y)));
}
