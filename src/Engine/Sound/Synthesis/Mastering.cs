using Wuvi.Engine.Sound.Synthesis.Measures;
using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>What every clip goes through last: warmth, room, clean ends, its level's loudness.</summary>
static class Mastering
{
    /// <summary>Half of full scale, because five sounds, a loop and music may meet.</summary>
    const float Ceiling = 0.5f;

    /// <summary>The height from which on peaks are rounded off.</summary>
    const float Knee = Ceiling * 0.66f;

    /// <summary>A clip without any sample above this is left as it is.</summary>
    const float Silence = 1e-7f;

    /// <summary>The seconds for which a room rings at most, before a loop can begin in it.</summary>
    const double WarmUpSeconds = 1.5;

    public static float[] Finish(float[] mix, Recipe recipe)
    {
        float[] samples = InRoom(mix, recipe);
        float peak = Samples.Peak(samples);
        if (peak < Silence) return samples;
        if (!recipe.Loop) samples = Trimmed(samples, peak);

        float gain = (float)Samples.Gain(recipe.Level.Loudness + recipe.Db - Loudness.Of(samples, recipe.IsSustained));
        foreach (ref float sample in samples.AsSpan()) sample = Limited(sample * gain);
        return samples;
    }

    static float[] InRoom(float[] mix, Recipe recipe)
    {
        int tail = recipe.Loop || recipe.Room <= 0 ? 0 : Samples.In(0.15 + 0.9 * recipe.Room);
        float[] samples = mix;
        Array.Resize(ref samples, mix.Length + tail);
        var room = new WarmRoom(recipe.SoftHz, recipe.Room);

        // A copy of a loop's end goes first, so that the room already rings when the loop begins.
        if (recipe.Loop) room.Pass(mix[^Math.Min(mix.Length, Samples.In(WarmUpSeconds))..]);
        room.Pass(samples);
        return samples;
    }

    /// <summary>Without what is 60 dB below the peak at the start, and 56 dB at the end; both ends are faded.</summary>
    static float[] Trimmed(float[] samples, float peak)
    {
        int first = Array.FindIndex(samples, sample => Math.Abs(sample) >= peak * 0.001f);
        int end = Array.FindLastIndex(samples, sample => Math.Abs(sample) >= peak * 0.0015f) + 1;
        float[] trimmed = samples[Math.Max(0, first - 30)..Math.Min(samples.Length, end + 200)];
        Samples.FadeIn(trimmed, 40);
        Samples.FadeOut(trimmed, Math.Min(trimmed.Length / 4, Synth.Rate / 60));
        return trimmed;
    }

    /// <summary>Peaks above the knee are rounded off, never cut.</summary>
    static float Limited(float sample)
    {
        const float Headroom = Ceiling - Knee;
        float over = (Math.Abs(sample) - Knee) / Headroom;
        return over > 0 ? MathF.CopySign(Knee + Headroom * over / (1 + over), sample) : sample;
    }
}
