using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Toys;

/// <summary>An arrow of the machine that builds robots.</summary>
public abstract class RobotArrow : TapButton
{
    /// <summary>The machine whose robots it steps through; left out, the one that it is part of.</summary>
    [Own] public IORobotSelection? panel;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? sound;

    protected override string? TapSound => sound;

    protected abstract int Way { get; }

    public override void Init()
    {
        base.Init();
        panel ??= Node.GetAbove<IORobotSelection>();
    }

    protected override void Press() => panel?.Step(Way);
}
