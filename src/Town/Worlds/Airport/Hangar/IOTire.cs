namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>
/// A tyre that can be pumped up, and bursts if one does not stop. Its clips "anim0" to "anim5" are flat to huge, "anim6" is burst.
/// </summary>
public sealed class IOTire : IOTapTarget
{
    const float MostPressure = 30, PressurePerState = 5;
    const int Burst = 6;

    /// <summary>How many clips there are for a whole tyre.</summary>
    public int maxStates = Burst;

    /// <summary>What a second of pumping adds to its pressure; it bursts at 30.</summary>
    public float perSecond = 2;

    /// <summary>Heard as it bursts.</summary>
    [SoundKey] public string? tireBurstSound;

    [Own] Animator animator = null!;

    public float airPressure { get; private set; }

    public int states { get; private set; }

    public override void Init()
    {
        base.Init();
        id = ID.TIRE;
        animator = Get<Animator>()!;
        Show();
    }

    /// <summary>A burst one stays so until there is air in it again.</summary>
    public Steps Inflate()
    {
        while (true)
        {
            airPressure += perSecond * Stage.TickSeconds;
            if (airPressure >= MostPressure)
            {
                (airPressure, states) = (0, Burst);
                PlayBurstSound();
            }
            Show();
            yield return Wait.Frame;
        }
    }

    public void PlayBurstSound() => iSystem.Audio.PlayOneShot(tireBurstSound);

    [Saved("state", AsText = true)]
    float Pressure
    {
        get => airPressure;
        set => airPressure = Math.Clamp(value, 0, MostPressure);
    }

    [Saved("burst", OnlyIfSet = true)]
    bool IsBurst
    {
        get => states == Burst;
        set => states = value ? Burst : 0;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        Show();
        animator.SkipToEnd();
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Get<Animator>() is not { } player) check.Mistake(nameof(maxStates), "nothing shows its states: give it \"clips\"");
        else
            for (int state = 0; state <= Burst; state++)
                if (state < maxStates || state == Burst) check.NeedsClip(nameof(maxStates), player, $"anim{state}");
    }

    void Show()
    {
        int full = Math.Min((int)(airPressure / PressurePerState), maxStates - 1);
        if (full > 0 || states != Burst) states = full;
        animator.Play($"anim{states}");
    }
}
