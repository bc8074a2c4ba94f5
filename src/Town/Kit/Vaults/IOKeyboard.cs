using System.Globalization;
using Wuvi.Kit.Codes;
using Wuvi.Services;

namespace Wuvi.Kit.Vaults;

/// <summary>A number pad for the scene's secret code.</summary>
public class IOKeyboard : IVaultGame
{
    const float VerdictSeconds = 1;

    /// <summary>Shows what is typed, and the verdict.</summary>
    [Own] public Label displaytext = null!;

    /// <summary>The vault that the right code opens.</summary>
    public Link<BankVault_Minigame> minigame;

    public static string Prompt => LocalizationManager.Instance.GetText("vaults_prompt", "Enter the code...");

    public static string Granted => LocalizationManager.Instance.GetText("vaults_granted", "Access granted");

    public static string Denied => LocalizationManager.Instance.GetText("vaults_denied", "Access denied");

    /// <summary>The code as the child has to type it; none where the scene has no secret.</summary>
    protected virtual string? myCode => iSystem.Node.First<IOSecretCode>()?.code.ToString(CultureInfo.InvariantCulture);

    /// <summary>Begins with an empty display, whatever was typed before the panel was closed.</summary>
    public void StartGame()
    {
        displaytext.text = Prompt;
        Picture("idle");
    }

    /// <summary>The first digit takes the place of the prompt.</summary>
    public void Displaytext(Label key)
    {
        if (isChecking) return;
        ClearPrompt();
        displaytext.text += key.text;
        Picture("typing");
    }

    /// <summary>Takes the last digit back.</summary>
    public void DeleteLast()
    {
        if (isChecking) return;
        if (!ClearPrompt()) displaytext.text = displaytext.text[..Math.Max(0, displaytext.text.Length - 1)];
        if (displaytext.text == "") Picture("idle");
    }

    /// <summary>Compares with the code of this moment. A second check has to wait for the first.</summary>
    public Steps CheckingCode()
    {
        if (isChecking) yield break;
        isChecking = true;
        try
        {
            bool isRight = displaytext.text == myCode;
            displaytext.text = isRight ? Granted : Denied;
            Picture(isRight ? "right" : "wrong");
            yield return Wait.Seconds(VerdictSeconds);
            PlayGameSound(isRight ? winSound : lossSound);
            yield return Wait.Seconds(VerdictSeconds);
            if (isRight) minigame.Value?.GameWin();
        }
        finally
        {
            displaytext.text = "";
            isChecking = false;
            Picture("idle");
        }
    }

    bool ClearPrompt()
    {
        if (displaytext.text != Prompt) return false;
        displaytext.text = "";
        return true;
    }
}
