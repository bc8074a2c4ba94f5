namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Colours a layer: its "band", "high", "low" and "drive", in that order.</summary>
static class LayerFilters
{
    const double UsualQ = 0.7;

    enum Pass { Low, Band, High }

    public static void Apply(float[] samples, Sounding sounding)
    {
        var layer = sounding.Layer;
        if (layer.BandPass is { } band) Filter(samples, Pass.Band, band, UsualQ * layer.Q, sounding.Seconds);
        if (layer.HighPass is { } high) Filter(samples, Pass.High, high, UsualQ, sounding.Seconds);
        if (layer.LowPass is { } low) Filter(samples, Pass.Low, low, UsualQ, sounding.Seconds);
        if (layer.Drive > 0) Saturate(samples, (float)(1 + 6 * layer.Drive));
    }

    static void Filter(float[] samples, Pass pass, Glide cutoff, double q, double seconds)
    {
        var resonator = new Resonator();
        float damping = (float)(1 / Math.Max(0.1, q));
        float bandGain = damping * (float)Math.Sqrt(Math.Max(1, q));
        for (int start = 0; start < samples.Length; start += Synth.ControlStep)
        {
            if (start == 0 || !cutoff.IsSteady)
            {
                double second = Samples.Seconds(start);
                float hertz = Math.Clamp(cutoff.At(second > seconds ? second - seconds : second, seconds), 15, 18000);
                resonator.Tune((float)Math.Tan(Math.PI * hertz / Synth.Rate), damping);
            }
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

    static void Saturate(float[] samples, float push)
    {
        float peak = Samples.Peak(samples);
        if (peak < 1e-6f) return;
        float before = push / peak;
        float after = 1 / Squash(push);
        foreach (ref float sample in samples.AsSpan()) sample = Squash(sample * before) * after;
    }

    static float Squash(float sample) => sample / (1 + Math.Abs(sample));
}
