using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.FireStation.Quarters;

/// <summary>A picture with fires to put out. It goes away when none is left.</summary>
public abstract class FireGame : IPictureBoard
{
    const float SecondsToAdmire = 1.5f;

    /// <summary>Heard when all fires are out.</summary>
    [SoundKey] public string? winSound;

    /// <summary>Set off when no fire is left.</summary>
    public Call? whenSolved;

    public void Lerpdown() => canvas.Open();

    public void CloseMiniGame() => LerpUp();

    public void LerpUp() => canvas.Close();

    /// <summary>It runs in the room, and so to its end even when the picture is put away at once.</summary>
    public void Win()
    {
        iSystem.Audio.PlayOneShot(winSound);
        whenSolved?.Invoke();
        CloseAfter(SecondsToAdmire);
    }
}
