/*
 * Plays the castle corner of the workshop to check that the fire refuses a plate, that one log is
 * counted after one was dropped on the fire, and that the flour bag switches on the floor's flour.
 */
using Wuvi.Core.Entities;
using Wuvi.Playing;

namespace Wuvi.Tests.Play.Worlds.Castle;

public sealed class SmallThingsTests
{
    [Fact]
    public void Logs_burn_and_flour_dusts_the_floor()
    {
        using var town = Town.Open("workshop/castle").Wait(2.5f);
        town.Drag("plate").Onto("fire-place").Expect("plate").IsWithinReach();
        town.Drag("wood-log").Onto("fire-place");
        Assert.Equal(1, town.HowMany("wood-log"));
        var floor = town.Find<IEntity>("kitchen-floor");
        Assert.False(floor.Node.Find("flour")!.ActiveInTree);
        town.Drag("flour-bag").To(1130, 1050);
        Assert.True(floor.Node.Find("flour")!.ActiveInTree);
        town.Expect("flour-bag").IsWithinReach();
    }
}
