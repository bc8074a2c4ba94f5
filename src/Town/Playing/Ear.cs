namespace Wuvi.Playing;

/// <summary>Listens in place of a speaker. Sounds are called by their files' names.</summary>
public sealed class Ear : ISpeaker
{
    readonly Dictionary<AudioSource, string> loops = [];

    /// <summary>Everything that has begun to sound, in order.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>The endless sounds of this moment.</summary>
    public IEnumerable<string> Loops => loops.Values;

    public void Prepare(SoundClip clip) { }

    public void Play(AudioSource source)
    {
        Stop(source);
        Heard.Add(source.clip!.Name);
        if (source.loop) loops[source] = source.clip.Name;
    }

    public void Stop(AudioSource source) => loops.Remove(source);
}
