namespace Wuvi.Kit.Gadgets;

/// <summary>A machine's button: a tap pushes it in and calls the operation that content names.</summary>
public sealed class IOPushButton : IOTapTarget
{
    /// <summary>What a tap sets off: "Increase", "Show(2)", or "/panel.Open" on another object.</summary>
    public Call? calls;

    /// <summary>Heard at a tap; left out, a click.</summary>
    [SoundKey] public string? tapSound = "button";

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(tapSound);
        Squash(-2.5f);
        calls?.Invoke();
        return true;
    }
}
