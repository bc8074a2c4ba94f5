namespace Wuvi.Kit.Gadgets;

/// <summary>Something that goes on and on, until a tap stops it in the middle; the next one lets it go on from there.</summary>
public abstract class Pausing : IOSimple
{
    [Own] protected Animator? animator;

    /// <summary>Whether it goes on just now.</summary>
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
