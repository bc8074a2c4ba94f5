namespace Wuvi.Tests.Play.Worlds.Airport;

public sealed class PlacesTests
{
    /// <summary>A place in the room, and who has what a mouse lets go there.</summary>
    [Theory]
    [InlineData("terminal", "apple", 4848, 995, "duckling-cart/bed")]
    [InlineData("terminal", "bee-case", 5168, 955, "duck-tug/bed")]
    [InlineData("terminal", "hat-case", 4423, 792, "luggage-train/basket1")]
    [InlineData("terminal", "hat-case", 4650, 600, "boarding-plane/runway")]
    [InlineData("hangar", "paint-roller", 3728, 690, "tool-bench/top")]
    [InlineData("hangar", "water-gun", 4230, 832, "crew-locker/right")]
    public void What_is_let_go_stays_there(string room, string thing, int x, int y, string holder)
    {
        using var town = Script.OpenAll(Town.Open($"airport/{room}").UseMouse()).Look(x).Drag(thing).To(x, y);
        town.Expect(thing).In(holder);
    }

    /// <summary>A finger is lower than what it holds, and may be on a drawer, a flap or a bench.</summary>
    [Theory]
    [InlineData("hangar", "mender", 3728, 672, "tool-bench/top")]
    [InlineData("hangar", "brown-boots", 4587, 794, "wash-place/top")]
    [InlineData("lounge", "neck-pillow", 3500, 963, "trunk-table/top")]
    public void What_a_finger_lets_go_just_above_a_table_stands_on_it(string room, string thing, int x, int y, string table)
    {
        using var town = Script.OpenAll(Town.Open($"airport/{room}")).Look(x).Drag(thing).To(x, y);
        town.Expect(thing).In(table);
    }

    [Fact]
    public void Who_is_put_before_a_sitter_in_the_gallery_can_be_taken_again()
    {
        using var town = Town.Open("airport/lounge").UseMouse().Drag("odalys").To(532, 446);
        town.Expect("odalys").On("gallery/floor").IsWithinReach();
        town.Drag("odalys").To(900, 1100).Expect("odalys").OnTheFloor();
    }
}
