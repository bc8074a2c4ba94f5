using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>The key that has the code checked.</summary>
public sealed class CodeChecking : IPanelKey
{
    /// <summary>The number pad; left out, the one that it is on.</summary>
    [Own] public IOKeyboard? keyboard_panel;

    protected override void Press()
    {
        if (Game(keyboard_panel) is { } pad) Run(pad.CheckingCode());
    }
}
