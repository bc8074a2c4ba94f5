using Wuvi.Engine.Sound.Synthesis;
using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Sound;

/// <summary>A sound, synthesised from its recipe when it is first needed.</summary>
public sealed class SoundClip(string name, Recipe recipe)
{
    /// <summary>The key that asks for silence, also in place of a usual sound. It has no clip.</summary>
    public const string Silence = "blank";

    /// <summary>Makes up for sound devices, which give either side only 0.6 of a clip that has one channel.</summary>
    const float Boost = 1.5f;

    /// <summary>A loop that began with a larger sample than this would begin with a tick.</summary>
    const float Inaudible = 0.003f;

    Lazy<(byte[] Samples, BassLine Bass)> made = Later(recipe);
    BassLine? bass;
    int length;

    public string Name => name;

    public Recipe Recipe => recipe;

    /// <summary>What is wrong with its file, with the place; it is told whenever the sound is played.</summary>
    public string? Mistake { get; internal set; }

    /// <summary>Mono, 16 bit, at <see cref="Synth.Rate"/>.</summary>
    public byte[] Samples => made.Value.Samples;

    public float Seconds => (length > 0 ? length : length = Samples.Length / sizeof(short)) / (float)Synth.Rate;

    /// <summary>The same, without waiting: none until its samples have been made.</summary>
    internal float? KnownSeconds => length > 0 || HasSamples ? Seconds : null;

    /// <summary>Its lowest frequencies at each moment; none until its samples have been made.</summary>
    internal BassLine? Bass => bass ??= HasSamples ? made.Value.Bass : null;

    internal bool HasSamples => made.IsValueCreated;

    public override string ToString() => name;

    /// <summary>Frees the samples, but not what is known of them. They are made again, the same, when they are needed.</summary>
    internal void Forget()
    {
        if (HasSamples) _ = (Seconds, Bass);
        made = Later(recipe);
    }

    static Lazy<(byte[] Samples, BassLine Bass)> Later(Recipe recipe) => new(() =>
    {
        float[] samples = Synth.Render(recipe);
        if (recipe.Loop) samples = FromSilence(samples);
        return (Synth.ToPcm(samples, Boost), new BassLine(samples));
    });

    /// <summary>The same loop, begun a moment earlier: at the last place near its end that is as good as silent.</summary>
    static float[] FromSilence(float[] loop)
    {
        int start = Array.FindLastIndex(loop, sample => Math.Abs(sample) < Inaudible);
        return start < 0 ? loop : [.. loop[start..], .. loop[..start]];
    }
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
