namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>Sends balloons up, from the left end of the balcony to the right one.</summary>
public sealed class IOPanelItemAnimatorBalloonAnim : IOPanelItemAnimator
{
    const float FromEnds = 2, Slowest = 0.1f, Quickest = 0.5f, MostBetween = 2;

    /// <summary>How many balloons rise.</summary>
    public float balloonPopulation = 24;

    /// <summary>Each balloon is one of these.</summary>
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
            float x = float.Lerp(_leftLimit, _rightLimit, Math.Clamp(i / balloonPopulation, 0, 1));
            var balloon =
                Copier.Instantiate(balloons.GetRandomElement().Root, parentObject, parentObject.Position.SetX(x)).Get<IOBalloon>()!;
            // It is weather, and in no file.
            balloon.SetGUID("");
            balloon.SetISystem(iSystem);
            balloon.SetParent(this, parentObject);
            balloon.SetupAndStartMotion(Stage.RandomBetween(Slowest, Quickest));
            yield return Wait.Seconds(Stage.RandomBetween(0, MostBetween));
        }
    }
}

/// <summary>A balloon that rises out of sight, unless a finger pops it.</summary>
public sealed class IOBalloon : IObject
{
    const float SecondsOfPuff = 1.5f;

    /// <summary>Heard when it pops.</summary>
    [SoundKey] public string? balloonPopSFX;

    /// <summary>Its picture, and the puff that remains of it.</summary>
    [Own] public Node balloon = null!, puff = null!;

    bool _isTapped;
    TimedTask? rising;

    public override void Init() => (isStatic, id) = (true, ID.BALLOON);

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (_isTapped) return false;
        _isTapped = true;
        rising?.Stop();
        PlaySound(balloonPopSFX ?? "blank");
        return true;
    }

    public void SetupAndStartMotion(float speed)
    {
        _isTapped = false;
        Node.SetActive(true);
        // No move of its own: the room does not count as restless because of a balloon.
        rising = Run(Rise(speed));
        Run(WaitForMoveTo());
    }

    public Steps WaitForMoveTo()
    {
        yield return Wait.Until(() => rising is not { IsRunning: true });
        if (_isTapped)
        {
            balloon.Show(false);
            puff.Get<Particles>()?.Burst(9);
            yield return Wait.Seconds(SecondsOfPuff);
        }
        if (Parent is IOPanelItemAnimatorBalloonAnim) Node.Destroy();
        else
        {
            balloon.Show(true);
            Node.SetActive(false);
        }
    }

    /// <summary>A finger on it holds it back, or the quick ones would be gone before the tap has ended.</summary>
    Steps Rise(float speed)
    {
        var (from, goal) = (Position.Y, PositionAfterSettingBottom(iSystem.scrollingListner.Top).Y);
        for (float progress = 0; progress < 1;)
        {
            yield return Wait.Frame;
            if (IsSelected) continue;
            progress = Math.Min(progress + Stage.TickSeconds * speed, 1);
            Position = Position.SetY(Easing.EaseOutCubic(from, goal, progress));
        }
    }
}
