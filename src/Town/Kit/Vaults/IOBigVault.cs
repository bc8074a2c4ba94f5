namespace Wuvi.Kit.Vaults;

/// <summary>The big vault with the dial.</summary>
public sealed class IOBigVault : IPanelVault
{
    /// <summary>The panel with the dial.</summary>
    public Link<IORollingGame> rollingGame;

    protected override IVaultGame? Game => rollingGame.Value;
}
