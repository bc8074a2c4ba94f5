/*
 * Plays the hotel corridor in a simulated town: taps and drags move things, simulated time passes,
 * and states, clips, sounds and counts are checked. Each test opens its own town and disposes of
 * it, so they share nothing but constants and the puddle counter. The chained calls act in the
 * order written, and the waits belong to the checks, because locks, puddles and the washer depend
 * on how long something lasts. A restart in the middle of a test shows what the next visit keeps.
 */
using Wuvi.Worlds.Hotel.Corridor;

namespace Wuvi.Tests.Play.Worlds.Hotel;

public class CorridorTests
{
    /// <summary>
    /// Washer is the path of the door, whose state is 0 when shut and 1 when open; things are
    /// dropped on the drum, which is a target of its own.
    /// </summary>
    const string Corridor = "hotel/corridor", Bottle = "water-bottle", Puddle = "puddle", Washer = "raccoon-washer/door";

    /// <summary>They are no things that can be taken.</summary>
    static int Puddles(Playtime town) => town.Scene.Node.All<IOSpilledWaterHC>().Count(puddle => puddle.secondsWet > 0);

    [Fact]
    public void A_room_opens_for_its_own_card_and_stays_unlocked()
    {
        // In this test door state 0 is shut and 1 is open.
        using var town = Town.Open(Corridor).Wait(2.5f);
        town.Tap("whale-room/reader").Wait(0.5f).Heard("door-knock").Expect("whale-room/door").InState(0);
        // Held as long as the right card is later, the wrong one brings only the sound of refusal.
        town.Drag("pineapple-card").HoldOver("whale-room/reader", 1.5f).LetGo().Settle().Heard("wrong")
            .Expect("whale-room/door").InState(0);
        // The right card is not enough by itself: swept across without the hold of 1.5 seconds, it
        // must leave the door shut.
        town.Drag("whale-card").SweepAcross("whale-room/reader").Over(1500, 1060).LetGo().Settle().Expect("whale-room/door").InState(0);
        // Children try one door after the other.
        town.Drag("whale-card").HoldOver("pineapple-room/reader", 1.5f).HoldOver("whale-room/reader", 1.5f).LetGo().Settle()
            .Heard("door-unlocked").Expect("whale-room/door").InState(1);
        // This tap only shuts the door. After the restart a bare tap brings state 1, so it is the
        // unlocking that is kept, not just the open door.
        town.Tap("whale-room/door").Wait(1).Expect("whale-room/door").InState(0);
        town.Restart().Tap("whale-room/door").Wait(1).Expect("whale-room/door").InState(1);
    }

    [Fact]
    public void People_slip_on_the_wet_floor_which_a_mop_dries_for_a_while()
    {
        using var town = Town.Open(Corridor).Wait(2.5f).Look(4100);
        town.Drag("nilufar").Above("wet-floor", 160).Wait(0.8f).Expect("nilufar").Plays("slip").OnTheFloor();
        town.Wait(40).Drag("dog-mop").SweepAcross("wet-floor", 3).LetGo().Settle();
        // Same person, same spot, same height as before the mopping, so only the dried floor can
        // account for the missing slip.
        town.Drag("nilufar").Above("wet-floor", 160).Wait(0.8f).Expect("nilufar").OnTheFloor();
        Assert.NotEqual("slip", town.Find<Animator>("nilufar").CurrentClip);
        // The floor has to be wet again by now. A drying time much longer than these 14 seconds
        // would break this line.
        town.Wait(14).Drag("nilufar").Above("wet-floor", 160).Wait(0.8f).Expect("nilufar").Plays("slip");
    }

    [Fact]
    public void The_bottle_leaks_five_puddles_on_which_people_slip_until_they_dry_or_are_mopped()
    {
        using var town = Town.Open(Corridor).Wait(2.5f).Look(2700);
        // The drag is kept without letting go, so the bottle stays in the hand and pours while the
        // town's clock runs on.
        var bottle = town.Drag(Bottle).Over(2600, 500);
        town.Wait(0.3f).Expect(Bottle).Plays("pouring");
        // Fewer than five after 0.3 seconds, and exactly five three seconds later: the puddles
        // come one by one and then stop.
        Assert.InRange(Puddles(town), 0, 4);
        town.Wait(3);
        Assert.Equal(5, Puddles(town));
        bottle.Over(3000, 1060).LetGo().Drag("anselm").Over(town.Find<IEntity>(Puddle)).Finger.Lift().Wait(0.5f)
            .Expect("anselm").Plays("slip").OnTheFloor();
        town.Drag("anselm").Above(Puddle, 90).Wait(0.8f).Expect("anselm").Plays("slip");
        town.Drag("dog-mop").SweepAcross(Puddle, 3).SweepAcross(Puddle, 3).LetGo().Settle();
        // Puddles counts by secondsWet above 0, so a puddle that is dry but still in the scene is
        // not counted.
        Assert.Equal(0, Puddles(town));
        bottle = town.Look(2700).Drag(Bottle).Over(2800, 1000);
        town.Wait(1);
        bottle.LetGo().Settle().Restart();
        // One second of pouring leaves a number that depends on timing, hence the range. At least
        // one must survive the restart still wet, and the 34 seconds after it must dry them
        // without a mop.
        Assert.InRange(Puddles(town), 1, 5);
        town.Wait(34);
        Assert.Equal(0, Puddles(town));
    }

