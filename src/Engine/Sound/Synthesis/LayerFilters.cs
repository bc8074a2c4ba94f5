using Wuvi.Engine.Sound.Synthesis.Sources;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Colours a layer: its "band", "high", "low" and "drive", in that order.</summary>
static class LayerFilters
{
    /// <summary>A filter's usual "q": it cuts without ringing.</summary>
    const double UsualQ = 0.7;

    const float LowestHz = 15, HighestHz = 18000;

    /// <summary>A layer with no sample above this has nothing to be rough.</summary>
    const float Silence = 1e-6f;

    enum Pass { Low, Band, High }

    public static void Apply(float[] samples, Sounding sounding)
    {
        var layer = sounding.Layer;
        if (layer.BandPass is { } band) Filter(samples, Pass.Band, band, UsualQ * layer.Q, sounding.Seconds);
        if (layer.HighPass is { } high) Filter(samples, Pass.High, high, UsualQ, sounding.Seconds);
        if (layer.LowPass is { } low) Filter(samples, Pass.Low, low, UsualQ, sounding.Seconds);
        if (layer.Drive > 0) Saturate(samples, push: (float)(1 + 6 * layer.Drive));
    }

    static void Filter(float[] samples, Pass pass, Glide cutoff, double q, double seconds)
    {
        var resonator = new Resonator();
        float damping = (float)(1 / Math.Max(0.1, q));

        // A narrow band lets less through, and is made louder for that.
        float bandGain = damping * (float)Math.Sqrt(Math.Max(1, q));
        for (int start = 0; start < samples.Length; start += Synth.ControlStep)
        {
            if (start == 0 || !cutoff.IsSteady) resonator.Tune(Tangent(cutoff, Samples.Seconds(start), seconds), damping);
            foreach (ref float sample in Samples.StepAt(samples, start))
            {
                var (low, band) = resonator.Next(sample);
                sample = pass switch
                {
                    Pass.Low => low,
                    Pass.Band => band * bandGain,
                    _ => sample - damping * band - low,
                };
            }
        }
    }

    /// <summary>The frequency at a second, as a resonator takes it. What sounds on past its end begins again.</summary>
    static float Tangent(Glide cutoff, double second, double seconds)
    {
        float hertz = cutoff.At(second > seconds ? second - seconds : second, seconds);
        return (float)Math.Tan(Math.PI * Math.Clamp(hertz, LowestHz, HighestHz) / Synth.Rate);
    }

    /// <summary>Rounds off the crests of the wave, which adds overtones. The highest stays as high as it was.</summary>
    static void Saturate(float[] samples, float push)
    {
        float peak = Samples.Peak(samples);
        if (peak < Silence) return;
        float before = push / peak;
        float after = 1 / Squash(push);
        foreach (ref float sample in samples.AsSpan()) sample = Squash(sample * before) * after;
    }

    static float Squash(float sample) => sample / (1 + Math.Abs(sample));
}
