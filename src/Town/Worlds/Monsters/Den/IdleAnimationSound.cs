namespace Wuvi.Worlds.Monsters.Den;

/// <summary>For whoever breathes, snores or hums: its idle clip calls for the sounds.</summary>
public sealed class IdleAnimationSound : IEntity
{
    /// <summary>The source of its sounds; left out, one of its own.</summary>
    [Own] public AudioSource? audioSource;

    readonly Dictionary<string, SoundClip?> clips = [];

    public override void Init() => audioSource ??= Node.GetOrAddComponent<AudioSource>();

    /// <summary>For the clip's events. Without a sound it falls silent.</summary>
    public void PlayIdleAnimationSound(string sound)
    {
        if (!clips.TryGetValue(sound, out var clip)) clips[sound] = clip = sound == "" ? null : iSystem.Audio.GetAudioClip(OwnSound(sound));
        audioSource!.Stop();
        audioSource.clip = clip;
        audioSource.Play();
    }
}
