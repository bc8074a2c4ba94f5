/*
 * Plays the third floor of the mall, whose machines mostly run on coins: the candy game, the prize
 * wheel and the racing snail, besides the cake machine, the drum kit and a picture. Pay gets a
 * coin and drops it on a machine, and PlayWithArrows then steers the candy game to its end. Prizes
 * are checked in two ways, by the things that stand in the scene and by the ledger of what was
 * made. Several tests leave in the middle of a run, since the prize has to be there on return.
 */
using Wuvi.Worlds.Mall.ThirdFloor;

namespace Wuvi.Tests.Play.Worlds.Mall;

public sealed class ThirdFloorTests : IDisposable
{
    const string Game = "candy-game/field", Slot = "candy-game/coinSlot", Start = "candy-game/start", Basket = "candy-game/basket";

    /// <summary>
    /// xUnit makes a new instance for each case, so no coin, prize or count of turns passes from
    /// one test to the next.
    /// </summary>
    readonly Playtime town = Town.Open("mall/third-floor").Wait(2.5f);

    CandyCollectionMinigam_MTF Sweets => town.Find<CandyCollectionMinigam_MTF>(Game);

    SpinningWheel_MTF Wheel => town.Find<SpinningWheel_MTF>("prize-wheel");

    public void Dispose() => town.Dispose();

    /// <summary>Fetches a coin from the hippo when there is none, and lets go of it there.</summary>
    Playtime Pay(string machine)
    {
        // A coin lying anywhere in the scene is used first, so the hippo is tapped only when the
        // count is 0. Tests that need a second coin have to tap the hippo themselves.
        if (town.HowMany("game-coin") == 0) town.Tap("coin-hippo/button").WaitUntil(() => town.Expect("game-coin").IsWithinReach());
        return town.Drag("game-coin").Onto(machine);
    }

    /// <summary>
    /// Counts what was made, by prefab id such as "mall/bonbon", and not what is present.
    /// </summary>
    int Won(string thing) => town.Scene.Ledger.Entries.Made.Count(guid => guid == thing);

    int AllSweets() => ((string[])["mall/bonbon", "mall/lollipop", "mall/jelly-bear", "mall/sugar-star"]).Sum(Won);

