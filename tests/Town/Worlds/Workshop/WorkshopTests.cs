/*
 * Plays in the room of Fixtures.Workshop, opened afresh for each test: the picture book's pages
 * and buttons, the robot's toggle, the easel and the water tank. Fingers and clicks go in through
 * the town, and the tests read the nodes and the sounds heard.
 */
namespace Wuvi.Tests.Play.Worlds.Workshop;

public sealed class WorkshopTests : IDisposable
{
    readonly Playtime town = Town.Open(Fixtures.Workshop);

    public void Dispose() => town.Dispose();

    /// <summary>
    /// A slow slide of 100 falls back to page 0, but the same way in 4 ticks turns the page, as
    /// does a slow 400. A slide to the right has no page before 0 to go to.
    /// </summary>
    [Theory]
    [InlineData(-100, 60, 0)]
    [InlineData(-100, 4, 1)]
    [InlineData(-400, 60, 1)]
    [InlineData(300, 4, 0)]
    public void Pages_follow_a_finger_that_began_on_a_button_and_rest_on_a_whole_page(float way, int ticks, int page)
    {
        town.Hand.Press(town.Find<Button>("picture-book/duck").CentreInView).Slide(way, 0, ticks).Lift().Wait(1);
        Assert.Equal(page, town.Find<ScrollPages>("picture-book").Page);
        // The press began on the duck's button, so silence shows that a slide does not count as a
        // click.
        Assert.Empty(town.Ear.Heard);
    }

    [Fact]
    public void A_button_is_heard_only_while_its_page_shows()
    {
        town.Click(town.Find<Button>("picture-book/duck")).Click(town.Find<Button>("picture-book/train"));
        Assert.Equal(["duck"], town.Ear.Heard);
    }

    [Fact]
    public void The_toggle_makes_the_robot_cheer_and_the_shutter_puts_the_room_on_the_easel()
    {
        town.Click(town.Find<Toggle>("cheering-robot")).Expect("cheering-robot").Shows("on").Hides("off");
        Assert.True(Math.Abs(town.Node("cheering-robot/armLeft").Pose.Turn) > 100);
        town.Click(town.Find<Button>("easel"));
        Assert.Equal(("1", 3.2f), (town.Find<Label>("easel").text, MathF.Round(town.Find<SpriteRenderer>("easel/photo").Bounds.Size.X, 2)));
    }

    [Fact]
    public void What_is_dropped_into_the_tank_splashes_and_is_wet_until_it_is_taken_out()
    {
        var peel = town.Drag("duck").ToAFreeSpot().Drag("apple").Above("tank/bottom", by: 350).Find<SpriteRenderer>("apple");
        Assert.Contains("splash", town.Ear.Heard);
        Assert.NotNull(peel.WaterLine);
        // Picking it up is enough; it need not be put down elsewhere to lose its water line.
        town.Drag("apple");
        Assert.Null(peel.WaterLine);
    }
}
