namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>Something struck: the modes of its material ring out over a short dull knock.</summary>
static class HitSource
{
    const double HighestHz = 15000;

    /// <summary>The amplitude below which a mode is left out.</summary>
    const double Inaudible = 0.0005;

    /// <summary>No two knocks on wood are alike: the higher modes differ in pitch by this share, and all in strength.</summary>
    const double PitchSpread = 0.012, DbSpread = 1.5;

    /// <summary>Until the knock and the slowest mode have died away.</summary>
    public static double NaturalSeconds(SoundLayer layer, double pitchRatio)
    {
        var material = Material.All[layer.Kind];
        double ringing = RingSeconds(material, layer, layer.StartHz * pitchRatio) * material.Modes.Max(mode => mode.Ring);
        return Math.Max(material.Knock.Seconds, ringing) * 1.1 + 0.01;
    }

    public static void Fill(float[] samples, Sounding sounding, SoundRandom random)
    {
        var layer = sounding.Layer;
        var material = Material.All[layer.Kind];
        double lowestHz = sounding.StartHz;
        double ringSeconds = RingSeconds(material, layer, lowestHz);
        double unevenness = material.IsTuned ? 0 : 1;
        foreach (var mode in material.Modes)
        {
            double hertz = lowestHz * mode.Ratio * (1 + (mode.Ratio == 1 ? 0 : PitchSpread * unevenness * random.Signed()));
            double strength = Samples.Gain(mode.Db + DbSpread * unevenness * random.Signed());
            double amplitude = strength * ShareWakened(hertz, lowestHz, layer.Hard);
            if (hertz <= HighestHz && amplitude >= Inaudible) AddMode(samples, sounding, hertz, amplitude, ringSeconds * mode.Ring);
        }
        AddKnock(samples, material, layer.Hard, lowestHz, random);
        Samples.FadeIn(samples, Samples.In(TouchSeconds(layer.Hard)));
    }

    /// <summary>High notes ring shorter than low ones, as far as the material's slope says.</summary>
    static double RingSeconds(Material material, SoundLayer layer, double hertz) =>
        material.RingSeconds * layer.Ring * Math.Clamp(Math.Pow(material.Pitch / hertz, material.RingSlope), 0.25, 3);

    /// <summary>How long the beater touches: felt for 2 ms, hard wood for less than half of one.</summary>
    static double TouchSeconds(double hard) => 0.0004 + 0.003 * Math.Max(0, 0.6 - hard);

    /// <summary>The share of a mode that the beater wakens. A soft one touches longer, and leaves the high modes asleep.</summary>
    static double ShareWakened(double hertz, double lowestHz, double hard)
    {
        double reachHz = 900 * Math.Pow(2, 4.2 * hard);
        double outOfReach = Math.Clamp((hertz * hertz - lowestHz * lowestHz) / (reachHz * reachHz), -1, 40);
        return Math.Exp(-0.5 * outOfReach);
    }

    /// <summary>A dying sine, as the shadow of a point that spirals inwards: no sine has to be computed per sample.</summary>
    static void AddMode(float[] samples, Sounding sounding, double hertz, double amplitude, double ringSeconds)
    {
        var pitch = sounding.Pitch;
        var ringing = samples.AsSpan(0, Math.Min(samples.Length, Samples.In(ringSeconds * 1.15)));
        double decay = Math.Exp(-Samples.DiedAway / (ringSeconds * Synth.Rate));
        var (x, y) = (0f, (float)amplitude);
        var (cos, sin) = (0f, 0f);
        for (int start = 0; start < ringing.Length; start += Synth.ControlStep)
        {
            if (start == 0 || !pitch.IsSteady)
            {
                float bend = pitch.At(Samples.Seconds(start), sounding.Seconds) / pitch.First;
                double angle = 2 * Math.PI * Math.Min(HighestHz, hertz * bend) / Synth.Rate;
                cos = (float)(decay * Math.Cos(angle));
                sin = (float)(decay * Math.Sin(angle));
            }
            foreach (ref float sample in Samples.StepAt(ringing, start))
            {
                sample += x;
                (x, y) = (x * cos + y * sin, y * cos - x * sin);
            }
        }
    }

    /// <summary>Noise, made dull twice over, that falls by 48 dB. A hard beater and a small thing have a brighter one.</summary>
    static void AddKnock(float[] samples, Material material, double hard, double hertz, SoundRandom random)
    {
        var knock = material.Knock;
        int length = Math.Min(samples.Length, Samples.In(knock.Seconds));
        double brightnessHz = Math.Min(knock.Hz * (0.5 + 1.25 * hard) * Math.Sqrt(hertz / material.Pitch), 9000);
        float smoothing = Samples.Smoothing(brightnessHz);
        float gain = (float)(Samples.Gain(knock.Db) * 0.9 / Math.Sqrt(smoothing));
        float decay = (float)Math.Exp(-5.5 / length);
        float dull = 0, duller = 0;
        for (int i = 0; i < length; i++)
        {
            dull += smoothing * (random.Signed() - dull);
            duller += smoothing * (dull - duller);
            samples[i] += duller * gain;
            gain *= decay;
        }
    }
}
