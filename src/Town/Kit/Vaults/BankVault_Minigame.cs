using Wuvi.Kit.Codes;

namespace Wuvi.Kit.Vaults;

/// <summary>
/// A vault that asks for the scene's secret code as long as that can be read somewhere in the scene, and for a sum otherwise.
/// A locker with only one of the two games always asks that. A tap on the open door shuts it.
/// </summary>
public class BankVault_Minigame : IVault
{
    /// <summary>The number pad, for the code.</summary>
    public Link<IOKeyboard> keyboard;

    /// <summary>The panel that asks for a sum.</summary>
    public Link<MathsGame> mathsGame;

    /// <summary>Appears when the vault has been opened, and leads on.</summary>
    public Link<IObject> nextSceneBtn;

    /// <summary>Heard as the door moves.</summary>
    [SoundKey] public string? vaultOpenSound, vaultCloseSound;

    Link<IObject> selectedGame;

    public bool isVaultOpen { get; protected set; }

    protected override bool StandsOpen => isVaultOpen;

    /// <summary>The scene's only one, if it has any.</summary>
    protected IOSecretCode? secretCode => iSystem.Node.First<IOSecretCode>();

    /// <summary>The game that a tap on the shut door brings.</summary>
    protected virtual IObject? GameToPlay
    {
        get
        {
            IObject? pad = keyboard.Value, sums = mathsGame.Value;
            return secretCode is { states: not 0 } ? pad ?? sums : sums ?? pad;
        }
    }

    public override void Init()
    {
        base.Init();
        nextSceneBtn.Value?.Node.SetActive(false);
    }

    /// <summary>The tap that shuts the door goes on to what lies behind it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isVaultOpen)
        {
            animator?.Play("anim0");
            PlayTapSound(vaultCloseSound);
            isVaultOpen = false;
            return false;
        }
        if (PanelOf(selectedGame) is { IsOpen: true }) CloseAllGame();
        else if (GameToPlay is { } game)
        {
            selectedGame = game;
            Show(game);
            (game as MathsGame)?.StartGame();
            (game as IOKeyboard)?.StartGame();
            if (game is IOKeyboard) LookAtCode(secretCode, game);
        }
        return true;
    }

    public override void GameWin()
    {
        Hide(keyboard);
        Hide(mathsGame);
        animator?.Play("anim1");
        PlayTapSound(vaultOpenSound);
        isVaultOpen = true;
        nextSceneBtn.Value?.Node.SetActive(true);
    }

    /// <summary>The panel's close button calls it.</summary>
    public virtual void CloseAllGame() => PanelOf(selectedGame)?.Close();

    /// <summary>No key is silence.</summary>
    public void PlayTapSound(string? key) => iSystem.Audio.PlayOneShot(key);
}
