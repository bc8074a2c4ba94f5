using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Bank;

/// <summary>A vault that opens when every hollow on its door holds its shape. A tap shuts it.</summary>
public sealed class IEShapeHolderManager : IVault, IPuzzleLock
{
    const float SecondsToShut = 1;

    /// <summary>The hollows on the door.</summary>
    [Own] public List<IEShapeHolder> holder = [];

    /// <summary>Heard as the door moves; each cuts the other off.</summary>
    public AudioObject openSound = new(), closeSound = new();

    [Own] AudioSource audioS = null!;

    public bool isOpen { get; private set; }

    protected override bool StandsOpen => isOpen;

    public override void Init()
    {
        base.Init();
        audioS = Node.Add<AudioSource>();
    }

    /// <summary>Shut, it shows what is missing, or else that the shapes are loose: it opens when one is put in anew.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!isOpen)
        {
            var empty = holder.FindAll(hollow => hollow.shape == null);
            empty.ForEach(hollow => hollow.Node.SayNo());
            if (empty.Count == 0) holder.ForEach(hollow => hollow.shape!.Squash(-2));
            return true;
        }
        animator?.Play("anim0");
        PlayDoorSound(closeSound);
        isOpen = false;
        LateExec(() => ShowHolders(!isOpen), Wait.Seconds(SecondsToShut));
        return true;
    }

    /// <summary>Opens, if nothing is missing.</summary>
    public override void GameWin()
    {
        if (!holder.Exists(hollow => hollow.shape == null)) Open();
    }

    void IPuzzleLock.Solve() => Open();

    public void PlayDoorSound(AudioObject entry) => entry.PlayOn(audioS, iSystem.Audio);

    void Open()
    {
        if (isOpen) return;
        ShowHolders(false);
        animator?.Play("anim1");
        PlayDoorSound(openSound);
        isOpen = true;
    }

    void ShowHolders(bool isShown) => holder.ForEach(hollow => hollow.Node.Show(isShown));
}
