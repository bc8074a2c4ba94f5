/*
 * Fills a buffer with a synthetic voice: a buzz wave mixed with smoothed noise runs through three
 * parallel resonators. Once per control step the speech moves on, and the throat's pitch and the
 * resonators follow it. Wave, noise and resonators keep their state between steps, so the sound
 * runs on without a break.
 */
namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Speaks nonsense syllables ("ba-do li"), animal calls ("miau") and laughter: a buzzing throat behind a moving mouth.</summary>
static class VoiceSource
{
    /// <summary>
    /// An empty text still gets 0.05 seconds; letters whose lengths add up to 2 get 0.29.
    /// </summary>
    public static double NaturalSeconds(string text) => text.Sum(letter => MouthShape.Of(letter).Length) * 0.12 + 0.05;

    public static void Fill(float[] samples, Sounding sounding, SoundRandom random)
    {
        var layer = sounding.Layer;
        var speech = new Speech(layer, sounding.Seconds, random);
        // The wave picks its harmonics once, from this highest pitch; the factor 1.2 leaves room
        // for lilt, drift and vibrato.
        var throat = new Wave("buzz", Math.Max(60, sounding.Pitch.Highest * sounding.PitchRatio) * 1.2);
        var low = new Resonator();
        var middle = new Resonator();
        var high = new Resonator();
        float size = (float)layer.Size;
        float breath = (float)layer.Breath;
        float bright = 0.25f + (float)layer.Bright * 0.7f;
        float air = 0;
        for (int start = 0; start < samples.Length; start += Synth.ControlStep)
        {
            double second = Samples.Seconds(start);
            speech.MoveTo(second);
            var mouth = speech.Mouth;
            double hertz = HertzAt(second, sounding, speech);
            throat.TuneTo(hertz);
            Tune(ref low, Math.Max(mouth.LowHz * size, (float)hertz), q: 5);
            Tune(ref middle, mouth.MiddleHz * size, q: 9);
            Tune(ref high, mouth.HighHz * size, q: 11);
            float airGain = mouth.Hiss * 1.6f + breath * mouth.Voiced * 0.8f;
            foreach (ref float sample in Samples.StepAt(samples, start))
            {
                // Moves halfway to a new random value, which dulls the noise. It draws for each
                // sample, even when airGain is 0.
                air += 0.5f * (random.Signed() - air);
                float raw = throat.Next() * mouth.Voiced * (1 - 0.5f * breath) + air * airGain;
                sample = Formant(ref low, raw) + bright * 0.8f * Formant(ref middle, raw) + bright * 0.35f * Formant(ref high, raw);
            }
        }
    }

    /// <summary>
    /// Lilt counts in semitones, so 12 doubles the pitch; Drift is a fraction, so 0.01 adds one
    /// percent.
    /// </summary>
    static double HertzAt(double second, Sounding sounding, Speech speech)
    {
        var vibrato = sounding.Layer.Vibrato;
        double written = sounding.Pitch.At(second, sounding.Seconds) * sounding.PitchRatio;
        double spoken = written * Math.Pow(2, speech.Lilt / 12) * (1 + speech.Drift);
        return spoken * (1 + Samples.Semitone * vibrato.Depth * Math.Sin(2 * Math.PI * vibrato.Rate * second));
    }

    /// <summary>
    /// The clamp keeps the tangent's angle below about 0.64, far from its pole at a quarter turn.
    /// </summary>
    static void Tune(ref Resonator resonator, float hertz, float q) =>
        resonator.Tune(MathF.Tan(MathF.PI * Math.Clamp(hertz, 80, 9000) / Synth.Rate), 1 / q);

    static float Formant(ref Resonator resonator, float sample) => resonator.Next(sample).Band * 0.4f;
}
