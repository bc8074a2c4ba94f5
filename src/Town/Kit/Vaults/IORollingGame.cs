using Wuvi.Services;

namespace Wuvi.Kit.Vaults;

/// <summary>The panel of the big vault: a dial, its numbers, and a display for those that have been chosen.</summary>
public sealed class IORollingGame : IVaultGame, ISharedGame
{
    const float VerdictSeconds = 2;

    /// <summary>The code, which the room tells somewhere.</summary>
    public string secretCode = "8513";

    /// <summary>Shows the numbers that have been chosen, and the verdict.</summary>
    [Own] public Label displayText = null!;

    /// <summary>
    /// Places for the numbers, one under each picture that tells one. When they no longer suffice, the display itself shows them all.
    /// </summary>
    [Own] public List<Label> digits = [];

    /// <summary>The dial.</summary>
    [Own] public IOnumberRolling roller = null!;

    public static string Opening => LocalizationManager.Instance.GetText("vaults_opening", "Opening...");

    public static string WrongCode => LocalizationManager.Instance.GetText("vaults_wrong", "Wrong Code");

    public Link<IPanelVault> gameVault { get; set; }

    public override void Init()
    {
        base.Init();
        Display("");
    }

    public void StartGame()
    {
        BeginRound();
        Picture("idle");
        Display("");
        roller.ResetRoller();
    }

    public void EnterNumber(string number)
    {
        if (isChecking) return;
        Picture("idle");
        Display(displayText.text + number);
    }

    /// <summary>A number that a finger has dialled is not entered yet: the clip "dialled" points to the key that does it.</summary>
    public void AskToEnter()
    {
        if (!isChecking) Picture("dialled");
    }

    public void CheckingNumber()
    {
        if (isChecking) return;
        bool isRight = displayText.text == secretCode;
        Display(isRight ? Opening : WrongCode);
        Picture(isRight ? "right" : "wrong");
        Run(Judge(isRight ? winSound : lossSound, VerdictSeconds, isRight ? () => gameVault.Value?.GameWin() : StartGame));
    }

    void Display(string text)
    {
        displayText.text = text;
        displayText.Node.Visible = text.Length > digits.Count;
        foreach (var (place, digit) in digits.Index())
            digit.text = displayText.Node.Visible || place >= text.Length ? "" : text[place..(place + 1)];
    }
}
