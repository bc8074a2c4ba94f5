/*
 * Plays in the room workshop/core, which is opened afresh for each test and closed by Dispose. The
 * tests throw and catch balls and tap the drum, then read positions, sounds and the camera.
 */
namespace Wuvi.Tests.Play.Worlds.Workshop;

public sealed class CoreRoomTests : IDisposable
{
    readonly Playtime town = Town.Open("workshop/core");

    public void Dispose() => town.Dispose();

    [Fact]
    public void A_thrown_ball_flies_on_bounces_back_from_the_end_of_the_room_and_comes_to_rest()
    {
        var ball = town.Find<IObject>("bouncy-ball");
        town.Drag(ball).Over(1400, 400).Finger.Slide(-800, 0, 10).Lift();
        // Touching the end is not enough: 0.3 later the ball must have moved away again, which
        // only a bounce does.
        town.WaitUntil(() => ball.Left < 0.01f, "it hits the room's end").Wait(0.3f);
        Assert.True(ball.Left > 1);
        town.Settle().Expect("bouncy-ball").OnTheFloor();
        Assert.InRange(town.Ear.Heard.Count(sound => sound == "ball-bounce"), 4, 14);
    }

    [Fact]
    public void A_touch_catches_a_ball_in_its_flight()
    {
        town.Drag("lazy-ball").Over(1200, 300).Finger.Lift().Wait(0.4f);
        town.Drag("lazy-ball").To(900, 1100).Expect("lazy-ball").At(900, 1100);
    }

    [Fact]
    public void The_drum_shakes_the_room_and_leaves_the_view_as_it_was()
    {
        // Taken after the look to 1500, so that this move is not mistaken for shaking.
        var view = town.Look(1500).Scene.Camera.WorldToView;
        Assert.NotEqual(view, town.Tap(town.Find<IObject>("drum")).Wait(0.4f).Scene.Camera.WorldToView);
        Assert.Equal(view, town.Wait(1).Scene.Camera.WorldToView);
    }
}
