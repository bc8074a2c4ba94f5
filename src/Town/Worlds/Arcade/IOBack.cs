using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Arcade;

/// <summary>The arrow to the design before.</summary>
public sealed class IOBack : TapButton
{
    /// <summary>The other arrow, which knows the designs.</summary>
    [Own] public IOFront frontbutton = null!;

    protected override void Press() => frontbutton.Step(-1);
}
