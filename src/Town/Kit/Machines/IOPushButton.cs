namespace Wuvi.Kit.Machines;

/// <summary>A machine's button: a tap pushes it in and calls the operation that content names.</summary>
public sealed class IOPushButton : TapButton
{
    /// <summary>What a tap sets off: "Increase", "Show(2)", or "/panel.Open" on another object.</summary>
    public Call? calls;

    /// <summary>Heard at a tap; left out, a click.</summary>
    [SoundKey] public string? tapSound = "button";

    protected override string? TapSound => tapSound;

    protected override void Press() => calls?.Invoke();
}
