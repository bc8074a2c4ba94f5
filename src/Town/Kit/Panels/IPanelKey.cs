using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Panels;

/// <summary>A key on a panel, which clicks.</summary>
public abstract class IPanelKey : TapButton
{
    const string Click = "number click sound";

    /// <summary>Heard at a tap; left out, a click.</summary>
    [SoundKey] public string? tapSound = Click;

    protected override string? TapSound => tapSound;

    /// <summary>What its template names, or else the game that it lies on.</summary>
    protected T? Game<T>(T? named) where T : class => named ?? Node.GetAbove<T>();
}
