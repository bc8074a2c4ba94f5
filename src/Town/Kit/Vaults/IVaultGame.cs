using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Vaults;

/// <summary>
/// A game on a panel that opens a vault. Once the panel is away its tasks end, so whatever they began they undo as they end:
/// a game that is closed in the middle of a verdict is ready for the next time, and opens nothing.
/// </summary>
public abstract class IVaultGame : IOTapTarget
{
    /// <summary>Heard when the game is won, and when the child has to try again.</summary>
    [SoundKey] public string? winSound, lossSound;

    public override void Init()
    {
        base.Init();
        winSound = iSystem.Audio.GetAudioKey(winSound);
        lossSound = iSystem.Audio.GetAudioKey(lossSound);
    }

    /// <summary>No key is silence.</summary>
    public void PlayGameSound(string? key) => iSystem.Audio.PlayOneShot(key);

    /// <summary>Says with a picture what the display says in words: the clips "right", "wrong" and "idle", where the panel has them.</summary>
    protected void Picture(string verdict) => Get<Animator>()?.RestartIfItHas(verdict);
}