    /// <summary>Holds the arrow that leads to the lowest sweet, until the game is over.</summary>
    void PlayWithArrows()
    {
        var (basket, hand) = (town.Find<IObject>(Basket), town.Hand);
        string? held = null;
        while (Sweets.gameStart)
        {
            town.Tick();
            // With nothing falling, MinBy yields null and the distance becomes 0, which lets go of
            // the arrow.
            var lowest = Sweets.Node.GetAllBelow<MinigameCandy_MTF>().MinBy(sweet => sweet.Position.Y);
            float way = (lowest?.Position.X ?? basket.MainCollider.Bounds.Centre.X) - basket.MainCollider.Bounds.Centre.X;
            // Within 0.3 of the sweet the basket stands still, so it does not swing to and fro
            // under it. At a distance of -0.5 the left arrow is wanted.
            string? wanted = Math.Abs(way) < 0.3f ? null : way < 0 ? "left" : "right";
            if (wanted == held) continue;
            // The old arrow is let go before the new one is pressed, as one hand does both. An
            // unchanged wish skips this, so the arrow stays held over many ticks.
            if (held != null) hand.Lift();
            if (wanted != null) hand.Press(town.Scene.Camera.ToView(town.Find<IObject>($"candy-game/{wanted}").MainCollider.Bounds.Centre));
            held = wanted;
        }
        if (held != null) hand.Lift();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_catches_every_sweet_gets_four_to_eat_and_they_are_there_tomorrow(bool mouse)
    {
        // Without a coin, the start button only makes the sound for a mistake.
        town.UseMouse(mouse).Tap(Start).Heard("wrong");
        Assert.False(Sweets.gameStart);
        Pay(Slot).Tap(Start);
        PlayWithArrows();
        town.Wait(2).Heard("sweet-won", times: 4);
        Assert.Equal(4, AllSweets());
        foreach (string sweet in (string[])["bonbon", "lollipop", "jelly-bear", "sugar-star"])
            town.Expect(sweet).On("candy-game/tray").IsWithinReach();
        town.Restart().Drag("jelly-bear").Onto("suvi/Mouth_Script").Wait(2).Expect("jelly-bear").IsGone();
        town.Expect("bonbon").On("candy-game/tray");
    }

    [Fact]
    public void Whoever_catches_none_gets_none_and_the_next_coin_begins_anew()
    {
        Pay(Slot).Tap(Start);
        town.Drag(Basket).Over(1240, 620).LetGo();
        // What falls straight into it does not count against the child.
        town.Wait(32);
        Assert.False(Sweets.gameStart);
        // maxCandy falls with each sweet that is missed and may end below zero, so it is cut off
        // at 0. If one sweet lands in the basket by chance and 1 is left, one prize is expected.
        int left = Math.Max(0, Sweets.maxCandy);
        Assert.Equal(left, AllSweets());
        Pay(Slot).Tap(Start);
        Assert.True(Sweets.gameStart);
        // The new game starts with all four again, whatever the last one left.
        Assert.Equal(4, Sweets.maxCandy);
    }

    [Fact]
    public void What_still_falls_when_the_time_is_up_costs_no_life_of_the_next_game()
    {
        int falling = 0;
        while (falling == 0)
        {
            // Keeps a coin in reserve: one pays for this game and the other for the game after the
            // loop. If only one is left, it is moved out of the way and the hippo gives another.
            if (town.HowMany("game-coin") == 1) town.Drag("game-coin").ToAFreeSpot().Tap("coin-hippo/button").Wait(4);
            town.Drag("game-coin").Over(town.Find<IEntity>(Slot)).Finger.Lift();
            town.Tap(town.Find<IObject>(Start)).Wait(0.1f);
            Assert.Single(Sweets.Node.GetAllBelow<MinigameCandy_MTF>());
            // Setting maxCandy back to 4 on each tick keeps the game from ending through missed
            // sweets, so it ends by time. The outer loop plays on until a game stops with
            // something still in the air.
            for (; Sweets.gameStart; Sweets.maxCandy = 4) town.Tick();
            falling = Sweets.Node.GetAllBelow<MinigameCandy_MTF>().Count;
        }
        town.Drag("game-coin").Over(town.Find<IEntity>(Slot)).Finger.Lift();
        town.Tap(town.Find<IObject>(Start)).Wait(0.1f);
        // A single sweet means that those left falling are gone, and none of them can count as
        // missed in the new game.
        Assert.Single(Sweets.Node.GetAllBelow<MinigameCandy_MTF>());
    }

    [Fact]
    public void A_coin_in_the_middle_of_a_game_stays_with_the_child()
    {
        Pay(Slot).Tap(Start).Tap("coin-hippo/button");
        int coins = town.HowMany("game-coin");
        town.Drag("game-coin").Onto(Slot).Heard("wrong");
        Assert.Equal(coins, town.HowMany("game-coin"));
        town.LeaveAndReturn();
        Assert.False(Sweets.gameStart);
        Pay(Slot).Tap(Start);
        Assert.True(Sweets.gameStart);
    }

    [Fact]
    public void The_cake_that_comes_out_is_the_one_in_the_window_when_it_is_done()
    {
        var machine = town.Find<CakeMachiene_MTF>("cake-machine");
        int first = machine.counter;
        for (int i = 0; i < machine.cakes.Count; i++) town.Tap("cake-machine/left");
        // As many taps as there are cakes lead once round and back to the first one.
        Assert.Equal(first, machine.counter);
        // The window is moved on one second into the baking, so the cake at the start and the cake
        // at the end differ. The one showing at the end must be made.
        town.Tap(town.Find<IObject>("cake-machine/go")).Wait(1).Tap(town.Find<IObject>("cake-machine/right")).Wait(3);
        string cake = machine.cakes[machine.counter].Guid;
        Assert.Equal(1, Won(cake));
        Assert.Equal(cake, machine.spawnedCake!.PrefabGuid);

        // Whoever leaves while it bakes finds the cake.
        town.Tap(town.Find<IObject>("cake-machine/go")).GoTo("hotel/lobby").GoTo("mall/third-floor");
        Assert.Equal(2, town.Things.Count(thing => thing.Parent == town.Find<IEntity>("cake-machine/tray")));

        // A small hand that never stops does not fill the room.
        for (int i = 0; i < 14; i++) town.Tap(town.Find<IObject>("cake-machine/go")).Tap(town.Find<IObject>("cake-machine/right"));
        town.Settle();
        // Fourteen rounds of pressing leave just eight fresh things in the scene.
        Assert.Equal(8, town.Things.Count(thing => thing is IOSimple { IsFresh: true }));
    }

    [Fact]
    public void The_wheel_gives_the_toy_under_its_needle_four_times_and_then_is_tired()
    {
        for (int turn = 1; turn <= 5; turn++)
        {
            Pay("prize-wheel").Wait(6);
            var middle = Wheel.Wheel.Position;
            // The toy under the needle is the one above the wheel's centre and within 0.2 of it
            // sideways. Assert.Single also fails if the wheel stops between two toys.
            var under = Wheel.toys.Where(toy => Math.Abs(toy.MainCollider.Bounds.Centre.X - middle.X) < 0.2f && toy.Bottom > middle.Y);
            string prize = Assert.Single(under).InstantiateObject.Guid;
            // Coins are left out because the ledger lists them too. On turn 5 the count stays at
            // 4, as Math.Min says.
            int made = town.Scene.Ledger.Entries.Made.Count(guid => guid != "machines/game-coin");
            Assert.Equal(Math.Min(turn, 4), made);
            if (turn <= 4) Assert.Equal(prize, town.Scene.Ledger.Entries.Made.Last(guid => guid != "machines/game-coin"));
        }
        town.Heard("toucan-snores").Expect("prize-wheel").Shows("bird/asleep");
        town.LeaveAndReturn();
        Pay("prize-wheel").Wait(6);
        // Leaving and returning starts the count anew, so this turn is number 1 and not 6.
        Assert.Equal(1, Wheel.spinningcounter);
    }

    [Fact]
    public void Whoever_leaves_while_the_wheel_turns_finds_the_prize()
    {
        town.Drag("game-coin").Over(3020, 500).Finger.Lift();
        town.Wait(0.5f).GoTo("hotel/lobby").GoTo("mall/third-floor");
        Assert.Single(town.Things, thing => thing.Parent == town.Find<IEntity>("prize-wheel/tray"));
        town.Restart();
        // The prize handed over on return must not be given again by the restart.
        Assert.Single(town.Things, thing => thing.Parent == town.Find<IEntity>("prize-wheel/tray"));
    }

    [Fact]
    public void Nothing_that_lies_in_a_tray_hides_what_comes_next()
    {
        // Two coins that a game under way refuses, and a prize that is fetched at the next visit while another is there.
        Pay(Slot).Tap(Start).Tap("coin-hippo/button");
        // FindAll makes a list of its own, so the coins can be dragged without disturbing the
        // loop.
        foreach (var coin in town.Things.FindAll(thing => thing.Name == "game-coin")) town.Drag(coin).Onto(Slot);
        AssertSideBySide("candy-game/tray", 2);
        Pay("prize-wheel").Wait(6);
        Pay("prize-wheel").Wait(0.5f).GoTo("hotel/lobby").GoTo("mall/third-floor");
        AssertSideBySide("prize-wheel/tray", 2);

        void AssertSideBySide(string tray, int count)
        {
            var there = town.Things.Where(thing => thing.Parent == town.Find<IEntity>(tray)).OrderBy(thing => thing.Left).ToList();
            Assert.Equal(count, there.Count);
            // Sorted from left to right, each thing may reach at most 0.2 into the next: a right
            // edge at 5.1 passes when the next begins at 5.0.
            Assert.All(there.Zip(there.Skip(1)), pair => Assert.True(pair.First.Right < pair.Second.Left + 0.2f));
        }
    }

    [Fact]
    public void The_snail_races_with_whoever_sits_on_it_and_the_drummer_plays_until_she_leaves()
    {
        // The snail also runs with nobody on it. Nine seconds let that race end before Melisande
        // sits down and the second coin is used.
        town.Tap("coin-hippo/button").Drag("game-coin").Onto("racing-snail/seat").Heard("snail-race").Wait(9);
        town.Drag("melisande").Onto("racing-snail/seat").Expect("melisande").In("racing-snail/seat");
        town.Drag("game-coin").To(4620, 800).Heard("snail-race").Expect("racing-snail").Plays("anim1");
        town.WaitUntil(() => town.Expect("racing-snail").Plays("anim0"));

        town.Drag("melisande").Onto("drum-kit/stool").Heard("drum-solo").Expect("melisande").In("drum-kit/stool");
        // After the same nine seconds the drummer still plays, while the snail stops by herself.
        // Only taking Melisande away ends it.
        town.Wait(9).Expect("drum-kit/stool").Plays("anim1");
        town.Restart().Expect("melisande").In("drum-kit/stool");
        town.Drag("bonifaz").Onto("drum-kit/stool").Expect("melisande").In("drum-kit/stool");
        town.Expect("bonifaz").OnTheFloor().IsWithinReach();
        town.Drag("melisande").ToAFreeSpot().Expect("drum-kit/stool").Plays("anim0");
    }

    [Fact]
    public void Somebody_else_looks_out_of_the_picture_for_a_moment()
    {
        var picture = town.Find<SpriteRenderer>("odd-picture/picture");
        var own = picture.sprite;
        town.Tap(town.Find<IObject>("odd-picture/picture")).Wait(0.2f);
        Assert.NotEqual(own, picture.sprite);
        // The second tap comes while the other face is showing. The picture must still find its
        // way back to its own sprite and not keep the borrowed one.
        town.Tap(town.Find<IObject>("odd-picture/picture")).WaitUntil(() => Assert.Equal(own, picture.sprite));
    }
}
