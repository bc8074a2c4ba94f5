/*
 * Plays through the playground as a child would, by dragging, tapping and waiting, and then checks
 * what the scene shows. xUnit builds a new instance for each test, so each starts with a freshly
 * opened town, which Dispose closes again. AssertRally and AssertHangsInside hold the checks that
 * have to be true several times in one test, mostly before and after a restart. They look their
 * objects up anew at each call, so they also serve for the scene that a restart has loaded.
 */
using Wuvi.Characters;
using Wuvi.Worlds.Playground;

namespace Wuvi.Tests.Play.Worlds.Playground;

public sealed class PlaygroundTests : IDisposable
{
    readonly Playtime town = Town.Open("playground/playground").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void The_ball_flies_between_the_rackets_of_two_players_until_one_of_them_has_none()
    {
        // Anywhere on a half will do, also with the feet on its floor; and a racket may be let go anywhere on a player.
        town.Drag("ilvy").To(4560, 1080).Drag("taro").To(4760, 960);
        // Only ilvy holds a racket now, so after two seconds there is still no ball to be seen.
        town.Drag("racket-tomato").Onto("ilvy").Wait(2);
        Assert.False(IsBallSeen());
        // One half is for one player.
        town.Drag("wilmo").Onto("tennis-court/left").Expect("wilmo").OnTheFloor();

        town.Drag("racket-denim").Onto("taro/LHand_Script");
        AssertRally();
        // Over keeps the racket in the finger. His hand is empty from that moment, and the ball
        // has to be gone before anything is let go.
        var racket = town.Drag("racket-denim").Over(5000, 700);
        Assert.False(IsBallSeen());
        // Wherever it is let go on him, he takes it into the hand that is nearer to the net.
        racket.LetGo().Drag("racket-denim").Onto("taro").Expect("racket-denim").In("taro/LHand_Script");
        AssertRally();
        town.Restart();
        AssertRally();
        // Let go high up, he comes down with his racket.
        town.Drag("taro").To(5220, 600);
        AssertRally();
        town.Drag("taro").ToAFreeSpot();
        Assert.False(IsBallSeen());
    }

    [Fact]
    public void For_a_racket_a_player_with_full_hands_lets_one_thing_fall()
    {
        // Both hands must be full first, or the racket would simply go into the free one and
        // nothing would have to fall.
        town.Drag("tennis-ball").Onto("ilvy").Drag("star-ball").Onto("ilvy/RHand_Script");
        town.Drag("racket-denim").Onto("ilvy").Expect("racket-denim").In("ilvy/LHand_Script");
        town.Expect("tennis-ball").OnTheFloor().IsWithinReach();
        town.Expect("star-ball").In("ilvy/RHand_Script");
    }

    [Fact]
    public void Balls_are_seen_in_their_bath_and_none_hides_another()
    {
        foreach (string ball in (string[])["star-ball", "foam-ball"]) town.Drag(ball).ToAFreeSpot().Drag(ball).Onto("ball-bath/pit");
        float rim = town.Find<SpriteRenderer>("ball-bath/front").Bounds.Top;
        foreach (string ball in (string[])["star-ball", "foam-ball"])
        {
            town.Expect(ball).In("ball-bath/pit").IsWithinReach();
            // The top of the ball must stand out above the front wall of the bath, or it would lie
            // in the pit unseen.
            Assert.True(town.Find<IObject>(ball).Top > rim, ball);
        }
    }

    [Fact]
    public void Posters_hang_open_inside_the_frame_and_are_rolled_up_anywhere_else()
    {
        // Half of it would hang outside.
        town.Drag("poster-cake").To(720, 690).Expect("poster-cake").In("poster-board/board").Shows("sheet").Hides("roll");
        town.Drag("poster-boat").ToAFreeSpot().Expect("poster-boat").OnTheFloor().Hides("sheet").Shows("roll");
        // A tap takes it off and pins it on again, just there.
        var place = town.Find<IObject>("poster-kite").Position.AsVector2();
        town.Tap("poster-kite");
        Assert.InRange(Vector2.Distance(place, town.Find<IObject>("poster-kite").Position.AsVector2()), 0, 0.02f);

        // Taken by its corner, the roll comes to the finger.
        var owl = town.Find<IObject>("poster-owl");
        // The point lies 0.1 inside the upper right corner of the touch area, so that the press
        // surely meets the poster.
        var corner = owl.TouchCollider.Bounds.Max - new Vector2(0.1f);
        var finger = town.Finger(2).Press(town.Scene.Camera.ToView(corner)).Slide(0, 200, 20).Rest(0.6f);
        // Checked while the finger is still down: the rolled-up poster must lie under it, though
        // it was taken at its outermost corner.
        Assert.InRange(town.Scene.Camera.ViewToWorld(finger.Position).X, owl.Left, owl.Right);
        finger.Lift().Settle();

        AssertHangsInside();
        var story = town.Story();
        town.Restart().AssertStoryIs(story);
        AssertHangsInside();
    }

    [Fact]
    public void A_tap_on_the_skater_sends_her_off_with_a_trick_and_never_out_of_sight()
    {
        var zuri = town.Find<CharacterBehaviour>("zuri");
        for (int ride = 0; ride < 4; ride++)
        {
            // Read before the tap, since the ride is measured from here. It must be 5 to 7 units
            // long, and Abs lets it go either way.
            float x = zuri.Position.X;
            town.Finger(2).Press(town.Scene.Camera.ToView(zuri.MainCollider.Bounds.Centre)).Lift();
            town.WaitUntil(() => Assert.StartsWith("stunt_", town.Find<CharacterBehaviour>("zuri").animator.CurrentClip));
            town.Wait(4).Expect("zuri").In("rolling-board").IsWithinReach();
            Assert.InRange(Math.Abs(zuri.Position.X - x), 5, 7);
        }
    }

    bool IsBallSeen() => town.Find<TennisGame>("tennis-court").ball.Visible;

    /// <summary>
    /// Needs a racket on both halves. The ball has to reach the left racket, the right one and the
    /// left one again, which proves a flight there and back and not just a ball that is shown.
    /// </summary>
    void AssertRally()
    {
        var game = town.Wait(2).Find<TennisGame>("tennis-court");
        Assert.True(IsBallSeen());
        town.Wait(3).Heard("tennis-pock");
        foreach (var court in new[] { game.leftCourt, game.rightCourt, game.leftCourt })
            town.WaitUntil(() => Vector2.Distance(game.ball.Position.AsVector2(), court.racket!.hitPoint.Position.AsVector2()) < 0.3f,
                "the ball meets the racket");
    }

    void AssertHangsInside()
    {
        var board = town.Find<PosterBoard>("poster-board/board").MainCollider.Bounds;
        foreach (string name in (string[])["poster-cake", "poster-kite", "poster-owl"])
        {
            town.Expect(name).In("poster-board/board").Shows("sheet");
            var box = town.Find<IObject>(name).TouchCollider.Bounds;
            // Max and Min clamp the corners of the poster to the board, so both distances are 0
            // when it hangs inside. With a left edge at 1.0 and the board beginning at 1.5, the
            // first distance would be at least 0.5 and the check would fail.
            Assert.True(Vector2.Distance(box.Min, Vector2.Max(box.Min, board.Min))
                + Vector2.Distance(box.Max, Vector2.Min(box.Max, board.Max)) < 0.01f, name);
        }
    }
}
