using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>Closes the numbers that all number vaults share.</summary>
public sealed class CloseNumberGame : IPanelCloser
{
    /// <summary>The numbers; left out, those that it is on.</summary>
    [Own] public NumberGame? gameToClose;

    protected override void TellOwner() => Game(gameToClose)?.gameVault.Value?.CloseGame();
}
