namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>A steady tone, or two of them slightly apart.</summary>
static class ToneSource
{
    const double HighestHz = 15000;

    /// <summary>Two tones together are about as loud as one alone.</summary>
    const float GainOfTwo = 0.7f;

    /// <summary>Where in its wave the second of two tones begins, for two voices never begin as one.</summary>
    const double PhaseOfSecond = 0.37;

    public static void Fill(float[] samples, Sounding sounding)
    {
        double apart = sounding.Layer.DoubleCents;
        if (apart == 0)
        {
            Add(samples, sounding, cents: 0, startPhase: 0, gain: 1);
            return;
        }
        Add(samples, sounding, cents: -apart / 2, startPhase: 0, GainOfTwo);
        Add(samples, sounding, cents: apart / 2, PhaseOfSecond, GainOfTwo);
    }

    static void Add(float[] samples, Sounding sounding, double cents, double startPhase, float gain)
    {
        var wave = new Wave(sounding.Layer.Kind, sounding.Pitch.Highest * sounding.PitchRatio, startPhase);
        double ratio = sounding.PitchRatio * Math.Pow(2, cents / 1200);
        double fit = sounding.IsLoop ? LoopFit(sounding, ratio) : 1;
        for (int start = 0; start < samples.Length; start += Synth.ControlStep)
        {
            wave.TuneTo(Math.Min(HertzAt(start, sounding, ratio, fit), HighestHz));
            foreach (ref float sample in Samples.StepAt(samples, start)) sample += gain * wave.Next();
        }
    }

    /// <summary>The slight retuning after which whole periods fit into the loop, so that its end meets its start.</summary>
    static double LoopFit(Sounding sounding, double ratio)
    {
        int length = Samples.In(sounding.Seconds);
        double periods = 0;
        for (int start = 0; start < length; start += Synth.ControlStep)
            periods += HertzAt(start, sounding, ratio, fit: 1) * Math.Min(Synth.ControlStep, length - start) / Synth.Rate;
        return Math.Max(1, Math.Round(periods)) / periods;
    }

    /// <summary>The pitch at a sample, with its vibrato, which takes a sixth of a second to come in.</summary>
    static double HertzAt(int sample, Sounding sounding, double ratio, double fit)
    {
        double second = sounding.SecondOf(sample);
        double hertz = sounding.Pitch.At(second, sounding.Seconds) * ratio * fit;
        var vibrato = sounding.Layer.Vibrato;
        if (vibrato.Depth == 0) return hertz;
        double onset = sounding.IsLoop ? 1 : Math.Min(1, second * 6);
        double swing = Math.Sin(2 * Math.PI * sounding.FittingRate(vibrato.Rate) * second);
        return hertz * (1 + Samples.Semitone * vibrato.Depth * swing * onset);
    }
}
