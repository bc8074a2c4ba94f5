namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>The small arithmetic of sampled sound.</summary>
static class Samples
{
    /// <summary>A sound has died away when it has fallen by 60 dB: to e to the power of minus this.</summary>
    public const double DiedAway = 6.908;

    /// <summary>A semitone, as a share of the frequency; near enough for the small swings of a vibrato.</summary>
    public const double Semitone = 0.0578;

    /// <summary>What measures call silence.</summary>
    const double SilenceDb = -120;

    /// <summary>How many samples there are in so many seconds.</summary>
    public static int In(double seconds) => (int)(seconds * Synth.Rate);

    /// <summary>How many seconds so many samples last.</summary>
    public static double Seconds(int samples) => samples / (double)Synth.Rate;

    /// <summary>The factor on the samples that makes them so much louder.</summary>
    public static double Gain(double db) => Math.Pow(10, db / 20);

    /// <summary>How much louder a factor makes samples.</summary>
    public static double Decibels(double gain) => gain <= 1e-6 ? SilenceDb : 20 * Math.Log10(gain);

    /// <summary>The factor on a frequency that makes it so much higher.</summary>
    public static double Ratio(double semitones) => Math.Pow(2, semitones / 12);

    /// <summary>The share of the way that a simple low pass at this frequency goes with each sample.</summary>
    public static float Smoothing(double hertz) => (float)(1 - Math.Exp(-2 * Math.PI * hertz / Synth.Rate));

    /// <summary>The samples from one renewal of pitches, filters and volumes to the next.</summary>
    public static Span<float> StepAt(Span<float> samples, int start) =>
        samples[start..Math.Min(samples.Length, start + Synth.ControlStep)];

    /// <summary>The largest distance of a sample from zero.</summary>
    public static float Peak(float[] samples)
    {
        float peak = 0;
        foreach (float sample in samples) peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }

    public static void FadeIn(float[] samples, int length)
    {
        for (int i = 0; i < length && i < samples.Length; i++) samples[i] *= i / (float)length;
    }

    public static void FadeOut(float[] samples, int length)
    {
        length = Math.Min(length, samples.Length);
        for (int i = 0; i < length; i++) samples[^(i + 1)] *= i / (float)length;
    }
}
