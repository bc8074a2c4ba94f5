/*
 * Plays football and basketball on the pitch, and checks the stand, the mat and the cool box
 * around them. The town field is opened anew for each test, as xUnit makes a new instance every
 * time, and Dispose closes it. A shot goes through AwaitBall, which waits until a player has a
 * ball, and then through taps that fix first the aim and then the power. Finger 2 does the tapping
 * in the play areas.
 */
using Wuvi.Characters;
using Wuvi.Kit.Toys;
using Wuvi.Worlds.Playground;

namespace Wuvi.Tests.Play.Worlds.Playground;

public sealed class PitchTests : IDisposable
{
    readonly Playtime town = Town.Open("playground/pitch").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData("football-game", 0, 1, true)]
    [InlineData("football-game", 0.9f, 0.1f, false)]
    [InlineData("basketball-game", 0.5f, 0.64f, true)]
    [InlineData("basketball-game", 0.5f, 0, false)]
    public void Two_taps_on_the_player_fix_aim_and_power(string game, float aim, float power, bool scores)
    {
        town.Drag("gesine").Onto("stand/seat4").Drag("noam").Onto(game);
        var (area, ball) = (town.Find<PlayArea_MiniGame>(game), AwaitBall());
        string board = game == "football-game" ? "red-board" : "sun-board";
        // The aim is a share of the arrow's swing: for football 0 means 180 degrees and 0.9 means
        // 139.5, for basketball 0.5 means 57.5. The tap comes within 2 degrees of that.
        var (least, most) = game == "football-game" ? (180, 135) : (50, 65);
        TapOnPlayerWhen(() => area.aimTransform.Visible && Math.Abs(area.aimTransform.LocalTurn - float.Lerp(least, most, aim)) < 2);
        TapOnPlayerWhen(() => Math.Abs(area.powerbar.fill - power) < 0.02f);
        // One more tap right after the shot; the score must still be what aim and power earned.
        TapOnPlayerWhen(() => true);
        town.WaitUntil(() => ball.Node.IsDestroyed, "the ball has come to rest");

        town.Heard("cheer", times: scores ? 1 : 0).Expect($"{board}/scoreText").Reads(scores ? "1" : "0");
        Assert.NotSame(ball, AwaitBall());
    }

    /// <summary>
    /// The seeded Random gives the same pauses in each run. Of 90 shots, 22 to 45 may go in, as 90
    /// / 4 is cut down to 22.
    /// </summary>
    [Theory]
    [InlineData("football-game")]
    [InlineData("basketball-game")]
    public void About_one_in_three_shots_of_a_child_who_just_taps_goes_in(string game)
    {
        const int Shots = 90;
        var area = town.Drag("noam").Onto(game).Find<PlayArea_MiniGame>(game);
        var (chance, goals) = (new Random(5), 0);
        for (int shot = 0; shot < Shots; shot++)
        {
            var ball = AwaitBall();
            // Each shot has a new ball, so the counter is attached again every time.
            ball.OnGoalSuccedded += () => goals++;
            town.Wait(0.6f + 2 * chance.NextSingle()).Tap(area).Wait(0.1f + 2 * chance.NextSingle()).Tap(area);
            town.WaitUntil(() => ball.Node.IsDestroyed, "the ball has come to rest");
        }
        Assert.InRange(goals, Shots / 4, Shots / 2);
    }

    [Fact]
    public void The_players_mark_is_seen_as_long_as_somebody_is_carried_about()
    {
        bool IsSeen() => town.Find<PlayArea_MiniGame>("football-game").footSpriteRenderer.tint.A > 0;
        var noam = town.Drag("noam").Over(town.LookingAt, 500);
        // A second finger taps elsewhere while noam is still held, and that must not hide the
        // mark.
        town.Finger(1).Press(300, 300).Lift().Wait(0.2f);
        Assert.True(IsSeen());
        noam.LetGo();
        Assert.False(IsSeen());
    }

    [Fact]
    public void The_ball_belongs_to_the_player()
    {
        // Only one can play, and with a full hand there is another one.
        town.Drag("rattle").Onto("gesine/LHand_Script").Drag("gesine").Onto("basketball-game").Wait(1)
            .Expect("rattle").In("gesine/LHand_Script");
        // The rattle fills the left hand, so the ball goes to the right one.
        Assert.Equal("RHand_Script", AwaitBall("basketball-game").Parent?.Name);
        town.Drag("okan").Onto("basketball-game").Expect("okan").OnTheFloor();

        town.Restart().Expect("gesine").In("basketball-game");
        Assert.Equal(2, town.Wait(2).Scene.Node.All<PlayArea_Ball>().Count());
        town.Drag("gesine").To(3300, 1000);
        // Once both players are taken from their places, their balls go too.
        town.Drag("noam").ToAFreeSpot();
        Assert.Empty(town.Wait(2).Scene.Node.All<PlayArea_Ball>());
    }

    [Theory]
    [InlineData("football-game")]
    [InlineData("basketball-game")]
    public void A_finger_that_pulls_at_the_players_ball_shoots_it_and_leaves_the_room_where_it_is(string game)
    {
        town.Drag("noam").Onto(game).Wait(1);
        var (ball, view) = (AwaitBall(game == "football-game" ? "" : game), town.Scene.CameraPosition);
        // The ball's place is worked out again for each pull. After two pulls it must have left
        // the hand, without the room having scrolled.
        for (int pull = 0; pull < 2; pull++)
        {
            town.Finger(2).Press(town.Scene.Camera.ToView(ball.MainCollider.Bounds.Centre)).Slide(-300, -40, 20).Lift();
            town.Wait(0.5f);
        }
        Assert.Equal(view, town.Scene.CameraPosition);
        Assert.Null(ball.Parent);
        Assert.False(town.Find<PlayArea_MiniGame>(game).aimTransform.Visible);
    }

    [Fact]
    public void A_tap_on_the_ball_in_the_hand_fixes_the_aim_and_the_next_one_throws()
    {
        var area = town.Drag("gesine").Onto("basketball-game").Find<PlayArea_MiniGame>("basketball-game");
        var ball = AwaitBall("basketball-game");
        town.WaitUntil(() => area.aimTransform.Visible, "the arrow swings");
        TapOnBall();
        // The first tap leaves the ball in the hand and sets the power bar filling; the second one
        // throws.
        Assert.NotNull(ball.Parent);
        Assert.True(area.powerbar.fill > 0);
        TapOnBall();
        Assert.Null(ball.Parent);

        void TapOnBall()
        {
            town.Finger(2).Press(town.Scene.Camera.ToView(ball.MainCollider.Bounds.Centre)).Lift();
            town.Wait(0.3f);
        }
    }

    [Theory]
    [InlineData("momo", "football-game")]
    [InlineData("muck", "basketball-game")]
    public void Small_ones_are_told_that_they_cannot_play_yet(string who, string game)
    {
        // The zero shows that taking the little one out of the drawer was not refused, so the one
        // refusal comes from the game.
        town.OpenDrawer().Take(who).ToAFreeSpot().ShutDrawer().Settle().Heard("wrong", times: 0);
        town.Drag(who).Onto(game).Heard("wrong", times: 1).Expect(who).OnTheFloor();
    }

    [Theory]
    [InlineData("football", 380, 800, "red-board")]
    [InlineData("basketball", 4206, 380, "sun-board")]
    public void A_ball_carried_in_by_hand_counts_and_the_stand_cheers(string ball, float x, float y, string board)
    {
        town.Drag(ball).To(x, y).Heard("cheer", times: 1).Expect($"{board}/scoreText").Reads("1");
        // No ball may be left hanging in a goal or basket, or in a hand.
        Assert.All(town.Things.OfType<IOBall>(), one => Assert.Null(one.Parent));
        Assert.StartsWith("playground/cheering", town.Find<CharacterBehaviour>("undine").animator.CurrentClip);
        town.Restart().Expect($"{board}/scoreText").Reads("1");
    }

    /// <summary>
    /// With an empty name any ball will do; any other name asks for a basketball. The ball is
    /// looked up again after the wait, so the caller gets the one that is there now.
    /// </summary>
    PlayArea_Ball AwaitBall(string game = "")
    {
        PlayArea_Ball? Ball() => town.Scene.Node.All<PlayArea_Ball>().FirstOrDefault(ball => game == "" || ball is PlayArea_BasketBall);
        return town.WaitUntil(() => Ball() != null, "there is a ball").Scene is null ? null! : Ball()!;
    }

    /// <summary>
    /// Taps noam, so it serves tests in which he is the player. The tap follows at once when the
    /// condition holds, because arrow and bar keep moving.
    /// </summary>
    void TapOnPlayerWhen(Func<bool> isRight)
    {
        var player = town.WaitUntil(isRight, "the right moment").Find<CharacterBehaviour>("noam");
        town.Finger(2).Press(town.Scene.Camera.ToView(player.MainCollider.Bounds.Centre)).Lift();
    }

    [Fact]
    public void Who_is_let_go_with_her_shoes_anywhere_on_the_star_cheers_there()
    {
        // Tries the heights 1080, 1115 and 1150. She is first taken to 2300, so that each round
        // starts away from the mat.
        for (int y = 1080; y <= 1150; y += 35)
            town.Drag("undine").To(2300, 960).Drag("undine").To(2520, y).Wait(1).Expect("undine").In("cheer-mat/fan");
    }

    [Fact]
    public void A_ball_that_somebody_does_not_take_lies_before_her()
    {
        var (ball, player) = (town.Find<IObject>("basketball"), town.Find<IObject>("gesine"));
        town.Drag("basketball").Over(player).LetGo().Wait(3);
        // A smaller Z is nearer to the viewer, so the ball is not hidden behind her.
        Assert.True(ball.Position.Z < player.Position.Z);
    }

    [Fact]
    public void The_cool_box_shuts_at_a_tap_on_its_front_and_not_at_one_between_what_lies_in_it()
    {
        var box = town.Tap("cool-box/lid").Find<IObject>("cool-box/lid");
        // A tap 0.4 below the rim lands among the contents and leaves the box open; at 1.2 it
        // meets the front and shuts it.
        Tap(-0.4f);
        town.Expect("cool-box/lid").InState(1);
        Tap(-1.2f);
        town.Expect("cool-box/lid").InState(0);

        void Tap(float belowRim) => town.Hand.Press(town.Scene.Camera.ToView(new(box.Node.Position.X, box.Top + belowRim))).Lift().Settle();
    }
}
