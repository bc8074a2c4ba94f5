namespace Wuvi.Worlds.Apartment.Weather;

/// <summary>A button of the weather machine. It stays pressed for as long as its weather lasts.</summary>
public class IOPanelItem : IOTapTarget
{
    /// <summary>Heard with its weather.</summary>
    [SoundKey] public string? animSound;

    /// <summary>Whether its sound goes on for as long as the weather.</summary>
    public bool loopSFX = true;

    /// <summary>It plays no sound of its own.</summary>
    public bool overrideSFX;

    /// <summary>The weather. The template hides it, or its ink would count as the machine's.</summary>
    [Own] public Node? parentObject;

    /// <summary>The button's looks while it is pressed and while it is not.</summary>
    [Own] public Node pressed = null!, unpressed = null!;

    [Own] AudioSource? _audioSource;
    TimedTask? run, effect;

    [field: Own]
    public IEPanel controllerPanel { get; set; } = null!;

    public override void Init()
    {
        base.Init();
        id = ID.PANEL_BUTTON;
        parentObject?.SetActive(false);
        ShowPressed(false);
        if (!loopSFX) return;
        _audioSource = Node.GetOrAddComponent<AudioSource>();
        _audioSource.clip = iSystem.Audio.GetAudioClip(animSound);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (controllerPanel.playingAnim)
        {
            unpressed.SayNo();
            return false;
        }
        run = controllerPanel.Run(PlayAnim_());
        return true;
    }

    /// <summary>The whole run of the button: looks, sound and weather.</summary>
    public Steps PlayAnim_()
    {
        controllerPanel.playingAnim = true;
        ShowPressed(true);
        try
        {
            if (!overrideSFX)
            {
                if (_audioSource?.clip is { } clip) _audioSource.Play(clip, 1, true);
                else PlaySound(animSound ?? "blank");
            }
            if (StartEffect() is { } playing) yield return Wait.For(playing);
        }
        finally
        {
            if (!IsDestroyed)
            {
                _audioSource?.Stop();
                ShowPressed(false);
                controllerPanel.playingAnim = false;
            }
        }
    }

    /// <summary>The weather alone. One that is on already goes on.</summary>
    public TimedTask? StartEffect()
    {
        if (effect is not { IsRunning: true }) effect = controllerPanel.Run(PlayAnim());
        return effect;
    }

    public virtual void Stop()
    {
        run?.Stop();
        effect?.Stop();
        parentObject?.SetActive(false);
    }

    /// <summary>The weather of its kind; here there is none.</summary>
    protected virtual Steps PlayAnim()
    {
        yield break;
    }

    void ShowPressed(bool isPressed)
    {
        pressed.Show(isPressed);
        unpressed.Show(!isPressed);
    }
}
