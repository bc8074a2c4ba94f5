namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>Noise, from hissing white to rumbling brown.</summary>
static class NoiseSource
{
    public static readonly string[] Kinds = ["white", "pink", "brown"];

    public static void Fill(Span<float> samples, string kind, SoundRandom random)
    {
        foreach (ref float sample in samples) sample = random.Signed();
        if (kind == "pink") MakePink(samples);
        else if (kind == "brown") MakeBrown(samples);
    }

    /// <summary>
    /// Makes white noise fall off by 3 dB an octave. Three smoothed noises do that nearly, when each reaches some three octaves
    /// further up than the one before.
    /// </summary>
    static void MakePink(Span<float> samples)
    {
        float low = 0, middle = 0, high = 0;
        foreach (ref float sample in samples)
        {
            low += 0.008f * (sample - low);
            middle += 0.07f * (sample - middle);
            high += 0.5f * (sample - high);
            sample = 7f * low + 2.2f * middle + 0.5f * high;
        }
    }

    /// <summary>Makes white noise fall off by 6 dB an octave, and about as loud as it was.</summary>
    static void MakeBrown(Span<float> samples)
    {
        float low = 0;
        foreach (ref float sample in samples)
        {
            low += 0.02f * (sample - low);
            sample = 9f * low;
        }
    }
}
