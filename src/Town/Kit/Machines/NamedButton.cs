namespace Wuvi.Kit.Machines;

/// <summary>A button that says by its name which of two things its machine shall do. At a tap it sounds and gives way.</summary>
public abstract class NamedButton(string one, string other) : IOTapTarget
{
    /// <summary>What it is for: one of the two names that its kind knows.</summary>
    public string buttonName = "";

    /// <summary>Heard at a tap.</summary>
    [SoundKey] public string? sound;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        iSystem.Audio.PlayOneShot(sound);
        Press(isFirst: buttonName == one);
        return true;
    }

    /// <param name="isFirst">It has the first of the two names.</param>
    protected abstract void Press(bool isFirst);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (buttonName != one && buttonName != other) check.Mistake(nameof(buttonName), $"it is either \"{one}\" or \"{other}\"");
    }
}
