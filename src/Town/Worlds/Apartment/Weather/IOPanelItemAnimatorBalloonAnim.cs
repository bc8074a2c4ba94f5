/*
 * Launches balloons one by one at random speeds and intervals, moving the launch point rightwards
 * between limits that Init reads from the room. PlayAnim lasts for the launches and the pause
 * after each, so it can end while balloons still rise; each then removes itself, and Stop destroys
 * those that are left.
 */
namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>Sends balloons up, from the left end of the balcony to the right one.</summary>
public sealed class IOPanelItemAnimatorBalloonAnim : IOPanelItemAnimator
{
    const float FromEnds = 2, Slowest = 0.1f, Quickest = 0.5f, MostBetween = 2;

    /// <summary>How many balloons rise.</summary>
    public float balloonPopulation = 24;

    /// <summary>The kinds of balloons that rise.</summary>
    public List<Template> balloons = [];

    float _leftLimit, _rightLimit;

    public override void Init()
    {
        base.Init();
        var room = iSystem.scrollingListner;
        (_leftLimit, _rightLimit) = (room.Left + FromEnds, room.Right - FromEnds);
    }

    public void BalloonUsedUp(IOBalloon balloon) => balloon.Node.Destroy();

    public override void Stop()
    {
        foreach (var balloon in parentObject!.GetAllBelow<IOBalloon>(includeInactive: true)) BalloonUsedUp(balloon);
        base.Stop();
    }

    protected override Steps PlayAnim()
    {
        parentObject!.Show(true);
        for (int i = 0; i < balloonPopulation; i++)
        {
            // The count is a float, so the division keeps its fraction: 24 balloons give 0, 1/24
            // and so on up to 23/24, just short of the right limit.
            float x = float.Lerp(_leftLimit, _rightLimit, Math.Clamp(i / balloonPopulation, 0, 1));
            var balloon =
                Copier.Instantiate(balloons.GetRandomElement().Root, parentObject, parentObject.Position.SetX(x)).Get<IOBalloon>()!;
            // It is weather, and in no file.
            balloon.SetGUID("");
            balloon.SetISystem(iSystem);
            // With this class as its parent a balloon destroys itself at its end; otherwise it
            // would only be deactivated.
            balloon.SetParent(this, parentObject);
            balloon.SetupAndStartMotion(Stage.RandomBetween(Slowest, Quickest));
            yield return Wait.Seconds(Stage.RandomBetween(0, MostBetween));
        }
    }
}
