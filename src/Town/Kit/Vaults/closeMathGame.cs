using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>Closes the panel of a <see cref="BankVault_Minigame"/>.</summary>
public sealed class closeMathGame : IPanelCloser
{
    /// <summary>The vault whose panel it closes.</summary>
    public Link<BankVault_Minigame> gameToClose;

    protected override void TellOwner() => gameToClose.Value?.CloseAllGame();
}
