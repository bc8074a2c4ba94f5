namespace Wuvi.Core.Sound;

public static class FadeAudioSource
{
    const float StartVolume = 0.2f;

    /// <summary>Always begins softly, whatever the source's volume was.</summary>
    public static Steps StartFade(AudioSource audioSource, float duration, float targetVolume)
    {
        int ticks = Stage.TicksIn(duration);
        for (int tick = 1; tick <= ticks; tick++)
        {
            audioSource.volume = float.Lerp(StartVolume, targetVolume, tick / (float)ticks);
            yield return Wait.Frame;
        }
    }
}

/// <summary>Fades the source on its node in, over a second.</summary>
public sealed class FadeOutSound : Component
{
    protected override void OnEnable() => Run(FadeAudioSource.StartFade(Get<AudioSource>()!, 1, 1));
}
