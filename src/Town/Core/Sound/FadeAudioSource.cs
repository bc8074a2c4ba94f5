/*
 * Raises a source's volume evenly, a step each frame, while the caller runs the steps.
 */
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
            // Over four ticks to a target of 1: 0.4, 0.6, 0.8, 1.
            audioSource.volume = float.Lerp(StartVolume, targetVolume, tick / (float)ticks);
            yield return Wait.Frame;
        }
    }
}
