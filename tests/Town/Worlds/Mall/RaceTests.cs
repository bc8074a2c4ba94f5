/*
 * Drives the arcade race on the mall's first floor, once with a player that dodges and wins, and
 * once with a finger that never steers. Start taps the cabinet and waits for the race to run,
 * after which Steer holds one finger down and moves it from lane to lane until the race ends. The
 * tests share the town field, which xUnit creates anew for each case.
 */
using Wuvi.Worlds.Mall.FirstFloor;

namespace Wuvi.Tests.Play.Mall;

public sealed class RaceTests : IDisposable
{
    readonly Playtime town = Town.Open("mall/first-floor").Wait(2.5f);

    MiniGameManager_MF Race => town.Find<ArcadeMinigame_MF>("race-cabinet").gameManager.Value!;

    public void Dispose() => town.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leads_the_car_past_all_others_wins(bool mouse)
    {
        town.UseMouse(mouse);
        Start();
        Steer();
        town.Heard("win");
        Assert.True(Race.WonPanel.ActiveSelf);
        town.Wait(4);
        Start();
    }

    [Fact]
    public void Whoever_does_not_steer_bumps_into_another_and_may_try_again()
    {
        Start();
        town.WaitUntil(() => !Race.IsRunning, "a car comes in the middle lane").Heard("race-bump");
        Assert.True(Race.LosePanel.ActiveSelf);
        town.Wait(4);
        Start();
        town.GoBack().Wait(3);
        Assert.False(Race.IsRunning);
        Start();
    }

    void Start() => town.Tap("race-cabinet").WaitUntil(() => Race.IsRunning, "the race begins");

    /// <summary>From lane to lane, to where the next car is farthest, and never against one that is beside the own.</summary>
    void Steer()
    {
        const float Beside = 1.7f;
        var car = Race.player;
        float[] lanes = [.. Race.spwnPositions.Select(place => place.Position.Y)];
        int lane = 1;
        var finger = town.Hand.Press(InView(car.Position.Y));
        for (; Race.IsRunning; town.Tick())
        {
            // A new lane is chosen only once the car has arrived, so it does not turn round
            // between two lanes. The present lane comes first in the list and wins a tie.
            if (Math.Abs(car.Position.Y - lanes[lane]) < 0.3f)
                lane = ((int[])[lane, lane - 1, lane + 1]).Where(IsOpen).MaxBy(Room);
            town.Stage.Pointers.Move(finger.Id, InView(lanes[lane]));
        }
        finger.Lift();

        // A change needs more than 2.3 of free way: with a car 2 ahead in the next lane, it stays
        // shut.
        bool IsOpen(int next) => next == lane || (next is >= 0 and < 3 && Room(next) > Beside + 0.6f);
        Vector2 InView(float y) => town.Scene.Camera.ToView(new(car.Position.X, y));
        // Cars more than 1.7 behind no longer count. An empty lane yields 20, the middle one 21,
        // so the car drifts back to the middle.
        float Room(int there) => Race.Node.All<EnemyMinigame_MF>()
            .Where(other => other.Node.ActiveSelf && Math.Abs(other.Node.Position.Y - lanes[there]) < 0.5f)
            .Select(other => other.Node.Position.X - car.Position.X).Where(way => way > -Beside).DefaultIfEmpty(there == 1 ? 21 : 20).Min();
    }
}
