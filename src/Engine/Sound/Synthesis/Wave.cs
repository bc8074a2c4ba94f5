/*
 * Plays a tone by stepping through a table of one period, blending neighbouring entries. The
 * constructor picks the table by kind and highest pitch; it is built on first use and shared
 * afterwards. TuneTo sets the step per sample, and until it is called Next repeats one value.
 */
using System.Collections.Concurrent;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>One period of a steady tone, with only those harmonics that fit below the hiss, and a place in it.</summary>
struct Wave
{
    const int Length = 2048;
    const double HighestHarmonicHz = 11000;

    static readonly Dictionary<string, (int Harmonics, double Fall, bool OnlyOdd)> Shapes = new()
    {
        ["sine"] = (1, 1, false),
        ["soft"] = (6, 2.4, false),
        ["hollow"] = (9, 1.9, true),
        ["reed"] = (14, 1.35, false),
        ["string"] = (20, 1.25, false),
        ["buzz"] = (28, 0.85, false),
    };

    static readonly ConcurrentDictionary<(string Kind, int Harmonics), float[]> Tables = [];

    readonly float[] table;
    double phase;
    double stride;

    public Wave(string kind, double highestHz, double startPhase = 0)
    {
        // Fewer harmonics fit as the pitch rises: a reed has 14 at 440 Hz (11000 / 440 = 25,
        // capped), but 5 at 2000 Hz.
        int harmonics = Math.Clamp((int)(HighestHarmonicHz / Math.Max(20, highestHz)), 1, Shapes[kind].Harmonics);
        table = Tables.GetOrAdd((kind, harmonics), key => Tabulate(key.Kind, key.Harmonics));
        // A fraction of a period, from 0 to below 1, because Next reads the table before it wraps.
        phase = startPhase * Length;
    }

    public static IEnumerable<string> Kinds => Shapes.Keys;

    public void TuneTo(double hertz) => stride = hertz * Length / Synth.Rate;

    public float Next()
    {
        int index = (int)phase;
        float sample = table[index] + (float)(phase - index) * (table[index + 1] - table[index]);
        phase += stride;
        while (phase >= Length) phase -= Length;
        return sample;
    }

    static float[] Tabulate(string kind, int harmonics)
    {
        var shape = Shapes[kind];
        // The extra entry closes the period, so that index + 1 exists at 2047.
        var table = new float[Length + 1];
        double power = 0;
        for (int harmonic = 1; harmonic <= harmonics; harmonic += shape.OnlyOdd ? 2 : 1)
        {
            double amplitude = Math.Pow(harmonic, -shape.Fall);
            double angle = 2 * Math.PI * harmonic / Length;
            power += amplitude * amplitude;
            for (int i = 0; i < table.Length; i++) table[i] += (float)(amplitude * Math.Sin(angle * i));
        }
        // Brings each shape to the same root mean square, about 0.71; peaks may pass 1.
        float gain = (float)(1 / Math.Sqrt(power));
        return Array.ConvertAll(table, sample => sample * gain);
    }
}
