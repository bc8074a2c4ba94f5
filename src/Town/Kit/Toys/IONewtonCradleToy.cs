namespace Wuvi.Kit.Toys;

/// <summary>Balls on strings that knock at each other: its clips call for every knock.</summary>
public sealed class IONewtonCradleToy : IOSimpleTap
{
    /// <summary>Heard when the balls knock at each other.</summary>
    [SoundKey] public string? toySound;

    public void PlayAudio() => iSystem.Audio.PlayOneShot(toySound);
}
