namespace Wuvi.Kit.Vaults;

/// <summary>
/// A game on a panel that opens a vault. Once the panel is away its tasks end, so whatever they began they undo as they end:
/// a game that is closed in the middle of a verdict is ready for the next time, and opens nothing.
/// </summary>
public abstract class IVaultGame : IOTapTarget
{
    /// <summary>Heard when the game is won, and when the child has to try again.</summary>
    [SoundKey] public string? winSound, lossSound;

    int round;

    /// <summary>A verdict is being shown. Until it is over nothing else counts.</summary>
    public bool isChecking { get; protected set; }

    /// <summary>No key is silence.</summary>
    public void PlayGameSound(string? key) => iSystem.Audio.PlayOneShot(key);

    /// <summary>Whatever is still being judged comes to nothing.</summary>
    protected void BeginRound() => (round, isChecking) = (round + 1, false);

    /// <summary>Shows the verdict for a while, and then acts on it, unless the panel has been closed or another round has begun.</summary>
    protected Steps Judge(string? sound, float seconds, Action then)
    {
        int judged = round;
        isChecking = true;
        try
        {
            PlayGameSound(sound);
            yield return Wait.Seconds(seconds);
            if (round == judged) then();
        }
        finally
        {
            if (round == judged) isChecking = false;
        }
    }

    /// <summary>
    /// Says with a picture what the display says in words: the clips "right", "wrong", "idle" and "typing", where the panel has them.
    /// </summary>
    protected void Picture(string verdict) => Get<Animator>()?.RestartIfItHas(verdict);
}
