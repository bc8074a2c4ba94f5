/*
 * Plays the storeys of the lighthouse: the hoist, scrolling by finger, and where things land that
 * are let go. The scene's scrolling listener gives both numbers the tests compare, the level at a
 * height and the level in view. Points grow downwards, so higher storeys have smaller and then
 * negative Y. Look at 576 shows level 0 and at -1728 level 2, which makes a storey 1152 points
 * high.
 */
namespace Wuvi.Tests.Play.Worlds.Beach;

public sealed class LighthouseTests : IDisposable
{
    readonly Playtime town = Town.Open("beach/lighthouse").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Whoever_is_put_into_the_basket_rides_up_with_the_view_and_sits_there_tomorrow()
    {
        town.Drag("levke").Onto("hoist/seat0").Wait(5);
        // The figure and the view are compared as a pair, since they have to arrive at the same
        // level together.
        Assert.Equal((1, 1), (LevelOfLevke, LevelInView));
        town.Tap("hoist/front").Wait(4);
        Assert.Equal((2, 2), (LevelOfLevke, LevelInView));
        town.Restart().Wait(1).Expect("levke").In("hoist/seat0");
        Assert.Equal(2, LevelOfLevke);

        // The bell of the landing calls it down, past the keeper's room.
        town.Look(1280, 576).Tap("bell-pull/pull").Wait(7).Expect("levke").In("hoist/seat0");
        Assert.Equal(0, LevelOfLevke);
    }

    [Fact]
    public void A_finger_changes_the_level_and_takes_things_along_which_stay_there()
    {
        town.Look(1280, 576);
        // A finger that pulls down by 600 points brings the storey above into view.
        town.Hand.Press(new(900, 300)).MoveTo(new(900, 900), ticks: 8).Lift();
        town.Wait(1);
        Assert.Equal(1, LevelInView);

        // Over keeps the bread in the hand. It is held near the upper edge for 1.5 seconds and let
        // go at -100, which is already on level 1.
        var bread = town.Look(1280, 576).Drag("bread").Over(1280, 60);
        town.Wait(1.5f);
        bread.To(1280, -100).Wait(1);
        town.Restart().Expect("bread").OnTheFloor().At(1280, -100);
    }

    /// <summary>Through the ceiling it had reached the next floor.</summary>
    [Theory]
    [InlineData("hat-rain", 75)]
    [InlineData("levke", 100)]
    public void What_is_let_go_near_the_ceiling_stays_on_its_storey(string thing, float y) =>
        town.Drag(thing).To(800, y).Expect(thing).At(800, 920);

    /// <summary>
    /// The floor line of level 0 is at 920, as the test above shows. Two storeys up that is 920 - 2
    /// * 1152 = -1384.
    /// </summary>
    [Fact]
    public void What_is_let_go_in_the_air_lands_on_the_floor_of_its_level_and_not_on_a_table_below_that() =>
        town.Look(1280, -1728).Drag("cookie").To(1500, -1700).Wait(1).Expect("cookie").OnTheFloor().At(1500, -1384);

    [Fact]
    public void What_is_moved_about_at_the_front_of_an_upper_floor_stays_there_and_so_does_the_view()
    {
        // The finger stays down for two seconds after the slide, so a view that wanted to scroll
        // away would have had the time.
        town.Look(1280, -1728).Drag("cookie").Finger.Slide(60, 0, ticks: 10).Rest(2).Lift().Settle();
        town.Expect("cookie").OnTheFloor();
        Assert.Equal(2, LevelInView);
        town.Restart();
        Assert.Equal(2, LevelInView);
    }

    int LevelOfLevke => town.Scene.scrollingListner.LevelAt(town.Find<IObject>("levke").Position.Y);

    int LevelInView => town.Scene.scrollingListner.MultiTrackIndex;
}
