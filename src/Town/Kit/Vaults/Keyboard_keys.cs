using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>A key that types its own label.</summary>
public sealed class Keyboard_keys : IPanelKey
{
    /// <summary>The label; left out, the one on its own node.</summary>
    [Own] public Label? key;

    /// <summary>The number pad; left out, the one that it is on.</summary>
    [Own] public IOKeyboard? keyboard_panel;

    protected override void Press()
    {
        if ((key ?? Get<Label>()) is { } label) Game(keyboard_panel)?.Displaytext(label);
    }
}
