namespace Wuvi.Kit.Machines;

/// <summary>A button of a machine.</summary>
public abstract class MachineButton<T> : TapButton where T : IObject
{
    /// <summary>The machine; left out, the one that it is part of.</summary>
    [Own] public T? selector;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    protected override string? TapSound => tapSound;

    public override void Init()
    {
        base.Init();
        selector ??= Node.GetAbove<T>();
    }

    protected sealed override void Press()
    {
        if (selector != null) Press(selector);
    }

    protected abstract void Press(T machine);
}
