using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Bank;

/// <summary>A big locker that opens when every hole on it holds the right key. A tap shuts it.</summary>
public sealed class IOBigLocker : IVault
{
    const float SecondsToShut = 1;

    /// <summary>The keyholes of the locker.</summary>
    [Own] public List<IOKeyHole> keyHoles = [];

    /// <summary>Heard as the door moves.</summary>
    [SoundKey] public string? openSound, closeSound;

    /// <summary>1 while it is open.</summary>
    public int states { get; private set; }

    protected override bool StandsOpen => states == 1;

    /// <summary>Shut, it tries its keys, and shows which are missing or wrong. Its wheel is stuck as long as there are any.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (states == 0)
        {
            CheckKeyHoles();
            if (states == 0) animator?.RestartIfItHas("stuck");
            foreach (var hole in keyHoles.Where(hole => !hole.ISCorrectKey)) hole.Node.SayNo();
            return true;
        }
        states = 0;
        animator?.Play("anim0");
        iSystem.Audio.PlayOneShot(closeSound);
        LateExec(() => ShowKeyHoles(states == 0), Wait.Seconds(SecondsToShut));
        return true;
    }

    /// <summary>Opens, if every key is right.</summary>
    public void CheckKeyHoles()
    {
        if (!keyHoles.Exists(hole => !hole.ISCorrectKey)) GameWin();
    }

    public override void GameWin()
    {
        if (states == 1) return;
        states = 1;
        animator?.Play("anim1");
        iSystem.Audio.PlayOneShot(openSound);
        ShowKeyHoles(false);
    }

    void ShowKeyHoles(bool isShown) => keyHoles.ForEach(hole => hole.Node.Show(isShown));
}
