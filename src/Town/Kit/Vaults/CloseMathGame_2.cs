using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>Closes the sums that all maths vaults share.</summary>
public sealed class CloseMathGame_2 : IPanelCloser
{
    /// <summary>The sums; left out, those that it is on.</summary>
    [Own] public MathsGame_2? gameToClose;

    protected override void TellOwner() => Game(gameToClose)?.gameVault.Value?.CloseGame();
}
