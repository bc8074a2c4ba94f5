using Wuvi.Core.Entities;
using Wuvi.Kit.Tickets;
using Wuvi.Playing;

namespace Wuvi.Tests.Play.Worlds.Castle;

public sealed class SmallThingsTests
{
    [Fact]
    public void Logs_burn_flour_dusts_the_floor_and_cut_grass_shows_its_ticket()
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

        var ticket = town.Scene.Node.GetBelow<IOTicket>(includeInactive: true)!;
        Assert.False(ticket.Enabled);
        town.Drag("sickle").HoldOver("grass-tuft", 1).LetGo().Wait(1.5f);
        Assert.True(ticket.Enabled);
        town.Drag("sickle").To(420, 1120).Drag(ticket).To(800, 1100);
        Assert.Null(ticket.Parent);
    }
}
