namespace Wuvi.Kit.Vaults;

/// <summary>A vault that wants to be counted to.</summary>
public sealed class IONumberGameVault : IPanelVault
{
    /// <summary>The numbers; left out, the first ones in the scene.</summary>
    public Link<NumberGame> numberGame;

    protected override IVaultGame? Game => numberGame.Value ?? iSystem.Node.GetBelow<NumberGame>(includeInactive: true);
}
