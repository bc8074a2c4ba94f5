/*
 * Plays air hockey in a room described by a JSON text, where the cabinet and the panel with the
 * table point to each other by node path. Start pays and begins a game, Play leads the striker
 * with one held finger, and the tests read score, goal and IsPlaying from the table. They check
 * what becomes of the coin, and of the duck behind the front, when a game is won, lost, left or
 * cut off.
 */
using Wuvi.Kit.Machines.Vending;
using Wuvi.Worlds.Arcade;

namespace Wuvi.Tests.Play.Worlds.Arcade;

public sealed class AirHockeyTests
{
    /// <summary>
    /// There are two coins because one test pays a second time after its first coin has been used
    /// up.
    /// </summary>
    const string Room = """
        "fixed": [{ "is": "arcade/air-hockey", "at": [1000, 905],
                    "nodes": { "face": { "IOGameStart": { "game": "/hockey-panel/table" } } } },
                  { "is": "arcade/hockey-panel", "at": [1000, 0],
                    "nodes": { "table": { "IOAirHockeyGame": { "hockeyGame": "/air-hockey/face" } } } }],
        "things": [{ "is": "machines/game-coin", "at": [300, 1060] }, { "id": "second", "is": "machines/game-coin", "at": [500, 1060] },
                   { "is": "toys/duck", "in": "air-hockey/shelf" }],
        "people": [{ "is": "people/mia", "at": [1700, 1100] }]
        """;

    static Playtime Start(bool mouse = false)
    {
        var town = Fixtures.OpenRoom(Room).UseMouse(mouse).Wait(2.5f);
        // Tapped before any coin is in, to show that an unpaid tap starts no game.
        town.Tap("air-hockey/face").Wait(1);
        Assert.False(Table(town).IsPlaying);
        return town.Drag("game-coin").Onto("air-hockey/slot").Tap("air-hockey/face").Wait(1);
    }

    static IOAirHockeyGame Table(Playtime town) => town.Find<IOAirHockeyGame>("hockey-panel/table");

    /// <summary>Follows whichever puck is nearest, as a child does, until there are so many hits.</summary>
    static void Play(Playtime town, int hits)
    {
        var table = Table(town);
        var finger = town.Hand.Press(new Vector2(700, 600));
        town.WaitUntil(() =>
        {
            // Pucks level with the striker or to its left have passed it, so the next one to meet
            // is the one with the smallest X of the rest.
            var next = table.Node.All<Balls>().Where(puck => puck.Node.Position.X > table.player.Position.X)
                .MinBy(puck => puck.Node.Position.X);
            if (next != null) town.Stage.Pointers.Move(finger.Id, new(700, town.Scene.Camera.ToView(next.Node.Position.AsVector2()).Y));
            // The wait also ends when the game is over, so the caller has to check the score
            // itself.
            return table.score >= hits || !table.IsPlaying;
        }, "the game goes on");
        finger.Lift();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Six_hits_and_three_goals_open_the_front_and_it_is_open_tomorrow(bool mouse)
    {
        using var town = Start(mouse);
        town.Expect("duck").IsShutAway();
        Play(town, 6);
        Assert.Equal(6, Table(town).score);
        town.Heard("puck-star").WaitUntil(() => !Table(town).IsPlaying, "the pucks get past an idle striker").Wait(6);
        // Read again because an idle striker may still hit a puck after the sixth. With 7 hits the
        // display reads 07.
        int hits = Table(town).score;
        town.Expect("air-hockey/score").Reads($"0{hits}");
        Assert.Null(town.Find<IOCoinSlot>("air-hockey").coin);
        town.Expect("duck").IsWithinReach();
        town.Restart().Wait(1).Expect("duck").IsWithinReach();
        // Shut in, she would be gone until somebody has won again.
        town.Drag("mia").Onto("air-hockey/shelf").Expect("mia").OnTheFloor();
        town.Tap("air-hockey/handle").WaitUntil(() => town.Expect("duck").IsShutAway());
        town.Restart().Wait(1).Expect("duck").IsShutAway();
    }

    [Fact]
    public void Who_does_nothing_loses_and_who_leaves_keeps_the_coin()
    {
        using var town = Start();
        town.WaitUntil(() => Table(town).goal == 1, "a goal").GoBack().Wait(1);
        Assert.NotNull(town.Find<IOCoinSlot>("air-hockey").coin);
        town.Tap("air-hockey/face").Wait(1);
        // The goal from before the break no longer counts, so the loop below can wait for goals 1,
        // 2 and 3 afresh.
        Assert.Equal((0, 0), (Table(town).score, Table(town).goal));
        for (int lost = 1; lost <= 3; lost++) town.WaitUntil(() => Table(town).goal >= lost, $"goal {lost}");
        town.Wait(6);
        Assert.Null(town.Find<IOCoinSlot>("air-hockey").coin);
        // An idle striker is lucky now and then.
        if (Table(town).score < 6) town.Expect("duck").IsShutAway();
    }

    [Fact]
    public void The_striker_stays_with_the_first_finger_when_a_second_comes_and_goes()
    {
        using var town = Start();
        var (first, palm) = (town.Hand.Press(new Vector2(700, 600)), new Vector2(900, 400));
        // Pointer 7 stands for a second finger that comes and goes while the first stays down. Had
        // the striker followed it, it would end near 400 and not 750.
        town.Stage.Pointers.Press(7, palm);
        town.Wait(0.2f).Stage.Pointers.Release(7, palm);
        town.Tick().Stage.Pointers.Move(first.Id, new(700, 750));
        town.Wait(1);
        Assert.Equal(750, town.Scene.Camera.ToView(Table(town).player.Position.AsVector2()).Y, 5f);
    }

    [Fact]
    public void A_day_that_ends_in_the_middle_of_a_game_leaves_no_machine_dead()
    {
        using var town = Start();
        town.WaitUntil(() => Table(town).score + Table(town).goal == 1, "a puck").KillAndRestart().Wait(2.5f);
        // After a kill the coin is gone from the slot, unlike after going back, so the second coin
        // can be paid in.
        Assert.Null(town.Find<IOCoinSlot>("air-hockey").coin);
        town.Drag("game-coin").Onto("air-hockey/slot").Tap("air-hockey/face").Wait(1);
        Assert.True(Table(town).IsPlaying);
    }
}
