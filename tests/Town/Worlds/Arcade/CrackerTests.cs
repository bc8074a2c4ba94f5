/*
 * Plays the catching game of the cracker stall and checks its clock, score and steering, and the
 * bucket of caught crackers it leaves at the fairground. The panel tests open with AtThePanel and
 * press play. Catch then steers the basket until the score is reached, while NextCracker hands
 * over one falling cracker to watch. Games are ended in several ways, by the close button, by
 * going back or by a restart, because the prize has to survive each of them.
 */
using Wuvi.Kit.Panels;
using Wuvi.Worlds.Arcade;

namespace Wuvi.Tests.Play.Worlds.Arcade;

public class CrackerTests
{
    const string Timer = "cracker-panel/timerText", Score = "cracker-panel/currentScoreTopText", Basket = "cracker-panel/collector";

    static Playtime AtThePanel(bool mouse = false) => Town.Open("arcade/fairground").UseMouse(mouse).Wait(2).Tap("cracker-stall");

    static Cracker_MiniGame NextCracker(Playtime town)
    {
        float top = town.Find<CrackerMiniGame>("cracker-panel").MiniGameCollider.Bounds.Top;
        // Only a cracker less than 1.2 below the top of the box will do, so that the caller has
        // most of its fall left to act in.
        Cracker_MiniGame? Fresh() => town.Scene.Objects.OfType<Cracker_MiniGame>().FirstOrDefault(one => one.Position.Y > top - 1.2f);
        town.WaitUntil(() => Fresh() != null, "a cracker falls");
        return Fresh()!;
    }

