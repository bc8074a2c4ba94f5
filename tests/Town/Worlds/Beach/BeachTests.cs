/*
 * Plays the beach: a pelican that kicks balls, a jet boat with seats, a sand castle, an umbrella
 * and the change of day and night. The room is opened anew for every test and disposed of after
 * it. Feed and Work bundle the gestures for the pelican and the castle with the wait that follows;
 * the other tests drag and tap directly. Restart checks what lasts until the next session.
 */
using Wuvi.Worlds.Beach;

namespace Wuvi.Tests.Play.Worlds.Beach;

public sealed class BeachTests : IDisposable
{
    readonly Playtime town = Town.Open("beach/beach").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_pelican_flings_a_ball_over_the_beach_and_takes_the_next_when_that_has_landed()
    {
        Feed("ball-rainbow").Heard("pelican-kick");
        var ball = town.Find<Ball_GS>("ball-rainbow");
        Assert.True(ball.Position.Y > 0, "it flies high");
        // The first ball is still in the air, so the pelican must not kick the second. It does so
        // once the first has no shooter, lies still and a second has passed.
        Feed("ball-melon").Heard("pelican-kick", times: 0);
        town.WaitUntil(() => ball.ballShooter.Value == null && !ball.IsMoving, "it has landed").Expect("ball-rainbow").OnTheFloor();
        town.Wait(1);
        Feed("ball-melon").Heard("pelican-kick");

        // Left in mid-flight, it lies on the sand.
        town.KillAndRestart().Expect("ball-melon").OnTheFloor();
    }

    [Fact]
    public void Who_sits_on_the_blanket_giggles_when_tapped_and_keeps_the_legs_on_the_ground_also_tomorrow()
    {
        town.Drag("kimi").Onto("beach-blanket").Tap("kimi").Heard("giggle").Wait(2).Expect("kimi").Plays("beach/on-blanket");
        town.Restart().Wait(1).Expect("kimi").Plays("beach/on-blanket");
    }

    [Fact]
    public void The_jet_boat_stays_on_the_sea_with_all_on_board_and_looks_where_it_goes()
    {
        var boat = town.Drag("kimi").Onto("jet-boat/seat1").Find<Jetboat_Beach>("jet-boat");
        town.Drag("jet-boat").Over(2000, 300).LetGo();
        Assert.False(boat.isPointingRight);
        // The boat may be stopped exactly at the left and upper edge of the water, where Contains
        // could fail. The point is therefore taken 0.01 to the right and below.
        Assert.True(boat.water.coll.Bounds.Contains(boat.Position.AsVector2() + new Vector2(0.01f, -0.01f)), "it neither flies nor lands");
        var place = boat.Position;
        town.Expect("kimi").In("jet-boat/seat1");

        boat = town.Restart().Find<Jetboat_Beach>("jet-boat");
        Assert.Equal(place.X, boat.Position.X, 0.05f);
        town.Expect("kimi").In("jet-boat/seat1");

        // Also on its way back.
        foreach (float x in new[] { 5800, 5000 }) town.Drag("jet-boat").Over(x, 300).LetGo();
        // The boat went to 5800 and then back to 5000, so it last moved left and must still look
        // left after the restart.
        Assert.False(town.Restart().Find<Jetboat_Beach>("jet-boat").isPointingRight);
    }

    [Fact]
    public void Whoever_is_let_go_low_before_the_jet_boat_sits_in_it_and_a_bather_behind_it_can_be_taken()
    {
        town.UseMouse().Drag("kimi").To(4650, 1060).Expect("kimi").In("jet-boat/seat2");
        town.Drag("kimi").To(4200, 1000).Expect("kimi").In("sea/water");
        town.Drag("jet-boat").Over(4200, 1010).LetGo();
        town.Expect("kimi").IsWithinReach();
    }

    [Fact]
    public void Whoever_is_let_go_on_a_taken_seat_of_the_jet_boat_gets_the_next_and_the_last_swims_beside_it()
    {
        string[] crew = ["kimi", "dario", "ottilie", "moana-liv"];
        // All four are dropped on the first seat. Four distinct chairs as parents show that the
        // later ones were passed on to a free one.
        foreach (string sailor in crew) town.Drag(sailor).Onto("jet-boat/seat1");
        Assert.Equal(4, crew.Select(sailor => town.Find<IObject>(sailor).Parent).OfType<IOChair>().Distinct().Count());
        // With the four seats taken, the fifth lands in the water and must not overlap the boat.
        town.OpenDrawer().Look(4500).Take("luca").To(4500, 900).ShutDrawer().Expect("luca").In("sea/water");
        Assert.False(town.Find<IObject>("luca").IsOverlapAABB(town.Find<IObject>("jet-boat")));
    }

    [Fact]
    public void Balls_that_are_let_go_at_one_place_in_the_sea_are_all_seen()
    {
        IObject[] balls = [.. ((string[])["ball-melon", "ball-rainbow", "ball-puffer"]).Select(town.Find<IObject>)];
        foreach (var ball in balls) town.Drag(ball).To(4100, 1000).Expect(ball.Name).In("sea/water");
        // Every pair is compared, so no ball may cover another though all were let go at one
        // point.
        foreach (var ball in balls) Assert.DoesNotContain(balls, other => other != ball && other.IsOverlapAABB(ball));
    }

