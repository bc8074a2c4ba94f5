/*
 * Checks the lounge's photo booth and the scaling of people in a room where everybody is small.
 * Rooms are either opened by name or built from JSON text through Fixtures, which lets a test set
 * CharScale and choose who is there. The booth test follows one sitting from curtain to print,
 * reads the saved picture back from the town's storage folder and then restarts to see what was
 * kept. The size test repeats one local check after each change of place.
 */
using SkiaSharp;
using Wuvi.Kit.Photos;

namespace Wuvi.Tests.Play.Worlds.Airport;

public class LoungeTests
{
    /// <summary>
    /// Only a fragment: it has no settings of its own and is placed behind them in the room text,
    /// so it must begin with a property and end without a comma.
    /// </summary>
    const string Booth = """
        "fixed": [ { "is": "airport/penguin-booth", "at": [1000, 905] } ],
        "things": [ { "is": "toys/teddy", "at": [1700, 1060] } ],
        "people": [ { "is": "people/ana", "at": [500, 1060] }, { "is": "people/mia", "at": [300, 1060] } ]
        """;

    /// <summary>
    /// The expected view follows the sitter and not the room's scale: ana needs 1.38 at size 1 and
    /// at 0.8 alike, while mia and the teddy need 1.12.
    /// </summary>
    [Theory]
    [InlineData("ana", 1, 1.38f, "#FFC94D")]
    [InlineData("ana", 0.8, 1.38f, "#FFC94D")]
    [InlineData("mia", 1, 1.12f, "#F26B5E")]
    [InlineData("mia", 0.8, 1.12f, "#F26B5E")]
    [InlineData("teddy", 1, 1.12f, "#FBDDB0")]
    public void Whoever_sits_down_in_the_booth_gets_a_photo_of_head_and_shirt_in_front_of_the_sky(
        string sitter, double size, float view, string shirt)
    {
        using var town = Fixtures.OpenRoom($$"""
            "InteractiveSystem": { "CharScale": {{size}} }, "Airport.PalleteModifier": {}, {{Booth}}
            """);
        // The closing curtain has to be caught while it plays, before Settle lets the whole
        // sequence run out and the curtain opens again.
        town.Drag(sitter).Over(960, 700).Finger.Lift().WaitUntil(() => town.Expect("penguin-booth/seat").Plays("CloseAnimation"));
        town.Heard("curtain").Settle().Expect(sitter).In("penguin-booth/seat");
        town.Expect("penguin-booth/seat").Plays("OpenAnimation");
        town.Expect("photo").OnTheFloor().IsWithinReach();
        Assert.Equal(view, town.Find<IOCamera>("penguin-booth/camera").cam.orthographicSize);

        using var print = SKBitmap.Decode(Path.Combine(town.Folder, "Storage", "test_room9SavedScreen.png"));
        // A pixel near the corner lies clear of the sitter, so it must have exactly the colour of
        // the sky.
        Assert.Equal(SKColor.Parse("#8FD3EE"), print.GetPixel(12, 12));
        // Counts exact matches of the shirt's colour. If the camera framed too little of the body,
        // 500 or fewer would be left.
        Assert.True(print.Pixels.Count(pixel => pixel == SKColor.Parse(shirt)) > 500, "the head is cut off");

        // The sitter is still in the booth after the restart, yet that alone must not take another
        // photo: the count stays 1 until the camera is tapped.
        town.Restart().Wait(2).Expect(sitter).In("penguin-booth/seat");
        Assert.Equal(1, town.HowMany("photo"));
        town.Tap("penguin-booth/camera").Settle();
        Assert.Equal(2, town.HowMany("photo"));
    }

    [Fact]
    public void All_ten_prints_are_found_and_without_film_the_curtain_opens_again()
    {
        using var town = Town.Open("airport/lounge").Wait(1);
        // Settle after each tap lets one print come out before the next is asked for.
        for (int picture = 0; picture < 10; picture++) town.Tap("penguin-booth/camera").Settle();
        var prints = town.Things.OfType<IOPhoto>().ToList();
        Assert.Equal(10, prints.Count);
        // Compares each print with the others, leaving out itself, and fails if two lie less than
        // 1 apart, where one could hide the other.
        Assert.All(prints, print => Assert.DoesNotContain(prints, other => other != print
            && Vector2.Distance(other.Position.AsVector2(), print.Position.AsVector2()) < 1));
        Assert.All(prints, print => Assert.NotNull(town.TryReach(print, toCarry: true)));
        // Ten pictures have been taken, so this sitting is refused. The curtain must open all the
        // same, or minou would be shut in.
        town.Drag("minou").Onto("penguin-booth/seat").Settle().Heard(Refusal.Sound).Expect("penguin-booth/seat").Plays("OpenAnimation");
    }

    [Fact]
    public void Where_everybody_is_small_they_are_so_wherever_they_sit_stand_and_lie_and_at_the_next_visit()
    {
        using var town = Fixtures.OpenRoom("""
            "InteractiveSystem": { "CharScale": 0.6 }, "Airport.PalleteModifier": {},
            "fixed": [
              { "is": "apartment/chair", "at": [900, 910] }, { "is": "bedroom/bed", "at": [1500, 910] },
              { "is": "apartment/step", "at": [300, 1000] }
            ],
            "people": [
              { "is": "people/ana", "at": [600, 1100] }, { "is": "people/mia", "in": "chair" }, { "is": "people/emil", "in": "bed" },
              { "is": "people/bruno", "in": "step/top" }
            ]
            """);
        // AssertSmall reads this variable when it is called, so a name added later is checked from
        // then on.
        string[] people = ["ana", "mia", "emil", "bruno"];
        AssertSmall("at the first visit");
        town.Restart().Wait(2);
        AssertSmall("at the next visit");
        foreach (string someone in people) town.Drag(someone).ToAFreeSpot().Wait(1);
        AssertSmall("on the floor");
        town.Drag("ana").Onto("chair").Settle().Expect("ana").In("chair");
        // Putting emil back and taking him out again tests the size given to somebody who comes
        // from the drawer, not only to those the room began with.
        town.PutBack("emil").Take("emil").ToAFreeSpot().Wait(2);
        AssertSmall("out of the drawer, and on the chair");
        town.Take("cat").Onto("mia/RHand_Script").Expect("cat").In("mia/RHand_Script");
        town.Drag("cat").ToAFreeSpot().Settle();
        // The cat joins the list only now, after it has been held in a hand and put down.
        people = [.. people, "cat"];
        AssertSmall("out of a hand");
        town.Take("horse").ToAFreeSpot().Drag("bruno").Onto("horse/seat").Settle().Expect("bruno").In("horse/seat");
        AssertSmall("on a horse");

        // Looks up each person anew, so it works across restarts, and compares the node's Scale.Y
        // with 0.6. A value of 0.595 passes and 0.62 fails, with the moment and the name in the
        // message.
        void AssertSmall(string when) => Assert.All(people, someone =>
            Assert.True(Math.Abs(town.Find<IObject>(someone).Node.Scale.Y - 0.6f) < 0.01f,
                $"{when}, {someone} is {town.Find<IObject>(someone).Node.Scale.Y}"));
    }
}