    [Fact]
    public void The_raccoon_washes_off_stains_for_good_makes_paper_of_plasters_and_opens_again()
    {
        // Opened and shut with nothing put in, the washer must still be shut after three seconds
        // instead of opening by itself as it does after a wash.
        using var town = Town.Open(Corridor).Wait(2.5f).Tap(Washer).Wait(0.5f).Tap(Washer).Wait(3);
        town.Expect(Washer).InState(0);
        town.Tap(Washer).Wait(0.5f).Tap("laundry-pelican").Settle().Drag(Laundry().Single()).Onto("raccoon-washer/drum").Settle();
        town.Drag("plaster-pink").Onto("raccoon-washer/drum").Settle();
        Assert.False(Laundry().Single().isClean);
        // Shut and opened again within 0.1 seconds, it must not wash: three seconds later the door
        // is open and the laundry still stained.
        town.Tap(Washer).Wait(0.1f).Tap(Washer).Wait(3).Expect(Washer).InState(1);
        Assert.False(Laundry().Single().isClean);
        town.Tap(Washer).WaitUntil(() => town.Heard("raccoon-done")).Expect(Washer).InState(1);
        Assert.True(Laundry().Single().isClean);
        // The plaster is used up and leaves exactly one paper.
        Assert.Equal((0, 1), (town.HowMany("plaster-pink"), town.HowMany("soggy-paper")));
        town.Restart();
        Assert.True(Laundry().Single().isClean);
        // The door is shut on a loaded drum and the game killed at once. The next visit must find
        // it open within four seconds, or the laundry would stay locked in.
        town.Tap(Washer).KillAndRestart().Wait(4).Expect(Washer).InState(1);

        // Looks the laundry up anew at each call, so nothing from before a restart is used.
        // Single, which the callers add, also fails if the piece was lost or doubled.
        IEnumerable<IOLaundry> Laundry() => town.Things.OfType<IOLaundry>();
    }

    [Fact]
    public void A_laundry_basket_is_washed_with_all_that_is_in_it()
    {
        using var town = Town.Open(Corridor).Wait(2.5f).Tap(Washer).Wait(0.5f).Tap("laundry-pelican").Settle();
        var basket = town.Stage.Content.FindTemplate("bath/laundry-basket")!.Get<IObject>()!;
        // The basket is made from its template where the mop is and released as if by a hand, so
        // that Settle can bring it to rest.
        town.Scene.Make(basket, town.Find<IObject>("dog-mop").Position).OnReleased();
        var sock = town.Settle().Things.OfType<IOLaundry>().Single();
        town.Drag(sock).Onto("laundry-basket").Settle().Drag("laundry-basket").Onto("raccoon-washer/drum").Settle();
        Assert.False(sock.isClean);
        // The door is open until the tap shuts it. Without the tap first, the wait for state 1
        // would end at once and prove nothing.
        town.Tap(Washer).WaitUntil(() => town.Expect(Washer).InState(1));
        Assert.True(sock.isClean);
    }

    [Fact]
    public void The_lid_of_a_breakfast_shuts_it_from_where_it_lies()
    {
        using var town = Town.Open(Corridor).Wait(2.5f).Tap("breakfast-dome");
        var lid = town.Node("breakfast-dome/lidUp").Get<SpriteRenderer>()!;
        // The finger goes to the middle of the raised lid as drawn, not to the breakfast's own
        // position, so the lid itself must take the touch.
        town.Hand.Press(town.Scene.Camera.ToView(lid.Bounds.Centre)).Lift().Settle().Expect("breakfast-dome").Hides("lidUp");
    }

    [Fact]
    public void The_toy_that_gets_its_tail_comes_down_whole_and_there_is_only_one()
    {
        using var town = Town.Open(Corridor).Wait(2.5f);
        town.Drag("breakfast-dome").Onto("toy-console").Settle().Expect("breakfast-dome").IsWithinReach();
        // The loop below steps one tick at a time, so a single tick with neither the halves nor
        // the whole toy to be seen fails the test.
        town.Drag("dachshund-tail").Over(2690, 735).LetGo().Wait(0.8f).Expect("toy-console").Plays("anim1");
        // Its halves are seen until it is whole.
        for (var whole = town.Node("pull-dachshund"); !whole.Visible; town.Tick()) town.Expect("toy-console").Shows("half");
        town.WaitUntil(() => town.Expect("pull-dachshund").OnTheFloor().IsWithinReach());
        town.Expect("toy-console").Hides("half");
        // Not on its table, where it was made.
        town.Wait(2).KillAndRestart().Expect("pull-dachshund").OnTheFloor();
        town.Expect("toy-console").Hides("half");
        Assert.Equal((1, 0), (town.HowMany("pull-dachshund"), town.HowMany("dachshund-tail")));
        // So a bin gives it back.
        town.Scene.Trash.Dump(town.Find<IObject>("pull-dachshund"));
        // The second that passes first keeps the wait from being met by the toy as it was before
        // it was dumped.
        town.Wait(1).WaitUntil(() => town.Expect("pull-dachshund").IsWithinReach());
    }

    [Fact]
    public void Whoever_leaves_while_the_toy_becomes_whole_finds_it()
    {
        using var town = Town.Open(Corridor).Wait(2.5f);
        // 0.2 seconds after the drop the toy is still being put together. The restart must end
        // with the finished toy alone, neither without it nor with the tail left over.
        town.Drag("dachshund-tail").Onto("toy-console").Wait(0.2f).Restart().Settle().Expect("pull-dachshund").IsWithinReach();
        Assert.Equal((1, 0), (town.HowMany("pull-dachshund"), town.HowMany("dachshund-tail")));
    }

    [Fact]
    public void A_table_bears_what_is_put_on_it_and_a_machine_says_no_to_people()
    {
        using var town = Town.Open(Corridor).Wait(2.5f);
        town.Drag("red-wellingtons").Onto("toy-console/top").Settle().Restart().Expect("red-wellingtons").In("toy-console/top");
        town.Drag("nilufar").Over(3744, 860).LetGo().Heard("wrong");
    }
}
