using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Engine.Sound;

/// <summary>A sound, synthesised from its recipe when it is first needed.</summary>
public sealed class SoundClip(string name, Recipe recipe)
{
    /// <summary>The key that asks for silence, also in place of a usual sound. It has no clip.</summary>
    public const string Silence = "blank";

    readonly Lazy<short[]> samples = new(() => Synth.ToPcm(Synth.Render(recipe)));

    public string Name => name;

    public Recipe Recipe => recipe;

    /// <summary>What is wrong with its file, with the place; it is told whenever the sound is played.</summary>
    public string? Mistake { get; internal set; }

    /// <summary>Mono, 16 bit, at <see cref="Synth.Rate"/>.</summary>
    public short[] Samples => samples.Value;

    public float Seconds => Samples.Length / (float)Synth.Rate;

    public override string ToString() => name;
}

/// <summary>The sounds of a running stage go here.</summary>
public interface ISpeaker
{
    /// <summary>Begins to make the clip ready, without holding up a picture.</summary>
    void Prepare(SoundClip clip);

    /// <summary>Starts the source's clip in place of whatever that source was playing.</summary>
    void Play(AudioSource source);

    void Stop(AudioSource source);
}
