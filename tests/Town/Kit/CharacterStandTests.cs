/*
 * Checks the stand that hands a person over to the character creator: who is let on, who is
 * announced, and who makes way. Both tests start from the same room with two people and an apple.
 * One listens to OnCharacterTakenIn for arrivals by hand, and the other places a person through
 * SetCharacter, as happens when somebody comes out of the creator.
 */
using Wuvi.Kit.Gadgets;

namespace Wuvi.Tests.Play.Kit;

public class CharacterStandTests
{
    /// <summary>
    /// Opens the room and lets all three things be released on a character spawner, the apple
    /// included. The caller owns the town and has to dispose it.
    /// </summary>
    static Playtime OpenWithTwoPeople()
    {
        var town = Fixtures.OpenRoom("""
            "fixed": [{ "is": "kit/character-stand", "at": [600, 1040] }], "things": [{ "is": "food/apple", "at": [1100, 1100] }],
            "people": [{ "is": "people/ana", "at": [1400, 1100] }, { "is": "people/mia", "at": [1750, 1100] }]
            """);
        foreach (string name in (string[])["ana", "mia", "apple"])
            town.Find<IObject>(name).onReleaseFilter.AddInteractors(ID.CHARACTER_SPAWNER);
        return town;
    }

    [Fact]
    public void It_takes_one_person_at_a_time_and_calls_for_the_creator_when_she_has_arrived()
    {
        using var town = OpenWithTwoPeople();
        List<string> takenIn = [];
        town.Find<IECharacterSpawner>("character-stand").OnCharacterTakenIn += person => takenIn.Add(person.Name);
        town.Drag("apple").ToAFreeSpot().Expect("apple").OnTheFloor();
        // She is let go 40 to the left of the stand's middle and is still taken in.
        town.Drag("ana").To(560, 950).Expect("ana").In("character-stand");
        town.Drag("mia").ToAFreeSpot().Expect("mia").OnTheFloor();
        town.Drag("ana").ToAFreeSpot().Drag("mia").To(600, 950).Expect("mia").In("character-stand");
        // One entry for each arrival, in order. Mia's first drag, while Ana was on the stand, adds
        // none.
        Assert.Equal(["ana", "mia"], takenIn);
    }

    [Fact]
    public void Whoever_stands_there_steps_aside_for_the_one_who_comes_out_of_the_creator()
    {
        using var town = OpenWithTwoPeople();
        // Mia is put on the stand by code while Ana is still standing there, so Ana has to be
        // moved off.
        town.Drag("ana").To(600, 950).Find<IECharacterSpawner>("character-stand").SetCharacter(town.Find<IObject>("mia"));
        town.Settle().Expect("mia").In("character-stand");
        town.Expect("ana").OnTheFloor();
        // Ana ends up beside the stand, about three world units from Mia: not on top of her, and
        // not across the room.
        Assert.InRange(Math.Abs(town.Node("ana").Position.X - town.Node("mia").Position.X), 2.9f, 3.7f);
    }
}
