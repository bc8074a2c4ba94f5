using Wuvi.Worlds.Workshop;

namespace Wuvi.Tests.Play.Worlds.Workshop;

public sealed class CornerShopTests : IDisposable
{
    readonly Playtime town = Town.Open("workshop/odds");

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_speaker_plays_one_thing_at_a_time_and_fades_it_in()
    {
        Assert.Empty(town.Ear.Loops);
        town.Hand.Press(town.Find<Toggle>("shop-speaker/tune").CentreInView).Lift();
        Assert.InRange(town.Find<AudioSource>("shop-speaker/tuneOn").volume, 0.2, 0.5);
        Assert.Equal(["sea"], town.Click(town.Find<Toggle>("shop-speaker/waves")).Ear.Loops);
        Assert.Empty(town.Click(town.Find<Toggle>("shop-speaker/quiet")).Ear.Loops);
    }

    [Fact]
    public void The_trowel_digs_the_pot_free()
    {
        town.Drag("trowel").HoldOver("muddy-pot", 2).To(700, 1130).Expect("muddy-pot").Hides("mud");
        town.Drag("muddy-pot").To(1000, 1000);
    }
}
