using Wuvi.Worlds.Garden;

namespace Wuvi.Tests.Play.Worlds.Garden;

public sealed class TreehouseTests : IDisposable
{
    readonly Playtime town = Town.Open("garden/treehouse").Wait(1);

    int Shown => town.Find<TreehouseFruitDispenser>("fruit-dispenser").Index;

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_arrows_turn_through_all_fruits_and_round_again()
    {
        int last = town.Find<TreehouseFruitDispenser>("fruit-dispenser").Fruits.Count - 1;
        town.Tap("fruit-dispenser/left");
        Assert.Equal(last, Shown);
        town.Tap("fruit-dispenser/right");
        Assert.Equal(0, Shown);
        town.Tap("fruit-dispenser/right");
        Assert.Equal(1, Shown);
    }

    [Fact]
    public void It_gives_the_fruit_that_is_shown_when_the_door_is_open_and_the_next_when_that_is_taken()
    {
        int before = town.HowMany("apple");
        town.Tap("fruit-dispenser/go").Wait(0.3f).Tap("fruit-dispenser/right").Wait(1.5f).Expect("fruit-dispenser/door").Plays("anim1");
        Assert.Equal(before + 1, town.HowMany("apple"));

        // It waits there, also tomorrow, and there is no second one before it is taken.
        town.Tap("fruit-dispenser/go").Wait(2).KillAndRestart();
        Assert.Equal(before + 1, town.HowMany("apple"));
        town.Drag("newest apple").To(1100, 1080).Expect("fruit-dispenser/door").Plays("anim0");
        town.Tap("fruit-dispenser/go").Wait(2);
        Assert.Equal(2, town.HowMany("pear"));
    }
}
