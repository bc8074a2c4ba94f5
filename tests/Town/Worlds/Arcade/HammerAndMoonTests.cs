/*
 * Tries the strength tester and the moon swing in the arcade hall, both of which need a coin
 * before they run. Strike pays, waits for the bar and taps at the wanted height, while the moon
 * test pays both after and before somebody sits down.
 */
using Wuvi.Worlds.Arcade;

namespace Wuvi.Tests.Play.Worlds.Arcade;

public sealed class HammerAndMoonTests : IDisposable
{
    const string Tester = "strength-tester", Moon = "moon-swing/moon", MoonSlot = "moon-swing/slot";

    readonly Playtime town = Town.Open("arcade/hall").Wait(2.5f);

    IOHammer Hammer => town.Find<IOHammer>(Tester);

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_hammer_keeps_the_bar_where_it_is_and_the_star_fills_up_as_far()
    {
        town.Tap(Tester).Heard("wrong");
        Strike(atLeast: 0.95f).WaitUntil(() => town.Heard("tester-bell"));
        Assert.Equal(Hammer.hammerPower, Hammer.powerDisplay.fill);
        town.Tap(Tester).Heard("wrong", times: 0);

        // The next coin does not wait, and the end of the last result does not end its bar.
        town.Wait(3);
        Strike(atLeast: 0.3f).Wait(4);
        Assert.True(Hammer.powerbar.Node.Visible);
        // Strike taps at the first tick at or above 0.3, so the limit of 0.4 leaves room for one
        // step of the bar.
        Assert.True(Hammer.powerDisplay.fill < 0.4f);
        town.WaitUntil(() => !Hammer.powerbar.Node.Visible, "the bar is hidden");
    }

    [Fact]
    public void The_moon_rocks_as_soon_as_somebody_sits_on_it_and_has_paid()
    {
        town.Expect("anneke").In(Moon);
        town.Heard("moon-ride", times: 0);
        // A coin dropped on the moon itself is accepted too, not just one put into the slot as
        // further down.
        town.PayInto(Moon).Expect("moon-swing").Plays("anim1");
        // Whoever is only tapped rides on.
        town.Tap("anneke").Expect("moon-swing").Plays("anim1");
        town.Wait(5).Drag("anneke").ToAFreeSpot().Expect("moon-swing").Plays("anim0");
        // Getting off early ends the ride, and the coin is spent all the same.
        Assert.Null(town.Find<IOSwingGame>("moon-swing").slot.coin);

        town.PayInto(MoonSlot).Drag("anneke").Onto(Moon).Wait(13).Expect("moon-swing").Plays("anim1");
        town.WaitUntil(() => town.Expect("moon-swing").Plays("anim0"));
        town.Expect("anneke").In(Moon);
        town.Restart().Expect("anneke").In(Moon);
    }

    Playtime Strike(float atLeast)
    {
        // Waiting for a low bar first means the second wait catches it on its way up. Otherwise a
        // bar already above the mark would be struck at once.
        town.PayInto(Tester + "/slot").WaitUntil(() => Hammer.hammerPower < 0.1f, "the bar is low")
            .WaitUntil(() => Hammer.hammerPower >= atLeast, "the bar is up").Tap(Hammer);
        return town;
    }
}
