using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>Has the entered code checked.</summary>
public sealed class IOCheckCode : IPanelKey
{
    /// <summary>The panel; left out, the one that it is on.</summary>
    [Own] public IORollingGame? rollingGame;

    protected override void Press() => Game(rollingGame)?.CheckingNumber();
}
