namespace Wuvi.Kit.Clocks;

/// <summary>
/// A stopwatch whose buttons call <see cref="PlayPause"/>, <see cref="Reset"/>, <see cref="Restart"/> and <see cref="TurnOnOFF"/>.
/// </summary>
public sealed class IOStopwatch : IOTapTarget, IStartsAnew
{
    /// <summary>What shows the time.</summary>
    [Own] public Label _text = null!;

    /// <summary>Heard at its buttons.</summary>
    [SoundKey] public string? buttonClickSound;

    /// <summary>Heard while it runs.</summary>
    public AudioObject stopWatchSound = new() { loop = true };

    [Own] AudioSource ticking = null!;

    /// <summary>It is switched on, and shows the time.</summary>
    public bool isActive { get; private set; } = true;

    public bool isPaused { get; private set; } = true;

    /// <summary>The seconds that have passed.</summary>
    public float timeStart { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.STOP_WATCH;
        ticking = Node.GetOrAddComponent<AudioSource>();
        ShowTime();
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (isPaused) return;
        timeStart += Stage.TickSeconds;
        ShowTime();
    }

    /// <summary>Minutes, seconds and hundredths: 75.5 s are "01:15:50".</summary>
    public static string FormatTime(float t)
    {
        int s = (int)t;
        return $"{s / 60:00}:{s % 60:00}:{(int)((t - s) * 100):00}";
    }

    /// <summary>Switched off, it only shakes its head.</summary>
    public void PlayPause()
    {
        iSystem.Audio.PlayOneShot(buttonClickSound);
        if (isActive) SetPaused(!isPaused);
        else ShowRefusal();
    }

    public void TurnOnOFF()
    {
        isActive = !isActive;
        iSystem.Audio.PlayOneShot(buttonClickSound);
        _text.Enabled = isActive;
        if (isActive) return;
        SetPaused(true);
        SetToZero();
    }

    /// <summary>From nothing again, also when it was off.</summary>
    public void Restart()
    {
        isActive = _text.Enabled = true;
        SetToZero();
    }

    public void Reset()
    {
        iSystem.Audio.PlayOneShot(buttonClickSound);
        SetToZero();
    }

    void SetPaused(bool paused)
    {
        isPaused = paused;
        if (paused) ticking.Stop();
        else stopWatchSound.PlayOn(ticking, iSystem.Audio);
    }

    void SetToZero()
    {
        timeStart = 0;
        ShowTime();
    }

    void ShowTime() => _text.text = FormatTime(timeStart);
}
