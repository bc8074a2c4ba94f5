/*
 * Plays the wet corners of a bathroom: two showers, a steam barrel for several and a space toilet.
 * The tests drag people, a dog or toys into place and out again, and check that water, steam and
 * sounds follow who is there, also after a restart. Open gives the room for barrel and toilet,
 * while the shower test builds one for each kind.
 */
namespace Wuvi.Tests.Play.Kit;

public class ShowerTests
{
    /// <summary>
    /// The wait lets SoundManager.SilentStart pass before anything is listened for; the toilet test
    /// waits for it again after its restart.
    /// </summary>
    static Playtime Open() => Fixtures.OpenRoom("""
        "fixed": [{ "is": "bath/space-toilet", "at": [530, 910] }, { "is": "bath/steam-barrel", "at": [1370, 910], "z": 2 }],
        "things": [{ "is": "food/apple", "at": [900, 1060] }, { "is": "toys/duck", "at": [1000, 1060] }],
        "people": [{ "is": "people/hugo", "at": [1120, 1110] }, { "is": "people/priya", "at": [1900, 1110] },
                   { "is": "animals/dog", "at": [2300, 1110] }]
        """).Wait(SoundManager.SilentStart);

    /// <summary>
    /// Wet means that drops are still alive, not that the tap is open. Some may outlast the
    /// visitor, which is why the test waits a second before it expects a dry shower.
    /// </summary>
    static bool IsWet(Playtime town, string shower) => town.Node(shower + "/drops").Get<Particles>()!.Count > 0;

    [Theory]
    [InlineData("bath/rain-niche", "rain-niche", "rain-niche")]
    [InlineData("bath/beach-shower", "beach-shower", "beach-shower/plate")]
    public void A_shower_runs_for_as_long_as_somebody_stands_under_it_also_tomorrow(string template, string shower, string place)
    {
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "{{template}}", "at": [1400, 910], "z": 2 }], "people": [{ "is": "people/hugo", "at": [900, 1110] }]
            """).Wait(SoundManager.SilentStart);
        Assert.False(IsWet(town, shower));
        town.Drag("hugo").Onto(place).Restart().Wait(2).Expect("hugo").In(place);
        Assert.True(IsWet(town, shower));
        Assert.Contains("rain", town.Ear.Loops);
        town.Tap(shower).Heard("tap").Drag("hugo").ToAFreeSpot().Wait(1);
        Assert.False(IsWet(town, shower));
        Assert.Empty(town.Ear.Loops);
    }

    [Fact]
    public void The_barrel_steams_until_the_last_one_has_left()
    {
        using var town = Open();
        town.Expect("steam-barrel").Hides("steam");
        town.Drag("hugo").Onto("steam-barrel/floor").Drag("priya").Onto("steam-barrel/floor").Expect("steam-barrel").Shows("steam");
        // Who stands in front is not fixed, so it is read from Z, where smaller is nearer. The
        // front one is taken out first, and the steam must stay for the other.
        string nearer = town.Find<IObject>("hugo").Position.Z < town.Find<IObject>("priya").Position.Z ? "hugo" : "priya";
        town.Drag(nearer).ToAFreeSpot().Expect("steam-barrel").Shows("steam");
        town.Drag(nearer == "hugo" ? "priya" : "hugo").ToAFreeSpot().Expect("steam-barrel").Hides("steam");
    }

    [Fact]
    public void The_dog_is_seen_before_whoever_is_in_the_barrel_with_it_each_time()
    {
        using var town = Open().Drag("hugo").Onto("steam-barrel/floor");
        // Five rounds, because the order has to hold at every entry and not by luck at the first.
        // Hugo stays inside throughout.
        for (int time = 0; time < 5; time++)
        {
            town.Drag("dog").Onto("steam-barrel/floor").Expect("dog").In("steam-barrel/floor");
            Assert.True(town.Find<IObject>("dog").Position.Z < town.Find<IObject>("hugo").Position.Z);
            town.Drag("dog").ToAFreeSpot();
        }
    }

    [Fact]
    public void The_space_toilet_has_room_for_two_and_flushes_for_each_that_is_taken_off()
    {
        using var town = Open();
        town.Drag("duck").Onto("space-toilet").Drag("apple").Onto("space-toilet").Restart().Wait(SoundManager.SilentStart);
        town.Expect("duck").In("space-toilet");
        town.Expect("apple").In("space-toilet");
        // The apple, which was put on last, goes first. The duck left behind must get a flush of
        // its own.
        for (int taken = 0; taken < 2; taken++)
        {
            town.Drag(taken == 0 ? "apple" : "duck").ToAFreeSpot().Heard("toilet-flush");
            town.Wait(2);
        }
    }
}
