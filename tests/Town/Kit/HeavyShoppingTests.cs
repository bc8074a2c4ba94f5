/*
 * Drags a sack and a remote onto a bare test hand and reads the parent afterwards: null means that
 * the hand does not hold the thing.
 */
namespace Wuvi.Tests.Play.Kit;

public class HeavyShoppingTests
{
    [Theory]
    [InlineData("kit/potato-sack", false)]
    [InlineData("kit/remote", true)]
    public void No_hand_holds_what_is_heavy(string thing, bool isHeld)
    {
        using var town = Fixtures.OpenRoom(
            $$""" "fixed": [{ "is": "test/hand", "at": [500, 600] }], "things": [{ "is": "{{thing}}", "at": [900, 1050] }] """,
            ("test/hand.json", """{ "drawing": "kit/heart", "OpenHand": {} }"""));
        town.Drag(town.Things[0]).Onto("hand");
        Assert.Equal(isHeld, town.Things[0].Parent != null);
    }
}
