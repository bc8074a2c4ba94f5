using System.Buffers.Binary;
using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Turns recipes into samples: mono, -1 to 1. The same recipe always gives the same samples, on any thread.</summary>
public static class Synth
{
    /// <summary>Samples a second.</summary>
    public const int Rate = 44100;

    /// <summary>Pitches, filters and volumes are renewed after this many samples.</summary>
    internal const int ControlStep = 32;

    /// <summary>The recipe's clip. Variants 0, 1, 2 ... sound slightly different.</summary>
    public static float[] Render(Recipe recipe, int variant = 0)
    {
        if (recipe is { Layers: [], Tune: null }) return new float[Samples.In(recipe.Seconds)];

        var random = new SoundRandom(recipe.Name, variant);
        double shift = recipe.Shift + (variant == 0 ? 0 : random.Signed() * recipe.Vary);
        float[] tune = recipe.Tune == null ? [] : new TunePlayer(recipe.Tune, recipe.Shift, recipe.Loop, random).Play();
        float[] mix = recipe.Layers.Length == 0 ? tune : WithLayers(tune, recipe, shift, random);
        return Mastering.Finish(mix, recipe);
    }

    /// <summary>The samples as 16-bit numbers, the low byte first, as sound devices and WAV files take them.</summary>
    public static byte[] ToPcm(float[] samples, float gain = 1)
    {
        var bytes = new byte[samples.Length * sizeof(short)];
        for (int i = 0; i < samples.Length; i++)
        {
            float level = Math.Clamp(MathF.Round(samples[i] * gain * short.MaxValue), short.MinValue, short.MaxValue);
            BinaryPrimitives.WriteInt16LittleEndian(bytes.AsSpan(i * sizeof(short)), (short)level);
        }
        return bytes;
    }

    /// <summary>The recipe's layers, together with its tune, if it has one. A tune says how long a loop is.</summary>
    static float[] WithLayers(float[] tune, Recipe recipe, double shift, SoundRandom random)
    {
        int length = recipe.Tune == null ? Samples.In(recipe.Seconds) : tune.Length;
        var mixdown = new Mixdown(recipe.Loop ? length : 0);
        mixdown.Add(tune, second: 0, gain: 1);
        foreach (var layer in recipe.Layers) LayerPlayer.Play(layer, shift, mixdown, random);
        return mixdown.Result();
    }
}
