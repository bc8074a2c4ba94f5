/*
 * Builds a group of two toggles from a template, clicks the second one twice through the pointers,
 * and checks after each tick which toggle is on. The first must be on before any click. The second
 * click lands on a toggle that is already on and must not turn it off, or the group would have
 * none.
 */
namespace Wuvi.Tests.Engine;

public class RadioToggleGroupTests
{
    [Fact]
    public void Exactly_one_toggle_is_on_whichever_is_clicked()
    {
        var stage = Fixtures.BareStage(Fixtures.Content(("test/choice.json", """
            { "RadioToggleGroup": { "toggles": ["a", "b"] },
              "nodes": { "a": { "box": [0, 0, 100, 100], "Toggle": {} }, "b": { "box": [200, 0, 100, 100], "Toggle": {} } } }
            """)));
        var toggles = stage.Content.FindTemplate("test/choice")!.Instantiate(stage.Overlay).GetAllBelow<Toggle>();
        Assert.Equal([true, false], toggles.Select(toggle => toggle.isOn));
        for (int click = 0; click < 2; click++)
        {
            stage.Pointers.Press(0, toggles[1].CentreInView);
            stage.Pointers.Release(0, toggles[1].CentreInView);
            stage.Tick();
            Assert.Equal([false, true], toggles.Select(toggle => toggle.isOn));
        }
    }
}
