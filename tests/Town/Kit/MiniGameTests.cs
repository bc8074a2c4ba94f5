/*
 * Runs mini games in a room with one small machine, "test/game", which `OpenRoom` writes from two
 * pieces of text: the settings of its controller and its nodes. The tests collect callbacks in a
 * list or string and compare the whole sequence at the end, so a call too many, one missing or one
 * out of order fails alike.
 */
using Wuvi.Kit.Panels;
using Wuvi.Palette;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Play.Kit;

public class MiniGameTests
{
    /// <summary>
    /// The nodes a game gets unless a test brings its own: an input system with only a left and an
    /// up button beneath it.
    /// </summary>
    const string Arrows = """
        "arrows": { "MiniGameInputSystem": {} },
        "leftTrigger": { "under": "arrows", "at": [200, 400], "sprite": "kit/game-buttons#left", "HoldButton": {} },
        "upTrigger": { "under": "arrows", "at": [500, 400], "sprite": "kit/game-buttons#up", "HoldButton": {} }
        """;

    /// <summary>
    /// With two dollar signs only double braces insert a value, so the single ones remain plain
    /// JSON.
    /// </summary>
    static Playtime OpenRoom(string controller = "", string nodes = Arrows) => Fixtures.OpenRoom(
        """ "fixed": [{ "is": "test/game", "at": [1024, 600] }] """,
        ("test/game.json", $$"""
            { "drawing": "machines/boat-panel", "MiniGameController": { {{controller}} },
              "MiniGame": { "MiniGameName": "Boats", "gameOverSFX": "win" }, "nodes": { {{nodes}} } }
            """)).Wait(2);

    [Fact]
    public void Without_a_play_button_it_starts_as_it_shows_and_ends_once_for_each_start()
    {
        using var town = OpenRoom();
        var (game, told) = (town.Find<MiniGame>("game"), new List<string>());
        game.GameInitCallBack += () => told.Add("init");
        game.GameStartCallBack += () => told.Add("start");
        game.GameOverCallBack += () => told.Add($"over {game.IsGameOver}");
        game.GameResetCallBack += () => told.Add("reset");
        town.Find<GamePanel>("game").Open();
        town.Settle();
        game.IsGameOver = true;
        // Setting it a second time must tell nobody. "over False" shows that the callback runs
        // before the property reads true.
        game.IsGameOver = true;
        game.Reset();
        town.Tick();
        game.IsGameOver = true;
        Assert.Equal(["init", "start", "over False", "reset", "start", "over False"], told);
        town.Heard("win", times: 2);
    }

    [Fact]
    public void The_high_score_is_kept_under_the_games_name()
    {
        using var town = OpenRoom();
        Assert.Equal(0, town.Find<MiniGame>("game").HighScore);
        town.Find<MiniGame>("game").HighScore = 7;
        // The key is the `MiniGameName` followed by "_HIGHSCORE", so renaming a game loses its
        // score.
        Assert.Equal((7, 7), (town.Restart().Find<MiniGame>("game").HighScore, town.Town.Preferences.GetInt("Boats_HIGHSCORE", 0)));
    }

    [Fact]
    public void Either_operation_slides_to_the_other_marker_in_a_second_and_none_interrupts_a_slide()
    {
        using var town = OpenRoom(nodes: """ "startTransform": { "at": [-1300, 436] }, "endTransform": { "at": [806, 436] } """);
        var (controller, told) = (town.Find<MiniGameController>("game"), new List<string>());
        controller.OnGameStarted += () => told.Add("in");
        controller.OnGameEnded += () => told.Add("out");
        controller.EndGame();
        town.Wait(0.9f);
        // After 0.9 s the slide is still under way, so this call is dropped. At 1.1 s the game has
        // arrived where the first call sent it.
        controller.StartGame();
        Assert.Empty(told);
        Assert.Equal(1124, SceneLayout.ToDrawing(town.Wait(0.2f).Node("game").Position.AsVector2()).X, 0.1f);
        // Telling the controller that it is outside makes the next slide go in once more. What is
        // reported depends on the direction, not on the method: `EndGame` gave the first "in", and
        // the last `StartGame` gives "out".
        controller.IsInsideScene = false;
        controller.StartGame();
        town.Settle();
        controller.StartGame();
        town.Settle().Expect("game").Hides("body");
        Assert.Equal(["in", "in", "out"], told);
    }

    [Fact]
    public void Arrows_report_in_every_tick_while_a_finger_is_on_them_and_none_sticks_over_the_end_of_a_game()
    {
        using var town = OpenRoom(""" "simulateTap": true """);
        var (game, arrows, told) = (town.Find<MiniGame>("game"), town.Find<MiniGameInputSystem>("game"), "");
        arrows.leftPressedCallback += () => told += "<";
        arrows.upPressedCallback += () => told += "^";
        town.Hand.Press(arrows.leftTrigger!.CentreInView).MoveTo(arrows.upTrigger!.CentreInView);
        town.Finger(1).Press(arrows.leftTrigger.CentreInView).Lift();
        game.IsGameOver = true;
        town.Tick(5).Hand.Lift();
        game.Reset();
        town.Tick(5);
        // Left alone, up alone, both while the second finger is down, then up alone. The five
        // ticks after the end and the five after the reset add nothing.
        Assert.Equal("<^<^^", told);
    }
}
