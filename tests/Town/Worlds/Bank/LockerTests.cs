/*
 * Plays the two lockers in the bank's vault room: one opens when three shapes are in their holes,
 * the other when three keys are in their locks. Each test opens its own town and disposes of it.
 * What lies inside tells, by being shut away or within reach, whether the door is open.
 */
using Wuvi.Worlds.Bank;

namespace Wuvi.Tests.Play.Worlds.Bank;

public sealed class LockerTests
{
    [Fact]
    public void The_arched_vault_opens_when_it_has_its_three_shapes_and_keeps_them()
    {
        using var town = Town.Open("bank/vault").Wait(2.5f);
        var star = town.Find<IOShape>("shape-star");
        town.Drag(star).Onto("shape-vault/moon").Wait(1).Drag(star).Onto("shape-vault/star");
        town.Drag("shape-moon").Onto("shape-vault/moon").Wait(2).Expect("dinosaur").IsShutAway();
        town.Drag("shape-heart").Onto("shape-vault/heart").WaitUntil(() => town.Expect("dinosaur").IsWithinReach());
        town.Tap("shape-vault").WaitUntil(() => town.Expect("dinosaur").IsShutAway());
        town.Restart().Wait(2.5f).Drag("shape-star").Onto("shape-vault/star");
    }

    [Fact]
    public void The_key_locker_takes_a_wrong_key_but_opens_only_for_the_right_ones()
    {
        using var town = Town.Open("bank/vault").Wait(2.5f);
        var red = town.Find<IOLockerKey>("key-red");
        town.Drag(red).Onto("key-locker/green").Wait(1);
        // A key in the wrong lock stays there askew, with a turn other than 0; in its own lock it
        // is at 0.
        Assert.NotEqual(0, red.Node.LocalTurn);
        town.Drag("key-blue").Onto("key-locker/blue").Wait(2).Tap("key-locker").Expect("music-box").IsShutAway();
        town.Drag(red).Onto("key-locker/red").Drag("key-green").Onto("key-locker/green").Wait(0.5f);
        Assert.Equal(0, red.Node.LocalTurn);
        town.WaitUntil(() => town.Expect("music-box").IsWithinReach());
    }

    [Theory]
    [InlineData("shape-moon", "shape-vault/moon")]
    [InlineData("key-blue", "key-locker/blue")]
    public void It_is_enough_that_the_finger_is_on_the_place(string name, string place)
    {
        using var town = Town.Open("bank/vault").Wait(2.5f).Look(4800);
        var (thing, hole) = (town.Find<IObject>(name), town.Find<IEntity>(place));
        var finger = town.Drag(thing).Finger;
        // It is the finger that is brought to the middle of the hole, not the thing, and it rests
        // there before it lifts.
        finger.MoveTo(town.Scene.Camera.ToView(hole.MainCollider.Bounds.Centre), 30).Rest(0.6f).Lift().Settle();
        Assert.Equal(hole, thing.Parent);
    }
}
