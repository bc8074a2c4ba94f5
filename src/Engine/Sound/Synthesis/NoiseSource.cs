/*
 * Overwrites a buffer with random samples, then darkens them in place through one-pole low-passes
 * if the kind asks for it.
 */
namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Noise, from hissing white to rumbling brown.</summary>
static class NoiseSource
{
    public static readonly string[] Kinds = ["white", "pink", "brown"];

    public static void Fill(Span<float> samples, string kind, SoundRandom random)
    {
        foreach (ref float sample in samples) sample = random.Signed();
        // Any other kind, "white" included, stays as drawn.
        if (kind == "pink") MakePink(samples);
        else if (kind == "brown") MakeBrown(samples);
    }

    /// <summary>Three smoothed noises an equal way apart fall off like pink noise.</summary>
    static void MakePink(Span<float> samples)
    {
        var (low, middle, high) = (0f, 0f, 0f);
        foreach (ref float sample in samples)
        {
            low += 0.008f * (sample - low);
            middle += 0.07f * (sample - middle);
            high += 0.5f * (sample - high);
            // Overwrites the raw sample only after all three smoothers have read it.
            sample = 7f * low + 2.2f * middle + 0.5f * high;
        }
    }

    static void MakeBrown(Span<float> samples)
    {
        float low = 0;
        foreach (ref float sample in samples)
        {
            low += 0.02f * (sample - low);
            // Smoothing by 0.02 leaves sqrt(0.02 / 1.98), about a tenth, of white noise's RMS;
            // times 9 restores roughly 0.9 of it.
            sample = 9f * low;
        }
    }
}
