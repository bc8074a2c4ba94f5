/*
 * Checks that a loose thing is treated as a thing even if its kind is one that could be mistaken
 * for a person, a hand or a seat. Open puts such a thing, drawn as a teddy, into a small room
 * together with the furniture, people or animals a test asks for. The tests then drag it onto
 * these, or drag others onto it, and look where everything ends up, in some cases also after a
 * restart.
 */
namespace Wuvi.Tests.Play.Core;

/// <summary>Things of other worlds share their numbers with people and their parts, and are things all the same.</summary>
public class SharedKindTests
{
    /// <summary>
    /// Feeds the first three theories. The last two name their own kinds, and FOOD_MENU occurs only
    /// there.
    /// </summary>
    public static TheoryData<string> Clashing =>
    [
        "WATER_PIPE", "WATER_SPRINKLER", "GROWABLEFIELD", "WOOD", "PIT", "MAZE", "MAZE_CRAYON", "COLDRON", "MAGICAL_POND", "MONSTER_CANDY",
        "CANON", "ANIMAL_EATABLE", "PEN", "MANEQUINNE", "CUPCAKE_MACHINE_BUTTON",
    ];

    /// <summary>The thing may be dropped on more than any real one, so that it is up to each holder to tell it from a person.</summary>
    static Playtime Open(string kind, string entries, string others = "") => Fixtures.OpenRoom(
        $$""" "things": [{ "is": "test/thing", "at": [150, 1100] }{{others}}], {{entries}} """,
        ("test/thing.json", $$"""
            { "drawing": "toys/teddy", "Namesake": { "kind": "{{kind}}", "extraDropKinds":
              ["CHARACTER", "CHARACTER_MOUTH", "BED", "FOUR_LEGGED_BACKSEAT", "FOUR_LEGGED", "PET", "CHARACTER_PALETTE"] } }
            """));

    /// <summary>
    /// World heights grow upwards, so a positive difference means that the thing's foot is lower on
    /// the screen, nearer to the viewer. With the obstacle's foot at 2.0, a thing at 1.7 passes and
    /// one at 2.2, behind it, fails.
    /// </summary>
    static void AssertLiesBefore(Playtime town, string obstacle) =>
        Assert.InRange(town.Find<IEntity>(obstacle).Bottom - town.Find<IObject>("thing").Bottom, -0.1, 0.5);

    [Theory, MemberData(nameof(Clashing))]
    public void It_is_held_and_thrown_away_but_not_eaten_worn_or_put_into_the_drawer(string kind)
    {
        using var town = Open(kind, """
            "fixed": [{ "is": "kit/dustbin", "at": [1500, 1100] }], "people": [{ "is": "people/ana", "at": [800, 1100] }]
            """);
        Assert.False(town.Find<IObject>("thing").IsCharacter);
        town.Drag("thing").HoldOver("ana/Mouth_Script", 0.3f).LetGo().Expect("thing").OnTheFloor();
        AssertLiesBefore(town, "ana");
        town.PutBack("thing", x: 400).ShutDrawer().Expect("thing").OnTheFloor();
        // A hand is the one part of a person that does take it, and the restart shows that this is
        // saved.
        town.Drag("thing").Onto("ana/LHand_Script").Restart().Expect("thing").In("ana/LHand_Script");
        town.Drag("thing").Onto("dustbin");
        Assert.True(town.Find<IOSimple>("thing").IsAway);
        // Being thrown away does not last: the restart brings the thing back.
        town.Restart().Expect("thing").OnTheFloor();
    }

    [Theory, MemberData(nameof(Clashing))]
    public void It_stands_on_a_table_top_but_neither_sleeps_nor_sits_where_only_people_do(string kind)
    {
        using var town = Open(kind, """
            "fixed": [{ "is": "bedroom/bed", "at": [600, 910] }, { "is": "bedroom/play-table", "at": [1700, 1100] },
                      { "is": "apartment/chair", "at": [1150, 1050], "IOChair": { "characterOnly": true } }]
            """);
        town.Drag("thing").Onto("bed");
        // Only the bed's idea of a sleeper is checked here, not where the thing has come to lie.
        Assert.False(town.Find<IEBed>("bed").IsCharacterPresent());
        town.Drag("thing").Onto("chair").Expect("thing").OnTheFloor();
        AssertLiesBefore(town, "chair");
        town.Drag("thing").Onto("play-table/meadow").Restart().Expect("thing").In("play-table/meadow");
    }

    [Theory, MemberData(nameof(Clashing))]
    public void It_does_not_ride_and_no_animal_keeps_it_in_the_air(string kind)
    {
        using var town = Open(kind, """
            "people": [{ "is": "animals/horse", "at": [800, 1000] }, { "is": "animals/dog", "at": [1500, 1000] }]
            """);
        town.Drag("thing").Onto("horse/seat").Expect("thing").OnTheFloor();
        AssertLiesBefore(town, "horse");
        town.Drag("thing").Onto("dog").Expect("thing").OnTheFloor();
        AssertLiesBefore(town, "dog");
    }

    [Theory]
    [InlineData("WATER_SPRINKLER", "apple"), InlineData("WATER_PIPE", "hat-chef"), InlineData("MAZE_CRAYON", "ana")]
    public void It_is_not_taken_for_a_hand_a_person_or_a_seat_and_says_no_to_nothing(string kind, string offered)
    {
        // The extra entries start with a comma because Open puts them directly behind the first
        // thing in the list.
        using var town = Open(kind, """ "people": [{ "is": "people/ana", "at": [1400, 1100] }] """,
            """, { "is": "food/apple", "at": [600, 1100] }, { "is": "clothes/hat-chef", "at": [900, 1100] }""");
        town.Drag(offered).Onto("thing").Expect(offered).OnTheFloor();
        // Falling to the floor is not enough: a refusal would end there too, but with its sound.
        Assert.DoesNotContain(Refusal.Sound, town.Ear.Heard);
    }

    [Theory]
    [InlineData("FOOD_MENU", "pink-spray"), InlineData("MAZE", "dryer"), InlineData("GROWABLEFIELD", "powder-puff")]
    public void No_tool_of_the_salon_takes_it_for_hair_or_a_face(string kind, string tool)
    {
        using var town = Open(kind, """ "people": [{ "is": "people/ana", "at": [1400, 1100] }] """,
            $$""", { "is": "salon/{{tool}}", "at": [700, 1100] }""");
        bool IsAtWorkOver(string target)
        {
            // The clip is read while the tool is still held. Putting it down afterwards lets the
            // next call start with a fresh grip.
            var carrying = town.Drag(tool).HoldOver(target, 0.5f);
            bool isAtWork = town.Find<Animator>(tool).CurrentClip == "anim1";
            carrying.ToAFreeSpot();
            return isAtWork;
        }

        Assert.False(IsAtWorkOver("thing"));
        // The counter-check: without it, a tool that never works at all would pass the line above.
        Assert.True(IsAtWorkOver("ana/Mouth_Script"));
    }
}
