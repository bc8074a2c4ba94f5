namespace Wuvi.Kit.Vaults;

/// <summary>One panel of sums for all maths vaults of a scene: it opens the one that has asked last.</summary>
public sealed class MathsGame_2 : MathsGame, ISharedGame
{
    public Link<IPanelVault> gameVault { get; set; }

    public Steps CheckingAnswer(string answer) => CheckAnswer(answer);

    protected override void OpenVault() => gameVault.Value?.GameWin();
}
