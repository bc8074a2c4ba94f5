using Wuvi.Worlds.Playground;

namespace Wuvi.Tests.Play.Worlds.Playground;

public sealed class PitchTests(Xunit.Abstractions.ITestOutputHelper o) : IDisposable
{
    readonly Playtime town = Town.Open("playground/pitch").Wait(2.5f);

    public void Dispose() => town.Dispose();

    [Fact]
    public void Debug1()
    {
        var area = town.Find<PlayArea_MiniGame>("football-game");
        var noam = town.Find<Wuvi.Characters.CharacterBehaviour>("noam");
        o.WriteLine($"{area.Position} {noam.Position} {area.Node.Find("spot")!.Position} {noam.animator.CurrentClip}");
        town.Finger(0).Press(town.Scene.Camera.ToView(noam.MainCollider.Bounds.Centre)).Lift();
        for (int i = 0; i < 8; i++) o.WriteLine($"{noam.Position} {noam.animator.CurrentClip} {noam.Parent} {town.Wait(0.1f)}"); Assert.Fail("x");
    }

    [Theory]
    [InlineData("football-game", "noam")]
    [InlineData("basketball-game", "gesine")]
    public void Debug2(string game, string player)
    {
        var area = town.Find<PlayArea_MiniGame>(game);
        town.Drag(player).To(area.Name == "football-game" ? 1820 : 3060, 700);
        var random = new Random(5);
        int goals = 0; float t0 = town.Stage.Frame;
        const int Shots = 100;
        for (int i = 0; i < Shots; i++)
        {
            PlayArea_Ball? ball = null;
            town.WaitUntil(() => (ball = town.Scene.Node.All<PlayArea_Ball>().FirstOrDefault()) != null, "ball");
            ball!.OnGoalSuccedded += () => goals++;
            town.Wait(0.6f + 2 * random.NextSingle());
            area.OnTap(default, 0);
            town.Wait(0.1f + 2 * random.NextSingle());
            area.OnTap(default, 0);
            town.WaitUntil(() => ball.Node.IsDestroyed, "gone");
        }
        Assert.Fail($"{goals} {(town.Stage.Frame - t0) / 60 / Shots}");
    }
}
