using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>Closes the big vault's dial.</summary>
public sealed class CloseGame : IPanelCloser
{
    /// <summary>The vault; left out, the one whose tap brought the dial.</summary>
    public Link<IOBigVault> bigVault;

    protected override void TellOwner() => (bigVault.Value ?? Node.GetAbove<IORollingGame>()?.gameVault.Value)?.CloseGame();
}
