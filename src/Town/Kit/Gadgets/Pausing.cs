namespace Wuvi.Kit.Gadgets;

/// <summary>Something that goes on and on, until a tap stops it in the middle; the next one lets it go on from there.</summary>
public abstract class Pausing : IOSimple
{
    [Own] protected Animator? animator;

    /// <summary>Whether it moves.</summary>
    public bool IsRunning { get; private set; } = true;

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
        Run(IsRunning);
    }

    /// <summary>What is fixed lets the room scroll.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    [Saved("runs")]
    bool Runs
    {
        get => IsRunning;
        set => Run(value);
    }

    protected void Run(bool runs)
    {
        IsRunning = runs;
        Halt(!runs);
    }

    protected abstract void Halt(bool isHalted);
}

/// <summary>A prop that turns, such as a fan. A tap on it goes no further.</summary>
public sealed class IOCyclicAnim : Pausing
{
    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    /// <summary>Heard at a tap when "tapSound" is left out.</summary>
    [SoundKey] public string defaultTapSound = "light tap on off 2";

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (animator == null) return true;
        Run(!IsRunning);
        iSystem.Audio.PlayOneShot(tapSound ?? defaultTapSound);
        return true;
    }

    protected override void Halt(bool isHalted) => animator?.speed = isHalted ? 0 : 1;
}

/// <summary>A prop that is wound up and stopped. Its tap goes on to what lies behind.</summary>
public sealed class StartStopAnimation : Pausing
{
    /// <summary>Whether it runs at first.</summary>
    public bool animationstarted;

    /// <summary>Heard when it starts, and when it stops.</summary>
    [SoundKey] public string? AnimationOnSound, AnimationOffSound;

    public override void Init()
    {
        base.Init();
        if (!animationstarted) Run(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Run(!IsRunning);
        iSystem.Audio.PlayOneShot(IsRunning ? AnimationOnSound : AnimationOffSound);
        return base.OnTap(point, pointerId);
    }

    protected override void Halt(bool isHalted) => animator?.Enabled = !isHalted;
}
