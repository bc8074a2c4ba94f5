namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>Speaks nonsense syllables ("ba-do li"), animal calls ("miau") and laughter: a buzzing throat behind a moving mouth.</summary>
static class VoiceSource
{
    const double VowelSeconds = 0.12;

    const double LowestThroatHz = 60;

    /// <summary>How narrow the three resonances of a mouth are.</summary>
    const float LowQ = 5, MiddleQ = 9, HighQ = 11;

    public static double NaturalSeconds(string text) => text.Sum(letter => MouthShape.Of(letter).Length) * VowelSeconds + 0.05;

    public static void Fill(float[] samples, Sounding sounding, SoundRandom random)
    {
        var layer = sounding.Layer;
        var speech = new Speech(layer, sounding.Seconds, random);
        double highestHz = Math.Max(LowestThroatHz, sounding.Pitch.Highest * sounding.PitchRatio);
        // Speech rises above the written pitch, so there must be room for that.
        var throat = new Wave("buzz", highestHz * 1.2);
        Resonator low = new(), middle = new(), high = new();
        float size = (float)layer.Size, breath = (float)layer.Breath;
        float brightness = 0.25f + (float)layer.Bright * 0.7f;
        float air = 0;
        for (int start = 0; start < samples.Length; start += Synth.ControlStep)
        {
            double second = Samples.Seconds(start);
            speech.MoveTo(second);
            var mouth = speech.Mouth;
            double hertz = HertzAt(second, sounding, speech);
            throat.TuneTo(hertz);
            // No mouth resonates below the pitch of its throat.
            Tune(ref low, Math.Max(mouth.LowHz * size, (float)hertz), LowQ);
            Tune(ref middle, mouth.MiddleHz * size, MiddleQ);
            Tune(ref high, mouth.HighHz * size, HighQ);
            float airGain = mouth.Hiss * 1.6f + breath * mouth.Voiced * 0.8f;
            foreach (ref float sample in Samples.StepAt(samples, start))
            {
                air += 0.5f * (random.Signed() - air);
                float raw = throat.Next() * mouth.Voiced * (1 - 0.5f * breath) + air * airGain;
                sample = Resonance(ref low, raw)
                    + brightness * 0.8f * Resonance(ref middle, raw)
                    + brightness * 0.35f * Resonance(ref high, raw);
            }
        }
    }

    /// <summary>The pitch of the throat: the written one, with the melody of speech and its vibrato.</summary>
    static double HertzAt(double second, Sounding sounding, Speech speech)
    {
        var vibrato = sounding.Layer.Vibrato;
        double written = sounding.Pitch.At(second, sounding.Seconds) * sounding.PitchRatio;
        double spoken = written * Math.Pow(2, speech.Lilt / 12) * (1 + speech.Drift);
        return spoken * (1 + Samples.Semitone * vibrato.Depth * Math.Sin(2 * Math.PI * vibrato.Rate * second));
    }

    static void Tune(ref Resonator resonator, float hertz, float q) =>
        resonator.Tune(MathF.Tan(MathF.PI * Math.Clamp(hertz, 80, 9000) / Synth.Rate), 1 / q);

    static float Resonance(ref Resonator resonator, float sample) => resonator.Next(sample).Band * 0.4f;
}
