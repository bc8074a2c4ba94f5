namespace Wuvi.Kit.Machines;

/// <summary>A button that says by its name which of two things its machine shall do.</summary>
public abstract class NamedButton(string one, string other) : TapButton
{
    /// <summary>What it is for: one of the two names that its kind knows.</summary>
    public string buttonName = "";

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? sound;

    protected override string? TapSound => sound;

    protected sealed override void Press() => Press(isFirst: buttonName == one);

    /// <param name="isFirst">It has the first of the two names.</param>
    protected abstract void Press(bool isFirst);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (buttonName != one && buttonName != other) check.Mistake(nameof(buttonName), $"it is either \"{one}\" or \"{other}\"");
    }
}