    /// <summary>Always follows the lowest cracker, and lets go as soon as it has so many.</summary>
    static Playtime Catch(Playtime town, int count)
    {
        var finger = town.Drag(Basket).Finger;
        return town.WaitUntil(() =>
        {
            // Only X follows the cracker, and with none in the air the finger stays where it is.
            if (town.Scene.Objects.OfType<Cracker_MiniGame>().MinBy(one => one.Position.Y) is { } lowest)
                town.Stage.Pointers.Move(finger.Id, finger.Position.SetX(town.Scene.Camera.ToView(lowest.Position.AsVector2()).X));
            return town.Find<Label>(Score).Number == count;
        }, $"{count} are caught").Hand.Lift();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_caught_stands_in_a_bucket_when_the_panel_has_left_and_is_there_tomorrow(bool mouse)
    {
        using var town = AtThePanel(mouse);
        town.Expect(Timer).Reads("20");
        town.Click("playBtn").Expect(Timer).Reads("19");
        Catch(town, 3).Heard("bubble-pop", times: 3);
        town.Click("close-button").Heard("win", times: 1).Expect("cracker-bucket").OnTheFloor().IsWithinReach();
        // The ledger has one entry for each cracker made, so three caught must give exactly three.
        Assert.Equal(3, town.Scene.Ledger.Entries.Made.Count(guid => guid == "arcade/cracker"));
        Assert.Equal(3, town.Restart().Find<IOBasket>("cracker-bucket").Child.Count);
    }

    [Fact]
    public void The_next_game_begins_afresh_and_its_bucket_stands_beside_the_first()
    {
        using var town = Catch(AtThePanel().Click("playBtn"), 1).GoBack().Tap("cracker-stall");
        town.Expect(Timer).Reads("20");
        town.Expect(Score).Reads("0");
        Catch(town.Click("playBtn"), 2).Town.OnBack();
        var buckets = town.Tick(5).Restart().Things.OfType<IOBasket>().Where(thing => thing.Name == "cracker-bucket").ToList();
        // Sorted by content, so the check does not depend on the order in which the buckets are
        // listed.
        Assert.Equal([1, 2], buckets.Select(bucket => bucket.Child.Count).Order());
        Assert.False(buckets[0].IsOverlapAABB(buckets[1]));
    }

    [Fact]
    public void Eight_buckets_have_places_of_their_own_and_then_the_oldest_that_nobody_has_touched_makes_room()
    {
        using var town = AtThePanel();
        // Ten games give ten buckets. The first is moved by hand and so counts as touched. The
        // other nine share eight places, so the oldest of them goes, which leaves 1 + 8 = 9.
        for (int game = 0; game < 10; game++)
        {
            if (game > 0) town.Tap("cracker-stall");
            Catch(town.Click("playBtn"), 1).GoBack();
            if (game == 0) town.Drag("cracker-bucket").ToAFreeSpot();
        }
        var buckets = town.Things.FindAll(thing => thing.Name == "cracker-bucket");
        Assert.Equal(9, buckets.Count);
        Assert.All(buckets, bucket => Assert.NotNull(town.TryReach(bucket, toCarry: true)));
    }

    [Fact]
    public void Whoever_closes_the_window_in_the_middle_of_a_game_finds_the_catch_in_a_bucket()
    {
        using var town = Catch(AtThePanel().Click("playBtn"), 2);
        // The second visit shows that a catch already turned into a bucket is neither lost nor
        // paid out again.
        for (int visit = 0; visit < 2; visit++) Assert.Equal(2, town.Restart().Find<IOBasket>("cracker-bucket").Child.Count);
        Assert.Equal(1, town.HowMany("cracker-bucket"));
    }

    [Fact]
    public void The_prize_of_a_game_that_the_escape_key_has_ended_survives_a_power_cut()
    {
        using var town = Catch(AtThePanel().Click("playBtn"), 2).Wait(2);
        town.Town.OnBack();
        // Nothing here calls Save, so the game itself must have stored the bucket within the 3
        // seconds before the kill.
        Assert.Equal(2, town.Wait(3).KillAndRestart().Find<IOBasket>("cracker-bucket").Child.Count);
    }

    [Fact]
    public void After_twenty_seconds_nothing_falls_any_more_a_restart_has_all_its_time_and_no_catch_gives_no_bucket()
    {
        using var town = AtThePanel().Click("playBtn");
        // The 22 seconds outlast the 20 on the clock, so the last crackers have gone as well.
        town.Wait(22).Heard("win", times: 1).Expect(Timer).Reads("0");
        Assert.Empty(town.Scene.Objects.OfType<Cracker_MiniGame>());
        town.Click("restartBtn").Expect(Timer).Reads("19");
        // Waits only until a cracker falls, to show that the new game is running. None is caught,
        // so going back must leave no bucket.
        NextCracker(town);
        town.GoBack().Expect("cracker-bucket").IsGone();
    }

    [Fact]
    public void A_cracker_that_meets_the_baskets_side_falls_on()
    {
        using var town = AtThePanel().Click("playBtn");
        // Evaluated from left to right: the finger holds the basket before the wait for a cracker
        // begins, so it can move away at once.
        var (basket, finger, cracker) = (town.Find<Collector>(Basket), town.Drag(Basket).Finger, NextCracker(town));
        float x = town.Scene.Camera.ToView(cracker.Position.AsVector2()).X;
        // Steps aside by 260 towards the middle: a cracker at 1200 sends the basket to 940, one at
        // 900 sends it to 1160.
        finger.MoveTo(new(x + (x > 1024 ? -260 : 260), 300), 5);
        town.WaitUntil(() => cracker.Top < basket.Top - 0.3f, "it is below the rim");
        // Slides the basket back sideways into a cracker that is already below its rim. They now
        // overlap, yet the cracker must not count as caught.
        finger.MoveTo(new(x, 300)).Rest(0.1f);
        // The score may rise, for others come in from above.
        Assert.True(basket.IsOverlapAABB(cracker) && cracker.IsLive);
    }

    [Fact]
    public void The_arrows_steer_the_basket_under_a_cracker_and_never_out_of_the_box()
    {
        using var town = AtThePanel().Click("playBtn");
        var (basket, cracker) = (town.Find<Collector>(Basket), NextCracker(town));
        string arrow = cracker.Position.X < basket.Position.X ? "leftTrigger" : "rightTrigger";
        town.Hand.Press(town.Find<HoldButton>($"cracker-panel/{arrow}").CentreInView);
        town.WaitUntil(() => Math.Abs(cracker.Position.X - basket.Position.X) < 0.2f, "it is below").Hand.Lift();
        town.WaitUntil(() => !cracker.IsLive, "it is gone").Expect(Score).Reads("1");
        town.Hand.Press(town.Find<HoldButton>("cracker-panel/leftTrigger").CentreInView).Rest(3);
        // The basket's position, not its side, is what stops at the left edge of the box.
        Assert.Equal(basket.miniGame!.MiniGameCollider.Bounds.Left, basket.Position.X, 0.001f);
    }

    [Fact]
    public void A_press_anywhere_in_the_box_brings_the_basket_and_no_save_finds_half_a_prize()
    {
        using var town = AtThePanel().Click("playBtn");
        // Presses the empty box and not the basket, which has to come to the finger by itself.
        town.Hand.Press(new Vector2(700, 400)).Rest(1);
        Assert.Equal(700, town.Scene.Camera.ToView(town.Find<Collector>(Basket).Position.AsVector2()).X, 5f);
        Catch(town.Hand.Lift().Wait(0.5f), 3).Town.OnBack();
        // Saves as soon as the bucket exists, when it might still be half filled. After the kill
        // only what was saved is left, and that must be all three.
        town.WaitUntil(() => town.HowMany("cracker-bucket") == 1, "the bucket is there").Scene.Save();
        Assert.Equal(3, town.KillAndRestart().Find<IOBasket>("cracker-bucket").Child.Count);
    }

    [Fact]
    public void A_tapped_cracker_leaps_up_and_bursts_on_the_floor()
    {
        using var town = Town.Open("arcade/fairground").Wait(2.5f);
        town.Tap("cracker").Heard("cracker-pop", times: 1).Expect("cracker").IsGone();
    }

    [Fact]
    public void A_cracker_can_be_put_down_but_dropped_from_the_air_it_bursts_for_good()
    {
        using var town = Town.Open("arcade/fairground").Wait(2);
        town.Drag("cracker").ToAFreeSpot().Expect("cracker").OnTheFloor();
        town.Drag("cracker").To(4800, 750).Heard("cracker-pop", times: 1).Expect("cracker").IsGone();
        // The cracker belongs to the room from the start, so its loss must be recorded for it to
        // stay away after the restart.
        Assert.Equal(["arcade/cracker"], town.Scene.Ledger.Entries.UsedUp);
        town.Restart().Expect("cracker").IsGone();
    }
}
