/*
 * Plays the hotel's attic room: the pipe puzzle on the laptop that opens the desk, the locker with
 * its code, and the palm. Each test opens its own town with using, so it is closed even when a
 * check fails. Laptop states run through the puzzle tests: 0 is shut, 1 is playing and 2 is won.
 * The tests restart or kill the town at awkward moments to see which state is kept.
 */
using Wuvi.Kit.Codes;
using Wuvi.Worlds.Hotel.AtticRoom;

namespace Wuvi.Tests.Play.Worlds.Hotel;

public class AtticRoomTests
{
    const string Attic = "hotel/attic-room", Laptop = "pipe-laptop", Den = "kite-desk/door", Locker = "kite-locker", Palm = "coconut-palm";

    /// <summary>
    /// Looks among inactive nodes too, so the game is found even while its panel is hidden.
    /// </summary>
    static IOPipePuzzleManager Game(Playtime town) => town.Scene.Node.GetBelow<IOPipePuzzleManager>(includeInactive: true)!;

    /// <summary>
    /// Needs the laptop open. It taps a pipe until it is right, three times at most, and leaves one
    /// that is right already, since another tap could turn it away.
    /// </summary>
    static void TurnAll(Playtime town)
    {
        foreach (var pipe in Game(town).pipes)
            for (int taps = 0; taps < 3 && !pipe.isCorrectlyPlaced; taps++) town.Tap($"pipe-panel/{pipe.Name}").Wait(0.2f);
    }

    [Fact]
    public void When_all_pipes_are_right_the_flower_drinks_and_the_desk_opens_for_good()
    {
        using var town = Town.Open(Attic).Wait(2.5f);
        town.Tap(Den).Wait(0.5f).Expect(Den).InState(0);
        town.Tap(Laptop).Wait(1).Expect(Laptop).InState(1);
        TurnAll(town);
        // One more tap after the win must turn nothing: all nine pipes still count as right below.
        town.Heard("water-runs").Tap("pipe-panel/pipe1").Wait(5.5f).Heard("flower-wakes").Expect(Laptop).InState(2);
        Assert.Equal(9, Game(town).correclyPlacedPipes);
        town.Expect(Den).InState(1);
        town.Drag("glow-jar").ToAFreeSpot().Settle();
        town.Restart().Expect(Laptop).InState(2);
        town.Tap(Den).Wait(1).Expect(Den).InState(1);
    }

    [Fact]
    public void Whoever_leaves_while_the_flower_drinks_has_won()
    {
        using var town = Town.Open(Attic).Wait(2.5f).Tap(Laptop).Wait(1);
        TurnAll(town);
        // Restarts without waiting after the last pipe, so the win has to count before the flower
        // has finished.
        town.Restart().Expect(Laptop).InState(2);
        town.Tap(Den).Wait(1).Expect("glow-jar").IsWithinReach();
    }

    [Fact]
    public void A_game_that_is_put_away_shuts_the_laptop_and_begins_anew()
    {
        using var town = Town.Open(Attic).Wait(2.5f);
        town.Tap(Laptop).Wait(1).Tap("pipe-panel/close").Wait(1).Expect(Laptop).InState(0);
        town.Tap(Laptop).Wait(1).GoBack().Wait(1).Expect(Laptop).InState(0);
        town.Tap(Laptop).Wait(1).Expect(Laptop).InState(1);
        // Compares the running count with a fresh one over the pipes, which would show up anything
        // left over from the two games put away before.
        Assert.Equal(Game(town).pipes.Count(pipe => pipe.isCorrectlyPlaced), Game(town).correclyPlacedPipes);
        town.KillAndRestart().Expect(Laptop).InState(0);
    }

    [Fact]
    public void The_locker_opens_for_the_code_on_the_poster_and_for_no_other()
    {
        using var town = Town.Open(Attic).Wait(2.5f);
        var locker = town.Find<IOKeypadLocker>(Locker);
        town.Tap(Locker).Wait(1).Tap(Locker).Wait(1).Tap(Locker).Wait(1).Tap("kite-poster").Wait(1).Expect("kite-poster").InState(1);
        // A wrong code goes first, to show that the check key alone does not open the locker.
        Type("1");
        Assert.False(locker.isVaultOpen);
        Type(town.Find<IOSecretCode>("kite-poster").code.ToString());
        Assert.True(locker.isVaultOpen);
        town.Wait(1.5f).Drag("kite-bee").ToAFreeSpot().Settle().Expect("kite-bee").OnTheFloor();
        town.Restart();
        Assert.True(town.Find<IOKeypadLocker>(Locker).isVaultOpen);
        // A tap shuts the open locker, and that is kept over a restart just as the open state was.
        town.Tap(Locker).Wait(1).Restart();
        Assert.False(town.Find<IOKeypadLocker>(Locker).isVaultOpen);

        void Type(string code)
        {
            // Each character picks its own key: '4' taps "kite-keypad/key4".
            foreach (char digit in code) town.Tap($"kite-keypad/key{digit}");
            town.Tap("kite-keypad/check").Wait(2.5f);
        }
    }

    [Fact]
    public void The_palm_is_still_two_seconds_after_the_last_tap()
    {
        using var town = Town.Open(Attic).Wait(2.5f);
        town.Tap(Palm).Wait(0.5f).Tap(Palm).Heard("bushbaby").Expect(Palm).InState(2).Shows("peeper");
        town.Tap(Palm).Expect(Palm).InState(1).Plays("anim1");
        // Nobody taps any more, so the palm has to return to state 0 and hide the peeper by
        // itself.
        town.WaitUntil(() => town.Expect(Palm).InState(0).Hides("peeper"));
    }
}
