namespace Wuvi.Kit.Gadgets;

/// <summary>A frame behind a blind that a tap rolls up (state 1) or down (0). It is found as it was left.</summary>
public sealed class IOPotteryFrame : IOSimple
{
    /// <summary>Where it can be touched while it is open.</summary>
    public Shape openCollider = null!;

    /// <summary>1 while the blind is rolled up, 0 while it is down.</summary>
    public int states = 1;

    /// <summary>Heard at each tap.</summary>
    [SoundKey] public string? paperRollSound;

    public override void Init()
    {
        base.Init();
        Show();
        Get<Animator>()?.SkipToEnd();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        states = states == 0 ? 1 : 0;
        Show();
        iSystem.Audio.PlayOneShot(paperRollSound);
        return true;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    [Saved("States", AsText = true)]
    int State
    {
        get => states;
        set
        {
            states = value == 0 ? 0 : 1;
            Show();
            Get<Animator>()?.SkipToEnd();
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(states), Get<Animator>(), "anim0", "anim1");
    }

    void Show()
    {
        MoveTouchArea(states == 0 ? null : openCollider);
        Get<Animator>()?.Play($"anim{states}");
    }
}
