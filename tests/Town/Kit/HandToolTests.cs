using Wuvi.Kit.Tools;

namespace Wuvi.Tests.Play.Kit;

public class HandToolTests
{
    [Fact]
    public void A_wrench_mends_a_pipe_a_step_a_second_and_people_just_hold_it()
    {
        using var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "test/pipe", "at": [800, 700] }], "things": [{ "is": "workshop/wrench", "at": [1400, 1100] }],
            "people": [{ "is": "people/mia", "at": [1100, 1100] }]
            """, ("test/pipe.json", """{ "drawing": "living/portrait", "LeakingPipe": {} }"""));
        var pipe = town.Find<LeakingPipe>("pipe");
        town.Drag("wrench").HoldOver("pipe", 2.9f).To(1400, 1100);
        Assert.Equal(3, pipe.Steps);
        town.Expect("wrench").Plays("anim0");
        town.Drag("wrench").Onto("mia/RHand_Script").Expect("wrench").In("mia/RHand_Script");
    }

    [Fact]
    public void A_magnifying_glass_is_large_and_in_front_of_everything_while_it_is_held()
    {
        using var town = Fixtures.OpenRoom(""" "things": [{ "is": "clinic/magnifying-glass", "at": [800, 1100] }] """);
        var glass = town.Find<IOMagnifyingGlass>("magnifying-glass");
        var held = town.Drag(glass).Over(1200, 700);
        town.Expect("magnifying-glass").Plays("SmallToBig");
        Assert.True(glass.Node.Flourish.Depth < 0);
        held.To(1200, 1100);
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
        town.Stage.Pointers.Press(0, new(100, 100), pressure);
        town.Wait(0.1f);
        brush.UpdateBrush(Vector2.One, default, Matrix4x4.Identity);
        Assert.Equal(opacity, brush.paintMaterial.BrushOpacity);
    }
}

/// <summary>Stands for whatever a wrench mends.</summary>
public sealed class LeakingPipe : IObject, IMendedByWrench
{
    public int Steps { get; private set; }

    public override void Init() => id = ID.WATER_PIPE;

    public void FixPipeLine() => Steps++;
}
