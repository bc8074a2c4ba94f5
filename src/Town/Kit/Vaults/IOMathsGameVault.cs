namespace Wuvi.Kit.Vaults;

/// <summary>A vault that asks for a sum.</summary>
public sealed class IOMathsGameVault : IPanelVault
{
    /// <summary>The sums; left out, the first ones in the scene.</summary>
    public Link<MathsGame_2> MathsGame2;

    protected override IVaultGame? Game => MathsGame2.Value ?? iSystem.Node.GetBelow<MathsGame_2>(includeInactive: true);
}
