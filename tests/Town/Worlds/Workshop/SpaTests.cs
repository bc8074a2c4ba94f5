/*
 * Plays with the showers, barrel, toilet and trolley of the spa. Each test opens its own town and
 * closes it with "using", so no state passes between them. Most use the whole spa through Open,
 * while the shower test builds a small room with one shower and one person. Several restart the
 * town midway to check that what was done is kept.
 */
using Wuvi.Characters;
using Wuvi.Engine.Drawing;

namespace Wuvi.Tests.Play.Worlds.Workshop;

public class SpaTests
{
    /// <summary>
    /// Lets SoundManager.SilentStart pass first, so that the steps of a test begin after it.
    /// </summary>
    static Playtime Open() => Town.Open("workshop/spa").Wait(SoundManager.SilentStart);

    /// <summary>
    /// Counts the particles alive at this moment, so a shower just turned on or off needs a wait
    /// before it is asked.
    /// </summary>
    static bool IsWet(Playtime town, string shower) => town.Node(shower + "/drops").Get<Particles>()!.Count > 0;

    [Theory]
    [InlineData("bath/rain-niche", "rain-niche", "rain-niche")]
    [InlineData("bath/beach-shower", "beach-shower", "beach-shower/plate")]
    public void A_shower_runs_for_as_long_as_somebody_stands_under_it_also_tomorrow(string template, string shower, string place)
    {
        // The wait comes before the first check, so the shower is seen dry with hugo in the room
        // but not under it.
        using var town = Fixtures.OpenRoom($$"""
            "fixed": [{ "is": "{{template}}", "at": [1400, 910], "z": 2 }], "people": [{ "is": "people/hugo", "at": [900, 1110] }]
            """).Wait(SoundManager.SilentStart);
        Assert.False(IsWet(town, shower));
        // The restart comes while hugo stands there, so the water seen next must have started
        // again from the saved place, not from the drop.
        town.Drag("hugo").Onto(place).Restart().Wait(2).Expect("hugo").In(place);
        Assert.True(IsWet(town, shower));
        Assert.Contains("rain", town.Ear.Loops);
        town.Drag("hugo").To(700, 1120).Wait(1);
        Assert.False(IsWet(town, shower));
        Assert.Empty(town.Ear.Loops);
    }

    [Fact]
    public void The_barrel_steams_until_the_last_one_has_left()
    {
        using var town = Open();
        town.Expect("steam-barrel").Hides("steam");
        town.Drag("hugo").Onto("steam-barrel/floor").Drag("priya").Onto("steam-barrel/floor").Expect("steam-barrel").Shows("steam");
        // One of two has left, so the steam must stay; it goes only with hugo, the second.
        town.Drag("priya").To(700, 1120).Expect("steam-barrel").Shows("steam");
        town.Drag("hugo").To(900, 1120).Expect("steam-barrel").Hides("steam");
    }

    [Fact]
    public void The_space_toilet_has_room_for_two_and_flushes_for_each_that_is_taken_off()
    {
        using var town = Open();
        // The restart begins a new silent start, which has to pass again before the flushes are
        // listened for.
        town.Drag("duck").Onto("space-toilet").Drag("apple").Onto("space-toilet").Restart().Wait(SoundManager.SilentStart);
        town.Expect("duck").In("space-toilet");
        town.Expect("apple").In("space-toilet");
        for (int taken = 0; taken < 2; taken++)
        {
            town.Drag(taken == 0 ? "apple" : "duck").To(700, 1100).Heard("toilet-flush");
            town.Wait(2);
        }
    }

    [Fact]
    public void The_trolley_turns_the_way_it_is_pushed_and_keeps_its_shopping()
    {
        using var town = Open();
        town.Drag("apple").Onto("shopping-trolley/basket").Drag("shampoo").Onto("shopping-trolley/basket");
        town.Drag("bomb-star").Onto("shopping-trolley/tray");
        town.Drag("shopping-trolley").To(1300, 1110);
        // Pushed to the right it is mirrored, with -1 as its X scale; the push back to 700 below
        // must give 1 again.
        Assert.Equal(-1, town.Find<IObject>("shopping-trolley").LocalScale.X);
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        town.Expect("apple").In("shopping-trolley/basket");
        town.Expect("bomb-star").In("shopping-trolley/tray");
        town.Drag("shopping-trolley").To(700, 1110);
        Assert.Equal(Vector2.One, town.Find<IObject>("shopping-trolley").LocalScale);
        town.Drag("shampoo").To(300, 1100).Expect("shampoo").OnTheFloor();
    }

    [Fact]
    public void The_trolley_keeps_its_place_on_a_shelf_and_its_size_however_quickly_it_is_turned()
    {
        using var town = Open();
        town.Drag("shopping-trolley").Over(400, 700).Over(1000, 600).LetGo().Expect("shopping-trolley").On("low-shelf/top");
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        var trolley = town.Find<IObject>("shopping-trolley");
        var finger = town.Hand.Press(town.Scene.Camera.ToView(trolley.TouchCollider.Bounds.Centre));
        // Twelve moves of one tick each, by turns 150 left and right, add up to nothing but ask
        // for a turn each time.
        for (int step = 0; step < 12; step++) finger.Slide(step % 2 == 0 ? -150 : 150, 0, 1);
        finger.Lift().Settle();
        // Either direction will do, hence Abs; a turn broken off halfway would leave a size other
        // than 1.
        Assert.Equal(1, Math.Abs(trolley.LocalScale.X));
    }
}
