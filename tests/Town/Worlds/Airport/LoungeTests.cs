using SkiaSharp;
using Wuvi.Kit.Photos;

namespace Wuvi.Tests.Play.Worlds.Airport;

public class LoungeTests
{
    const string Booth = """
        "fixed": [ { "is": "airport/penguin-booth", "at": [1000, 905] } ],
        "things": [ { "is": "toys/teddy", "at": [1700, 1060] } ],
        "people": [ { "is": "people/ana", "at": [500, 1060] }, { "is": "people/mia", "at": [300, 1060] } ]
        """;

    [Theory]
    [InlineData("ana", 1.38f)]
    [InlineData("mia", 1.12f)]
    [InlineData("teddy", 1.12f)]
    public void Whoever_sits_down_in_the_booth_gets_a_photo_of_themselves_in_front_of_the_sky(string sitter, float view)
    {
        using var town = Fixtures.OpenRoom(Booth);
        town.Drag(sitter).Over(960, 700).Finger.Lift().WaitUntil(() => town.Expect("penguin-booth/seat").Plays("CloseAnimation"));
        town.Heard("curtain").Settle().Expect(sitter).In("penguin-booth/seat");
        town.Expect("penguin-booth/seat").Plays("OpenAnimation");
        town.Expect("photo").OnTheFloor().IsWithinReach();
        Assert.Equal(view, town.Find<IOCamera>("penguin-booth/camera").cam.orthographicSize);

        using var print = SKBitmap.Decode(Path.Combine(town.Folder, "Storage", "test_room9SavedScreen.png"));
        Assert.Equal(SKColor.Parse("#8FD3EE"), print.GetPixel(12, 12));
        Assert.NotEqual(print.GetPixel(12, 100), print.GetPixel(120, 100));

        town.Restart().Wait(2).Expect(sitter).In("penguin-booth/seat");
        Assert.Equal(1, town.HowMany("photo"));
        town.Tap("penguin-booth/camera").Settle();
        Assert.Equal(2, town.HowMany("photo"));
    }

    [Fact]
    public void Without_film_the_curtain_opens_again()
    {
        using var town = Fixtures.OpenRoom(Booth);
        for (int picture = 0; picture < 10; picture++) town.Tap("penguin-booth/camera").Settle();
        town.Drag("ana").Over(960, 700).Finger.Lift().Settle().Heard(Refusal.Sound).Expect("penguin-booth/seat").Plays("OpenAnimation");
        Assert.Equal(10, town.HowMany("photo"));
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
        string[] people = ["ana", "mia", "emil", "bruno"];
        AssertSmall("at the first visit");
        town.Restart().Wait(2);
        AssertSmall("at the next visit");
        foreach (string someone in people) town.Drag(someone).ToAFreeSpot().Wait(1);
        AssertSmall("on the floor");
        town.Drag("ana").Onto("chair").Settle().Expect("ana").In("chair");
        town.PutBack("emil").Take("emil").ToAFreeSpot().Wait(2);
        AssertSmall("out of the drawer, and on the chair");
        town.Take("cat").Onto("mia/RHand_Script").Expect("cat").In("mia/RHand_Script");
        town.Drag("cat").ToAFreeSpot().Settle();
        people = [.. people, "cat"];
        AssertSmall("out of a hand");

        void AssertSmall(string when) => Assert.All(people, someone =>
            Assert.True(Math.Abs(town.Find<IObject>(someone).Node.Scale.Y - 0.6f) < 0.01f,
                $"{when}, {someone} is {town.Find<IObject>(someone).Node.Scale.Y}"));
    }
}
