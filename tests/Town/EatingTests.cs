/*
 * Holds food and other things to the mouths and hands of people in a room, and checks who eats,
 * what is heard and that the food comes back.
 */
using static Wuvi.Tests.Play.PeopleTests;

namespace Wuvi.Tests.Play;

public class EatingTests
{
    [Theory]
    [InlineData("mia", "apple", "eat")]
    [InlineData("ana", "soup", "drink")]
    [InlineData("mia", "cake", "eat")]
    public void Food_held_to_the_face_of_a_sitter_is_eaten_and_comes_back(string name, string food, string sound)
    {
        using var town = Town.Open(Fixtures.Room, Flat(name, Lying("food/" + food)));
        var person = town.Find<CharacterBehaviour>(name);
        town.Drag(name).Onto("chair").Drag(food).Onto(name + "/Mouth_Script");
        Assert.True(town.Find<IOSimple>(food).IsAway);
        Assert.Contains(sound, town.Ear.Heard);
        // The face layer plays over the body: its weight is 1 during the meal and 0 afterwards,
        // while the body stays in its sitting clip.
        Assert.Equal(("sit", 1), (person.animator.CurrentClip, person.animator.GetLayerWeight(Figure.FaceLayer)));
        town.Wait(8).Expect(food).OnTheFloor().IsWithinReach();
        Assert.Equal(0, person.animator.GetLayerWeight(Figure.FaceLayer));
    }

    [Fact]
    public void Food_for_the_hand_is_held_a_sleeper_eats_nothing_and_nobody_eats_a_teddy()
    {
        using var town = Town.Open(Fixtures.Room, Flat("mia", Lying("food/corn")));
        town.Drag("corn").Onto("mia/RHand_Script").Expect("corn").In("mia/RHand_Script");
        town.Drag("teddy").Onto("mia/Mouth_Script").Drag("mia").Onto("bed").Drag("corn").Onto("mia/Mouth_Script");
        // Eaten things are away, so this covers both the teddy and the corn, which reached her
        // mouth only in bed.
        Assert.DoesNotContain(town.Things, thing => thing is IOSimple { IsAway: true });
    }
}
