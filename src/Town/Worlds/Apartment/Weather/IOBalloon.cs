namespace Wuvi.Worlds.Apartment.Weather;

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
