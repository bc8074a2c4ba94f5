/*
 * Opens workshop/odds and checks that a trowel held over the muddy pot hides its mud, after which
 * the pot is dragged away.
 */
using Wuvi.Worlds.Workshop;

namespace Wuvi.Tests.Play.Worlds.Workshop;

public sealed class CornerShopTests : IDisposable
{
    readonly Playtime town = Town.Open("workshop/odds");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_trowel_digs_the_pot_free()
    {
        town.Drag("trowel").HoldOver("muddy-pot", 2).To(700, 1130).Expect("muddy-pot").Hides("mud");
        town.Drag("muddy-pot").To(1000, 1000);
    }
}
