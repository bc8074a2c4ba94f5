using Wuvi.Kit.Media;

namespace Wuvi.Playing;

/// <summary>Listens to all that is played, and passes it on where there is a speaker. Sounds are called by their files' names.</summary>
public sealed class Ear(ISpeaker? speaker) : ISpeaker
{
    readonly Dictionary<AudioSource, string> loops = [];

    /// <summary>Everything that has begun to sound, in order.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>The endless sounds of this moment.</summary>
    public IEnumerable<string> Loops => loops.Values;

    /// <summary>The endless sounds of this moment, but for the room's own quiet tune.</summary>
    public IEnumerable<string> LoopsOfThings =>
        loops.Where(loop => loop.Key.Get<BackGroundSoundPlayer>() == null).Select(loop => loop.Value);

    public void Prepare(SoundClip clip) => speaker?.Prepare(clip);

    public void Play(AudioSource source)
    {
        Stop(source);
        speaker?.Play(source);
        Heard.Add(source.clip!.Name);
        if (source.loop) loops[source] = source.clip.Name;
    }

    public void Stop(AudioSource source)
    {
        loops.Remove(source);
        speaker?.Stop(source);
    }
}
