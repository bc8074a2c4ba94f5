/*
 * Plays the cove through a simulated hand that drags, taps and waits, and then checks states,
 * positions and what is within reach. xUnit builds a new instance of the class for each test, so
 * the field opens a fresh town and Dispose closes it, even when an assertion fails. Calls chain on
 * that one town, so every step starts from what the step before left behind. Restart is the
 * turning point in each test: what comes after it checks what was kept and what went back.
 */
using Wuvi.Worlds.Beach;

namespace Wuvi.Tests.Play.Worlds.Beach;

public sealed class CoveTests : IDisposable
{
    readonly Playtime town = Town.Open("beach/cove").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Map_cross_shovel_and_key_lead_to_the_treasure()
    {
        town.Drag("treasure/spade").HoldOver("treasure", 3.5f).LetGo();
        Assert.False(Cross.IsDug, "without the map there is nothing to dig");

        // The cross is ready some time after the map has been let go, so this waits for the
        // condition and not for a fixed time.
        town.Drag("cove-map").ToAFreeSpot().WaitUntil(() => Cross.IsReady, "the cross is there");
        // What lies on the cross is not buried behind the treasure.
        town.Drag("starfish").To(980, 1070).Drag("treasure/spade").HoldOver("treasure", 0.2f).LetGo();
        // 0.2 seconds are enough now, while 3.5 seconds did nothing before. The map makes the
        // difference, not how long the spade is held.
        Assert.True(Cross.IsDug, "a touch is enough");
        town.Wait(5);
        // Y points upwards here, so a negative value is below the parent's origin.
        Assert.InRange(town.Node("treasure/box").LocalPosition.Y, -2, -0.2f);
        town.Wait(3).Expect("treasure/lid").InState(0);
        Assert.False(town.Find<IObject>("treasure/lid").IsOverlapPoint(town.Find<IObject>("starfish").MainCollider.Bounds.Centre));

        town.Tap("treasure/lid").Expect("treasure/lid").InState(0);
        // A tap on the shut lid left it at 0. The key brings it to 1, and from then on a tap shuts
        // it again.
        town.Drag("parrot-post/key").Onto("treasure/lid").Wait(1).Expect("treasure/lid").InState(1);
        town.Drag("starfish").Onto("treasure/inside").Expect("starfish").In("treasure/inside");
        town.Tap("treasure/coins").Expect("gold-coin").OnTheFloor();
        town.Drag("bo").Onto("treasure/inside").Expect("bo").OnTheFloor();
        town.Tap("treasure/lid").Wait(1).Expect("treasure/lid").InState(0);
        town.Expect("parrot-post/key").IsWithinReach();

        // Even left open, it is shut and buried again tomorrow, and keeps what it was given.
        town.Drag("parrot-post/key").Onto("treasure/lid").Wait(1).Restart().Expect("treasure/lid").InState(0);
        town.Expect("starfish").IsShutAway();
        Assert.False(Cross.IsDug);
    }

    [Fact]
    public void Four_stones_open_the_skull_whatever_their_order()
    {
        // Three stones, out of order and without number 1, must not be enough.
        foreach (int stone in new[] { 2, 0, 3 }) town.Drag($"stone-skull/stone{stone}").Onto("stone-skull");
        town.Expect("stone-skull").Hides("gems");
        town.Drag("stone-skull/stone1").Onto("stone-skull").Wait(4).Expect("stone-skull").Shows("gems");
        town.Restart().Expect("stone-skull").Hides("gems");
        town.Expect("stone-skull/stone1").IsWithinReach();
    }

    /// <summary>
    /// Looked up at each use, so the check after Restart asks the treasure of the reopened scene.
    /// </summary>
    IOCross Cross => town.Find<IOCross>("treasure");

    [Fact]
    public void A_stone_of_the_skull_on_whose_place_a_hat_was_left_lies_before_that_tomorrow()
    {
        var place = town.Find<IObject>("stone-skull/stone1").MainCollider.Bounds.Centre;
        // Turns scene units into the points that To takes: 100 points to a unit, with Y flipped
        // around 606. A centre of (2, 1) becomes (200, 506).
        town.Drag("stone-skull/stone1").ToAFreeSpot().Drag("hat-admiral").To(100 * place.X, 606 - 100 * place.Y);
        town.Restart().Expect("stone1").IsWithinReach();
        town.Drag("stone1").Onto("stone-skull").Expect("stone1").In("stone-skull");
    }
}
