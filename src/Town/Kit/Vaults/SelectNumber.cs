using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>Enters the number to which the dial points.</summary>
public sealed class SelectNumber : IPanelKey
{
    /// <summary>The label that shows that number.</summary>
    [Own] public Label selectText = null!;

    /// <summary>The panel; left out, the one that it is on.</summary>
    [Own] public IORollingGame? rollingGame;

    protected override void Press() => Game(rollingGame)?.EnterNumber(selectText.text);
}
