/*
 * Drags washing between pegs, a towel rail and people in two apartment rooms, then reopens the
 * room to check that each piece is found where it was hung.
 */
using Wuvi.Characters;

namespace Wuvi.Tests.Play.Worlds.Apartment;

public class WashingTests
{
    [Theory]
    [InlineData("apartment/balcony", "neck-scarf", "washing/sock", "mei")]
    [InlineData("apartment/bedroom", "heart-towel", "towel-rail/left", "tom")]
    public void A_scarf_and_a_towel_can_be_worn_and_hung_back(string room, string thing, string peg, string person)
    {
        using var town = Town.Open(room);
        town.Expect(thing).In(peg);
        town.Drag(thing).Onto(person);
        // GetAbove searches upwards from the thing's node, so this name is that of the character
        // who now wears it.
        Assert.Equal(person, town.Node(thing).GetAbove<CharacterBehaviour>()?.Name);
        town.Drag(thing).Onto(peg).Restart().Expect(thing).In(peg);
    }

    [Fact]
    public void Whoever_puts_on_the_washing_can_hang_up_what_was_worn_before()
    {
        using var town = Town.Open("apartment/balcony");
        town.Drag("sky-stripes").Onto("mei").Drag("teal-tunic").Onto("washing/shirt").Restart().Expect("teal-tunic").In("washing/shirt");
    }
}
