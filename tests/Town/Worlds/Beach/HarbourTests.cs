/*
 * Plays the mending and painting of a boat, from the tap that opens its panel to the colour that
 * the harbour and another world show afterwards. Boat and Use work on things inside the panel, so
 * a test has to tap harbour-boat and wait before it calls them. The hammer comes before any paint,
 * because the paints are hidden until the boat is mended. xUnit makes a new instance for each test
 * case, so no case sees the boat of another.
 */
using Wuvi.Kit.Painting;
using Wuvi.Kit.Tools;
using Wuvi.Worlds.Beach;

namespace Wuvi.Tests.Play.Worlds.Beach;

public sealed class HarbourTests : IDisposable
{
    readonly Playtime town = Town.Open("beach/harbour").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void A_boat_is_mended_crack_by_crack_painted_and_keeps_its_colour()
    {
        town.Tap("harbour-boat").Wait(1.5f).Expect("boat-panel").Hides("paint0");
        // Hammering adds up over separate strokes: after two of one second the boat is at state 1
        // and the hammer is still out. The next 3.5 seconds finish it, which is why the other
        // tests hammer for 5.4 seconds at once.
        Use("hammer", 1);
        Use("hammer", 1).Expect("boat-panel").Shows("hammer");
        Assert.Equal(1, Boat.states);
        Use("hammer", 3.5f).Expect("boat-panel").Shows("paint0");
        town.Expect("boat-panel").Hides("hammer");

        // Half of one colour and then all of another.
        Use("paint0", 1.2f);
        // Paint covers gradually, so after 1.2 seconds the blue part is somewhere on the way. The
        // 2.6 seconds of paint3 then have to hide what is left of paint0.
        Assert.InRange(Boat.coloringSprite.tint.B, 0.5f, 0.95f);
        Use("paint3", 2.6f).Tap("boat-panel/done").Wait(1.5f).Expect("harbour-boat/paint").HasColour("#6F97D0");
        town.Restart().Expect("harbour-boat/paint").HasColour("#6F97D0");

        // Whoever opens the panel again begins again, and a boat that is not handed over stays as it is.
        town.Tap("harbour-boat").Wait(1.5f).Expect("boat-panel").Shows("hammer");
        // Going back without a tap on done drops the visit to the panel. Below, done is tapped
        // with nothing mended or painted, and that must keep the colour too.
        town.GoBack().Wait(1.5f).Expect("harbour-boat/paint").HasColour("#6F97D0");
        town.Tap("harbour-boat").Wait(1.5f).Tap("boat-panel/done").Wait(1.5f).Expect("harbour-boat/paint").HasColour("#6F97D0");
    }

    [Theory]
    [InlineData("hammer")]
    [InlineData("paint0")]
    public void With_the_mouse_a_tool_that_is_held_by_its_end_works_where_the_pointer_is(string tool)
    {
        town.UseMouse().Tap("harbour-boat").Wait(1.5f);
        // A paint can be gripped once the boat is mended, so the paint case hammers first.
        if (tool != "hammer") Use("hammer", 5.4f);
        var held = town.Find<HoverTool>($"boat-panel/{tool}");
        var (handle, boat) = (held.TouchCollider.Bounds, Boat.MainCollider.Bounds);
        // The hand grips the tool 0.1 above its lower edge and stops 0.3 below the top of the
        // boat, so the pointer is just inside the boat.
        town.Hand.Press(town.Scene.Camera.ToView(new(handle.Centre.X, handle.Bottom + 0.1f)))
            .MoveTo(town.Scene.Camera.ToView(new(boat.Centre.X, boat.Top - 0.3f)), ticks: 20).Rest(1);
        Assert.True(held.isHovering);
        town.Hand.Lift();
    }

    [Fact]
    public void One_carrier_tells_other_worlds_of_the_last_colour()
    {
        // Two rounds with different paints, so that a carrier still holding the first colour would
        // be noticed.
        for (int times = 0; times < 2; times++)
        {
            town.Tap("harbour-boat").Wait(1.5f);
            Use("hammer", 5.4f);
            Use($"paint{times}", 2.6f).Tap("boat-panel/done").Wait(1.5f);
        }
        town.GoTo("beach/beach");
        Assert.True(SceneObjectConnection.Current is { isBoatRepaired: true, boatColor.B: < 0.35f });
        string colour = SceneObjectConnection.Current.boatColor.ToHex();
        town.GoTo("stone-age/river").Expect("boat/paint").HasColour(colour);
    }

    IORepairBoat Boat => town.Find<IORepairBoat>("boat-panel/boat");

    /// <summary>
    /// Ends with a pause of 0.6 seconds and returns the town, so that an expectation can follow
    /// directly.
    /// </summary>
    Playtime Use(string tool, float seconds) => town.Drag($"boat-panel/{tool}").HoldOver("boat-panel/boat", seconds).LetGo().Wait(0.6f);
}
