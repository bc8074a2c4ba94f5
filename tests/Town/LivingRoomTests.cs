/*
 * Plays a furnished living room through taps and drags. Each test opens its own town on the same
 * fixture, and `using` closes it again, so no test builds on what another has left. Results are
 * read from what a thing shows, from the sounds heard, or from the story of the scene.
 */
namespace Wuvi.Tests.Play;

public class LivingRoomTests
{
    [Fact]
    public void The_main_switch_puts_out_all_its_lamps_and_they_are_still_out_tomorrow()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        string[] lamps = ["chandelier", "wall-lamp", "second-wall-lamp", "third-wall-lamp"];
        // The restart comes before the check, so the dark lamps are read from what was kept, not
        // from the running scene.
        town.Tap("switch").Restart();
        Assert.All(lamps, lamp => town.Expect(lamp).Hides("glow"));
        town.Tap("switch");
        Assert.All(lamps, lamp => town.Expect(lamp).Shows("glow"));
    }

    [Fact]
    public void The_siren_beams_and_sounds_until_it_is_tapped_again()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Tap("siren").LeaveAndReturn().Expect("siren").Shows("glow");
        Assert.Contains("siren", town.Ear.Loops);
        town.Tap("siren").Expect("siren").Hides("glow");
        Assert.DoesNotContain("siren", town.Ear.Loops);
    }

    [Fact]
    public void The_piano_plays_a_scale()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        // The last assertion compares the whole list of sounds, so whatever was heard during the
        // opening is cleared first.
        town.Wait(2).Ear.Heard.Clear();
        string[] keys = ["c", "d", "e", "f", "g", "a", "b", "c-high"];
        foreach (string key in keys) town.Tap($"piano/{key}");
        Assert.Equal(keys.Select(key => $"piano-{key}"), town.Ear.Heard);
    }

    [Fact]
    public void Things_carried_between_the_furniture_are_neither_doubled_nor_moved_nor_lost_in_five_visits()
    {
        using var town = Town.Open(Fixtures.LivingRoom);
        town.Drag("teddy").Onto("rocking-horse").Drag("drum").Onto("sofa/middle").Drag("popcorn").Onto("armchair");
        town.Drag("snow-globe").Onto("tv/left").Tap("window").Tap("gift-box").Expect("teddy").In("rocking-horse");
        var story = town.Story();
        // Every visit is compared with the story from before the first, so small shifts cannot add
        // up unnoticed.
        for (int visit = 0; visit < 5; visit++) town.LeaveAndReturn().AssertStoryIs(story);
    }
}
