namespace Wuvi.Core.Sound;

/// <summary>Fades the source on its node in, over a second.</summary>
public sealed class FadeOutSound : Component
{
    protected override void OnEnable() => Run(FadeAudioSource.StartFade(Get<AudioSource>()!, 1, 1));
}
