using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>The key that takes the last digit back.</summary>
public sealed class TerminatingCode : IPanelKey
{
    /// <summary>The number pad; left out, the one that it is on.</summary>
    [Own] public IOKeyboard? keyboard_panel;

    protected override void Press() => Game(keyboard_panel)?.DeleteLast();
}
