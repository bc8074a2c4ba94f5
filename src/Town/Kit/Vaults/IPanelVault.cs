namespace Wuvi.Kit.Vaults;

/// <summary>A game that several vaults of a scene may share: it opens the one whose tap brought it last.</summary>
public interface ISharedGame
{
    Link<IPanelVault> gameVault { get; set; }

    void StartGame();
}

/// <summary>A vault with a game of its own kind. Its open door shuts at a tap, and that tap goes no further.</summary>
public abstract class IPanelVault : IVault
{
    /// <summary>Heard as the door moves; each cuts the other off.</summary>
    public AudioObject openSound = new(), closeSound = new();

    [Own] AudioSource audioS = null!;

    public bool isOpen { get; private set; }

    protected override bool StandsOpen => isOpen;

    /// <summary>Its game is up, and no other vault has taken it over.</summary>
    public bool isGameOn => PanelOf(Game) is { IsOpen: true } && SharedGame?.gameVault.Value == this;

    protected abstract IVaultGame? Game { get; }

    ISharedGame? SharedGame => Game as ISharedGame;

    public override void Init()
    {
        base.Init();
        audioS = Node.Add<AudioSource>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isOpen)
        {
            animator?.Play("anim0");
            PlayDoorSound(closeSound);
            isOpen = false;
        }
        else if (isGameOn) CloseGame();
        else if (Game is { } game)
        {
            Show(game);
            SharedGame!.gameVault = this;
            SharedGame.StartGame();
        }
        return true;
    }

    public override void GameWin()
    {
        Hide(Game);
        animator?.Play("anim1");
        PlayDoorSound(openSound);
        isOpen = true;
    }

    /// <summary>The panel's close button calls it.</summary>
    public void CloseGame() => PanelOf(Game)?.Close();

    public void PlayDoorSound(AudioObject entry) => entry.PlayOn(audioS, iSystem.Audio);
}
