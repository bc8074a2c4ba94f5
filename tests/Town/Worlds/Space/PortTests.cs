/*
 * Checks two things in the space port, each in a freshly opened town: the food tower serves the
 * meal whose picture was tapped, and somebody put on the ring or at the telescope starts the
 * fitting animation without a further tap.
 */
using Wuvi.Characters;

namespace Wuvi.Tests.Play.Worlds.Space;

public sealed class PortTests
{
    [Theory]
    [InlineData("soup", "soup-tube")]
    [InlineData("jelly", "jelly-planet")]
    [InlineData("juice", "juice-ball")]
    public void The_tower_gives_the_meal_that_was_tapped(string picture, string meal)
    {
        using var town = Town.Open("space/port").Wait(2.5f);
        // Counted first, because such meals may already lie about in the port; one more than
        // before is what matters.
        int before = town.HowMany(meal);
        town.Tap("food-tower/" + picture).Wait(1.5f).Expect("newest " + meal).In("food-tower");
        Assert.Equal(before + 1, town.HowMany(meal));
    }

    [Theory]
    [InlineData("float-ring/left", "space/float")]
    [InlineData("star-scope/watcher", "space/watch")]
    public void Whoever_is_put_there_begins_by_themselves(string spot, string clip)
    {
        using var town = Town.Open("space/port").Wait(2.5f).Drag("orbita").Onto(spot).Wait(1);
        Assert.Equal(clip, town.Find<CharacterBehaviour>("orbita").animator.CurrentClip);
    }
}