    [Theory]
    [InlineData("umbrella", "dario/LHand_Script", false)]
    [InlineData("umbrella", "dario/LHand_Script", true)]
    [InlineData("ball-melon", "dario/LHand_Script", false)]
    [InlineData("ball-melon", "dario/LHand_Script", true)]
    [InlineData("ball-melon", "ottilie/RHand_Script", false)]
    public void What_is_held_to_a_hand_above_the_blanket_does_not_fall_onto_that(string thing, string hand, bool mouse)
    {
        town.UseMouse(mouse).Drag(thing).Onto(hand).Expect(thing).In(hand);
    }

    [Fact]
    public void A_sand_castle_grows_stays_overnight_and_crumbles()
    {
        Work("spade", 1).Expect("sand-castle").Shows("wall");
        Assert.False(Castle.castleformed);
        // The bucket takes away what the spade builds, but half a second is too little to bring
        // down the wall.
        Work("bucket", 0.5f).Expect("sand-castle").Shows("wall");
        Work("spade", 1.6f).Expect("sand-castle").Shows("keep");
        Assert.True(Castle.castleformed);

        // A mere touch changes nothing, and neither does a night.
        Work("spade", 0.2f).Restart().Expect("sand-castle").Shows("keep");
        Assert.True(Castle.castleformed);
        Work("bucket", 1);
        Work("spade", 0.5f);
        Work("bucket", 1.4f).Expect("sand-castle").Hides("keep");
        Assert.False(Castle.castleformed);
        Work("spade", 2.6f).Expect("sand-castle").Shows("flag");
    }

    [Fact]
    public void A_castle_remembers_how_long_was_dug_and_a_bucket_wins_over_a_spade()
    {
        town.Drag("ball-melon").To(2390, 1030).Expect("ball-melon").IsWithinReach();
        Work("spade", 2).Restart();
        // Two seconds before the restart and 0.6 after it make a finished castle; 0.6 alone would
        // not, as one second gives no more than the wall.
        Work("spade", 0.6f);
        Assert.True(Castle.castleformed);
        Work("bucket", 1.5f).Restart();
        Work("bucket", 0.8f).Expect("sand-castle").Hides("wall");
        Assert.False(Castle.castleformed);

        Work("spade", 2.6f);
        var spade = town.Drag("sand-castle/spade", finger: 1).HoldOver("sand-castle", 0.3f);
        // Both tools are over the castle at once for half a second, then the bucket stays for two
        // more seconds after the spade is let go.
        var bucket = town.Drag("sand-castle/bucket", finger: 2).HoldOver("sand-castle", 0.5f);
        spade.LetGo().Wait(2);
        bucket.LetGo().Expect("sand-castle").Hides("wall");
    }

    [Fact]
    public void An_umbrella_opens_in_a_hand_and_a_tap_shuts_it()
    {
        town.Drag("umbrella").Onto("kimi/RHand_Script").Expect("umbrella").Shows("open");
        town.Restart().Expect("umbrella").Shows("open");
        town.Tap("umbrella").Expect("umbrella").Shows("closed");
        // The tap has not gone on to her.
        Assert.False(town.Scene.gameplay.palette!.animationSelector.selector.IsVisible);
    }

    [Fact]
    public void An_open_umbrella_has_the_finger_wherever_it_is_seen_also_before_a_hat()
    {
        town.Drag("umbrella").Onto("kimi/RHand_Script").Restart();
        var umbrella = town.Find<IObject>("umbrella");
        float top = SpriteRenderer.InkBelow(umbrella.Node)!.Value.Top;
        // Three points across the open umbrella, 0.9 below its top, must meet it first. The check
        // after this sets the limit: kimi's mouth still belongs to her.
        foreach (float aside in (float[])[-1.1f, 0, 1.1f]) Assert.Same(umbrella, MetAt(new(umbrella.Position.X + aside, top - 0.9f)));
        Assert.Equal("kimi", MetAt(town.Find<IEntity>("kimi/Mouth_Script").MainCollider.Bounds.Centre).Name);

        // The first listener in the list is taken as the one that gets the touch.
        IObject MetAt(Vector2 point) => town.Scene.iInputSystem!.OverlappingListeners(point).First();
    }

    [Fact]
    public void Night_lights_every_lantern_and_day_puts_them_out()
    {
        town.Tap("sun-moon-switch").Expect("lanterns1").InState(1);
        town.Expect("lanterns2").InState(1);
        town.Wait(2).Restart().Expect("night-sky").Shows("night");
        town.Tap("sun-moon-switch").WaitUntil(() => town.Expect("night-sky").Hides("night")).Expect("lanterns1").InState(0);
    }

    /// <summary>Half a second later the ball is in the air.</summary>
    Playtime Feed(string ball)
    {
        town.Drag(ball).Over(town.Find<IEntity>("ball-pelican")).Finger.Lift();
        return town.Wait(0.5f);
    }

    /// <summary>
    /// Fetched anew on each read, because a restart often lies between two checks.
    /// </summary>
    SandCastle Castle => town.Find<SandCastle>("sand-castle");

    /// <summary>
    /// The seconds are the time the tool works, on which the castle's stage depends; the 0.6
    /// afterwards let it settle before a check.
    /// </summary>
    Playtime Work(string tool, float seconds) => town.Drag($"sand-castle/{tool}").HoldOver("sand-castle", seconds).LetGo().Wait(0.6f);
}
