namespace Wuvi.Kit.Machines;

/// <summary>A button of a machine. At a tap it sounds and gives way.</summary>
public abstract class MachineButton<T> : IOTapTarget where T : IObject
{
    /// <summary>The machine; left out, the one that it is part of.</summary>
    [Own] public T? selector;

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? tapSound;

    public override void Init()
    {
        base.Init();
        selector ??= Node.GetAbove<T>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (selector != null) Press(selector);
        iSystem.Audio.PlayOneShot(tapSound);
        Squash(-2.5f);
        return true;
    }

    protected abstract void Press(T machine);
}
