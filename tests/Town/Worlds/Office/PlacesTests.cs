/*
 * Checks in the office, with a mouse and not a finger, that things are put down and picked up
 * where the pointer is. One test drops things on tables and ledges, the other picks up the
 * telephone in front of a chair.
 */
using Wuvi.Characters.Parts;

namespace Wuvi.Tests.Play.Worlds.Office;

public sealed class PlacesTests
{
    /// <summary>A place in the room, and who has what a mouse lets go there.</summary>
    [Theory]
    [InlineData("bunny", 3390, 731, "packing-table/top")]
    [InlineData("bunny", 3150, 731, "packing-table/tray")]
    [InlineData("bunny", 3390, 680, "packing-table/top")]
    [InlineData("paper-plane", 1076, 940, "meeting-table/top")]
    [InlineData("disc-pie", 1126, 940, "meeting-table/top")]
    [InlineData("duck", 2270, 405, "owl-niche/ledge")]
    public void What_is_let_go_stays_there(string thing, int x, int y, string holder)
    {
        using var town = Script.OpenAll(Town.Open("office/office").UseMouse()).Look(x).Drag(thing).To(x, y);
        town.Expect(thing).In(holder).IsWithinReach();
        // The thing may shift by at most 40 sideways: let go at 3390, it must lie between 3350 and
        // 3430.
        Assert.InRange(SceneLayout.ToDrawing(town.Find<IObject>(thing).Position.AsVector2()).X, x - 40, x + 40);
    }

    [Fact]
    public void The_telephone_is_taken_and_not_the_chair_behind_it()
    {
        using var town = Town.Open("office/office").UseMouse().Wait(1);
        var phone = town.Find<IObject>("phone/body");
        var home = phone.Position;
        var mouse = town.Hand.Press(1367, 861).Slide(-200, -300);
        Assert.True(phone.IsSelected);
        mouse.Lift().Settle();
        // Let go in the air, the telephone returns to its place, and a restart brings it back
        // there even from kofi's hand.
        Assert.Equal(home, phone.Position);
        town.Drag(phone).Onto("kofi/RHand_Script");
        Assert.IsType<CharacterHand>(phone.Parent);
        town.Restart().Expect("phone/body").IsWithinReach();
        Assert.Equal(home, town.Find<IObject>("phone/body").Position);
    }
}
