using Wuvi.Worlds.Mall;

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
        Start(mouse);
        var car = Race.player;
        var finger = town.Hand.Press(InView(car.Position.Y));
        while (Race.IsRunning)
        {
            var next = Race.Node.All<EnemyMinigame_MF>().Where(other => other.Node.ActiveSelf && other.Node.Position.X > car.Position.X - 2.2f).ToList();
            float lane = Race.spwnPositions.Select(place => place.Position.Y)
                .MaxBy(y => next.Where(other => Math.Abs(other.Node.Position.Y - y) < 0.5f).Select(other => other.Node.Position.X).DefaultIfEmpty(99).Min() - Math.Abs(y - car.Position.Y) * 0.1f);
            town.Stage.Pointers.Move(finger.Id, InView(lane));
            town.Tick();
        }
        finger.Lift();
        Vector2 InView(float y) => town.Scene.Camera.ToView(new(car.Position.X, y));
        town.Heard("win");
        Assert.True(Race.WonPanel.ActiveSelf);
        town.Wait(4);
        Start(mouse);
    }

    [Fact]
    public void Whoever_does_not_steer_bumps_into_another_and_may_try_again()
    {
        Start(false);
        town.WaitUntil(() => !Race.IsRunning, "a car comes in the middle lane").Heard("race-bump");
        Assert.True(Race.LosePanel.ActiveSelf);
        town.Wait(4);
        Start(false);
        town.GoBack().Wait(3);
        Assert.False(Race.IsRunning);
        Start(false);
    }

    void Start(bool mouse) => town.UseMouse(mouse).Tap("race-cabinet").WaitUntil(() => Race.IsRunning, "the race begins");
}
