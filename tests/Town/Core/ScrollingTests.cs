/*
 * Checks how far the view of a room moves when the wallpaper is pulled or flung, when something is
 * carried to the side, and when the scene moves the camera itself. xUnit makes a new instance for
 * each test, so the town is opened afresh and disposed afterwards, and no view position leaks into
 * the next test. LookingAt runs against the finger: a slide by -400 adds 400.
 */
namespace Wuvi.Tests.Play.Core;

public sealed class ScrollingTests : IDisposable
{
    /// <summary>
    /// Middle serves twice: as the place of the view when the town opens, and as its distance from
    /// the right end when it can go no further.
    /// </summary>
    const float Wallpaper = 250, Middle = 1024;

    readonly Playtime town = Town.Open(Fixtures.Kitchen);

    float RoomEnd => town.Scene.Get<Collider>()!.Bounds.Right * Units.PerWorldUnit;

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_room_follows_the_finger_and_stays_when_the_finger_has_rested()
    {
        // The rest before the lift takes the speed out, so no glide is added to 1024 + 400 = 1424.
        town.Hand.Press(1330, Wallpaper).Slide(-400, 30).Rest(0.2f).Lift().Wait(1);
        Assert.Equal(Middle + 400, town.LookingAt, 0.1);
    }

    [Fact]
    public void Let_go_in_motion_it_glides_on_and_a_hard_fling_stops_where_the_room_ends()
    {
        town.Hand.Press(1330, Wallpaper).Slide(-200, 0).Lift().Wait(3);
        // 200 pulled and 20 / 0.05 = 400 glided make 1624.
        Assert.Equal(Middle + 200 + 20 / 0.05f, town.LookingAt, 5.0);
        town.Look(Middle).Hand.Press(1330, Wallpaper).Slide(-1200, 0, ticks: 6).Lift().Wait(3);
        Assert.Equal(RoomEnd - Middle, town.LookingAt, 0.1);
    }

    [Fact]
    public void Pulled_past_its_end_it_follows_the_moment_the_finger_turns_back()
    {
        // The 600 beyond the end are forgotten. Had they to be worked off first, the 100 back
        // would leave the view at 1024 instead of 1124.
        town.Hand.Press(1330, Wallpaper).Slide(600, 0).Slide(-100, 0);
        Assert.Equal(Middle + 100, town.LookingAt, 0.1);
    }

    [Theory]
    [InlineData(60, false)]
    [InlineData(6, true)]
    public void Only_a_hard_pull_sets_the_curtains_swinging(int ticks, bool swings)
    {
        // The way is the same and only the speed differs: about 7 a tick in 60 ticks, about 67 in
        // 6.
        town.Hand.Press(1330, Wallpaper).Slide(-400, 0, ticks);
        Assert.Equal(swings, Math.Abs(town.Node("window/curtainLeft").Flourish.Turn) > 1);
    }

    [Fact]
    public void What_is_outside_the_window_goes_along_the_more_the_farther_it_is()
    {
        float[] Places() => [.. new[] { "window/far", "window/near", "window/body" }.Select(part => town.Node(part).Position.X)];
        float[] before = Places();
        town.Look(Middle + 1000);
        Assert.Equal([2.4f, 1.6f, 0], Places().Zip(before, (now, then) => MathF.Round(now - then, 2)));
    }

    [Fact]
    public void A_wrist_resting_on_the_wallpaper_disturbs_neither_pulling_nor_carrying()
    {
        town.Finger(0).Press(100, Wallpaper);
        // The first 20 do not count, so 320 slid give 300.
        town.Finger(1).Press(1330, Wallpaper).Slide(-20, 0, 1).Slide(-300, 0).Rest(0.2f).Lift();
        Assert.Equal(Middle + 300, town.LookingAt, 0.1);
        town.Drag("ball", finger: 1).To(3500, 1140).Expect("ball").At(3500, 1140);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-30)]
    public void With_one_finger_on_the_wallpaper_a_ball_at_the_edge_takes_the_view_to_the_end_of_the_room_and_no_further(float slip)
    {
        var resting = town.Finger(0).Press(1330, Wallpaper).Slide(slip, 0);
        var carrying = town.Drag("ball", finger: 1).Finger.MoveTo(new(2030, 700), 20);
        // The ups and downs cancel out, so the finger stays at the side while 400 ticks pass.
        for (int wiggle = 0; wiggle < 400; wiggle++) carrying.Slide(0, wiggle % 2 == 0 ? 5 : -5, 1);
        Assert.Equal(RoomEnd - Middle, town.LookingAt, 0.1);
        carrying.Lift();
        resting.Slide(40, 0).Rest(0.2f).Lift();
        Assert.Equal(RoomEnd - Middle - 40, town.LookingAt, 0.1);
    }

    [Fact]
    public void What_is_lifted_near_the_side_leaves_the_room_where_it_is_until_it_is_taken_on()
    {
        town.Drag("ball").To(2900, 960).Look(2000);
        var finger =
            town.Hand.Press(town.Scene.Camera.ToView(town.Find<IObject>("ball").MainCollider.Bounds.Centre)).Slide(0, -500, 30).Rest(0.5f);
        Assert.True(town.Find<IObject>("ball").IsSelected);
        float before = town.LookingAt;
        Assert.Equal(2000, before, 0.1);
        // At 2900 the ball is 900 right of the view's centre. Lifting it straight up moves
        // nothing; only going further outwards does.
        finger.Slide(60, 0).Rest(0.3f);
        Assert.True(town.LookingAt > before + 50);
    }

    [Fact]
    public void The_view_is_where_it_was_left_also_after_a_restart()
    {
        town.Look(2500).GoTo(Fixtures.Balcony).GoBack();
        Assert.Equal(2500, town.LookingAt, 0.1);
        Assert.Equal(2500, town.Restart().LookingAt, 0.1);
    }

    [Fact]
    public void Pans_arrive_and_a_quake_passes_without_keeping_hold_of_anything()
    {
        town.Scene.StartPanning();
        Assert.True(town.Tick(2).LookingAt > 2900);
        Assert.Equal(Middle, town.Wait(2).LookingAt, 0.1);

        var carrying = town.Drag("ball").Over(700, 1000);
        town.Scene.EarthQuake(1, 0.5f);
        Assert.True(town.Tick(5).Scene.Camera.orthographicSize < Camera.NormalSize);
        // The quake strikes while the ball is held, so letting go afterwards shows that neither
        // zoom nor grip remains.
        carrying.LetGo().Wait(1).Expect("ball").OnTheFloor();
        Assert.Equal((Camera.NormalSize, false), (town.Scene.Camera.orthographicSize, town.Find<IObject>("ball").IsSelected));
    }

    [Fact]
    public void In_a_room_with_two_levels_a_flick_changes_the_level()
    {
        using var tower =
            Fixtures.OpenRoom(""" "InteractiveSystem": { "multilevelCameraTracks": [10, 0] }, "IOScrollingObject": { "lockY": false } """);
        tower.Hand.Press(1000, 300).Slide(0, 300).Lift().Wait(2);
        Assert.Equal(10, tower.Scene.CameraPosition.Y, 0.01);
        // At 5 a tick this is no flick, and the view returns to the level it came from.
        tower.Hand.Press(1000, 800).Slide(0, -300, ticks: 60).Lift().Wait(2);
        Assert.Equal(10, tower.Scene.CameraPosition.Y, 0.01);
    }
}
