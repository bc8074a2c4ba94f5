using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>Closes the panel of a <see cref="BankVault_Minigame"/>.</summary>
public sealed class closeMathGame : IPanelCloser
{
    /// <summary>The vault.</summary>
    public Link<BankVault_Minigame> gameToClose;

    protected override void TellOwner() => gameToClose.Value?.CloseAllGame();
}

/// <summary>Closes the sums that all maths vaults share.</summary>
public sealed class CloseMathGame_2 : IPanelCloser
{
    /// <summary>The sums; left out, those that it is on.</summary>
    [Own] public MathsGame_2? gameToClose;

    protected override void TellOwner() => Game(gameToClose)?.gameVault.Value?.CloseGame();
}

/// <summary>Closes the numbers that all number vaults share.</summary>
public sealed class CloseNumberGame : IPanelCloser
{
    /// <summary>The numbers; left out, those that it is on.</summary>
    [Own] public NumberGame? gameToClose;

    protected override void TellOwner() => Game(gameToClose)?.gameVault.Value?.CloseGame();
}

/// <summary>Closes the big vault's dial.</summary>
public sealed class CloseGame : IPanelCloser
{
    /// <summary>The vault; left out, the one whose tap brought the dial.</summary>
    public Link<IOBigVault> bigVault;

    protected override void TellOwner() => (bigVault.Value ?? Node.GetAbove<IORollingGame>()?.gameVault.Value)?.CloseGame();
}
