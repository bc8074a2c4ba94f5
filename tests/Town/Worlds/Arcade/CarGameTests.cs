/*
 * Plays the car game from coin to ticket to present, and checks what a win, a crash and an early
 * exit do to the coin. Start pays and waits for the road, and Steer finds a way through the four
 * lists of enemies and drives it with a held finger. Game, Road and Prize are looked up at each
 * use, so they stay valid after a restart. PayInto also serves other tests of this namespace.
 */
using Wuvi.Worlds.Arcade;

namespace Wuvi.Tests.Play.Worlds.Arcade;

static class ArcadeMoney
{
    /// <summary>With a coin that lies about, or else with one that the card fetches.</summary>
    public static Playtime PayInto(this Playtime town, string slot)
    {
        if (town.HowMany("game-coin") == 0) town.Drag("coin-card").HoldOver("token-machine", 3).LetGo();
        return town.Drag("game-coin").Onto(slot);
    }
}

public sealed class CarGameTests : IDisposable
{
    const string Cabinet = "car-cabinet", Counter = "prize-counter/stage";

    readonly Playtime town = Town.Open("arcade/hall").Wait(2.5f);

    IOCarGame Game => town.Find<IOCarGame>(Cabinet);

    IOCar_MiniGame Road => Game.miniGameRef.Value!;

    IObject? Prize => town.Find<IOTicketPlacer>(Counter).tickect;

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_gets_through_the_traffic_wins_a_ticket_and_a_present_for_it(bool mouse)
    {
        town.UseMouse(mouse);
        Start();
        Steer();
        Assert.True(Road.isGameCompleted);
        town.Heard("win").WaitUntil(() => town.Expect(Cabinet).Plays("anim2"));
        town.Wait(2).Heard("ticket-creeps");
        var ticket = Game.ticketSlot.Thing!;
        Assert.Null(Game.slot.coin);

        town.Restart().Drag(Game.ticketSlot.Thing!).Onto(Counter).Wait(1).Drag(Prize!).ToAFreeSpot().Wait(3);
        Assert.Null(Prize);
        town.Drag("newest prize-ticket").Onto(Counter).WaitUntil(() => town.Heard("prize-puff"));
        // The counter's one field holds first the ticket and then the present, so the type tells
        // whether the exchange has taken place.
        Assert.IsNotType<IOGameTickect>(Prize);
        string present = Prize!.PrefabGuid;
        town.Drag("prize-ticket").Onto(Counter).Heard("wrong").Restart();
        Assert.Equal(present, Prize?.PrefabGuid);
        town.Drag(Prize!).ToAFreeSpot().Drag("prize-ticket").Onto(Counter).Wait(3);
        Assert.NotNull(Prize);
    }

    [Fact]
    public void Whoever_bumps_into_a_car_has_lost_and_meets_other_cars_next_time()
    {
        Start();
        var first = Road;
        // Kept as text, so it stays the same even if the next game refills the list.
        string traffic = string.Join(' ', first.enemy1);
        town.WaitUntil(() => first.isGameOver, "the car bumps into another").Heard("car-bump").Wait(3);
        Assert.Null(Game.ticketSlot.Thing);
        town.Tap(Cabinet).Heard("wrong").Wait(2);
        Assert.False(Road.IsPlaying);
        Start();
        Assert.NotEqual(traffic, string.Join(' ', Road.enemy1));
    }

    [Fact]
    public void A_road_that_is_put_away_comes_back_whenever_it_is_paid_for()
    {
        Pay();
        town.Tap(Game).Wait(0.2f).Tap(Game).Wait(0.6f).GoBack().Wait(2);
        Assert.NotNull(Game.slot.coin);
        // Nothing is paid here: the coin left in the slot is good for this game too.
        town.Tap(Cabinet).WaitUntil(() => Road.IsPlaying, "the game begins").GoBack().Wait(2);
        Assert.NotNull(Game.slot.coin);
        town.Tap(Cabinet).WaitUntil(() => Road.IsPlaying, "the game begins again").LeaveAndReturn();
        Start();
    }

    void Pay() => town.PayInto(Cabinet + "/slot").Heard("coins");

    void Start()
    {
        Pay();
        town.Tap(Cabinet).WaitUntil(() => Road.IsPlaying, "the game begins");
    }

    /// <summary>Looks ahead and changes lanes where there is room beside the car.</summary>
    void Steer()
    {
        var road = Road;
        List<int>[] lanes = [road.enemy1, road.enemy2, road.enemy3, road.enemy4];
        Node[] starts = [road.spawnPos1, road.spawnPos2, road.spawnPos3, road.spawnPos4];
        // Lanes outside 0 to 3 count as blocked, slots past the end of a list as free.
        bool IsFree(int lane, int slot) => lane is >= 0 and < 4 && lanes[lane].ElementAtOrDefault(slot) == 0;
        bool LeadsOn(int lane, int slot) => IsFree(lane, slot) && (slot == 48 || Next(lane, slot) != null);
        // With the slot that LeadsOn has checked, this makes a free square of two lanes by two
        // slots. From lane 1 to 2 at slot 10, both lanes must be free at 10 and 11.
        bool CanChange(int lane, int next, int slot) => IsFree(lane, slot + 1) && IsFree(next, slot) && IsFree(next, slot + 1);
        // Gives the lane for the following slot, staying in lane if possible, or null at a dead
        // end. The elements are int? because the default of int would be 0, a real lane.
        int? Next(int lane, int slot) => ((int?[])[lane, lane - 1, lane + 1])
            .Where(next => next == lane || CanChange(lane, next!.Value, slot))
            .FirstOrDefault(next => LeadsOn(next!.Value, slot + 1));
        int lane = Enumerable.Range(0, 4).First(first => LeadsOn(first, 0)), reached = 0;

        Vector2 Place() => town.Scene.Camera.ToView(new(road.player.Position.X, starts[lane].Position.Y));
        var finger = town.Hand.Press(Place());
        for (; !road.isGameOver; town.Tick())
        {
            // Counts how many slots of 2.4 have come past the car: level with the start and with
            // the parent at -4.8, that is 2.
            float slot = (road.player.Position.X - starts[0].Position.X - road.enemyParent.LocalPosition.X) / 2.4f;
            // Aims for the next whole slot, so 2.1 already gives the lane for slot 3. The search
            // ends at slot 48, and asking beyond it could recurse without end.
            for (; reached < slot && reached < 48; reached++) lane = Next(lane, reached)!.Value;
            town.Stage.Pointers.Move(finger.Id, Place());
        }
        finger.Lift();
    }
}
