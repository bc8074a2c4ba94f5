/*
 * Opens a gift box in different holders and checks that exactly one present takes its place and
 * outlasts a restart, even when the box is tapped twice.
 */
namespace Wuvi.Tests.Play.Kit;

public class GiftTests
{
    static readonly string[] Presents = ["bunny", "dinosaur", "rocket"];

    /// <summary>
    /// Fails unless exactly one of the three is in town, so using the name is a check in itself.
    /// </summary>
    static string PresentIn(Playtime town) => Assert.Single(town.Things, thing => Presents.Contains(thing.Name)).Name;

    [Theory]
    [InlineData("coffee-table")]
    [InlineData("sofa/middle")]
    [InlineData("bookcase/low")]
    public void One_present_takes_the_boxs_place_and_is_there_tomorrow(string holder)
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Drag("gift-box").Onto(holder).Tap("gift-box").Expect(PresentIn(town)).In(holder);
        town.Restart().Expect(PresentIn(town)).In(holder);
        Assert.DoesNotContain(town.Things, thing => thing.Name == "gift-box");
    }

    [Fact]
    public void Neither_a_second_tap_nor_closing_the_window_in_the_puff_gives_a_second_present()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        var box = town.TryReach(town.Find<IObject>("gift-box"), toCarry: false)!.Value;
        // Both taps use the point found beforehand, and the save follows at once to catch the
        // change half done.
        town.Hand.Press(box).Lift().Hand.Press(box).Lift().Scene.Save();
        town.KillAndRestart().Expect(PresentIn(town)).OnTheFloor();
        Assert.DoesNotContain(town.Things, thing => thing.Name == "gift-box");
    }
}
