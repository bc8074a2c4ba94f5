/*
 * Tries three tools held in the hand: a wrench that mends in steps, a magnifying glass that grows,
 * and a brush that follows the pressure of the finger. The first two are played by drags, while
 * the brush is driven through the pointer and its own update.
 */
using Wuvi.Kit.Tools;

namespace Wuvi.Tests.Play.Kit;

public class HandToolTests
{
    [Fact]
    public void A_wrench_mends_a_pipe_a_step_a_second_and_people_just_hold_it()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "farm/pipe", "at": [800, 900], "IOPipeLine": { "waterSprinkler": [] } },
                      { "is": "farm/wrench", "at": [1400, 1100] }],
            "people": [{ "is": "people/mia", "at": [1100, 1100] }]
            """);
        var wrench = town.Find<IOWrench>("wrench");
        // After 1.2 seconds the pipe is still sad, so one step of mending is not enough; three
        // more seconds finish it.
        town.Drag(wrench).HoldOver("pipe", 1.2f).ToAFreeSpot();
        town.Expect("pipe").Shows("sad");
        Assert.Equal("anim0", wrench.Get<Animator>()!.CurrentClip);
        town.Drag(wrench).HoldOver("pipe", 3).ToAFreeSpot();
        town.Wait(1).Expect("pipe").Shows("happy");
        town.Drag(wrench).Onto("mia/RHand_Script");
        Assert.Same(town.Find<IEntity>("mia/RHand_Script"), wrench.Parent);
        // Where it lay, no shadow is left.
        Assert.Empty(town.Scene.FindFixed("wrench")!.Node.GetAllBelow<GroundShadow>());
    }

    [Fact]
    public void A_magnifying_glass_is_large_and_in_front_of_everything_while_it_is_held()
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "clinic/magnifying-glass", "at": [800, 1100] }] """);
        var glass = town.Find<IOMagnifyingGlass>("magnifying-glass");
        var held = town.Drag(glass).Over(1200, 700);
        town.Expect("magnifying-glass").Plays("SmallToBig");
        // A negative depth brings the glass in front of the rest, and it must be back at 0 once it
        // is put down.
        Assert.True(glass.Node.Flourish.Depth < 0);
        held.ToAFreeSpot();
        town.Wait(0.6f).Expect("magnifying-glass").Plays("BigToSmall").OnTheFloor();
        Assert.Equal(0, glass.Node.Flourish.Depth);
    }

    [Theory]
    [InlineData(0.4f, 0.4f)]
    [InlineData(0, 1)]
    public void A_brush_covers_as_much_as_the_finger_presses_where_the_screen_feels_it(float pressure, float opacity)
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "workshop/paint-brush", "at": [800, 1100] }] """);
        var brush = town.Find<IObject>("paint-brush").Get<Brush>()!;
        // The pressure is set on the pointer itself, because the brush reads it from there.
        town.Stage.Pointers.Press(0, new(100, 100), pressure);
        town.Wait(0.1f);
        brush.UpdateBrush(Vector2.One, default, Matrix4x4.Identity);
        // A pressure of 0.4 gives an opacity of 0.4. A pressure of 0, as from a screen that does
        // not feel any, paints at full opacity and not invisibly.
        Assert.Equal(opacity, brush.paintMaterial.BrushOpacity);
    }
}
