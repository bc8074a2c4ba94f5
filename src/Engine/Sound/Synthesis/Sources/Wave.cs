using System.Collections.Concurrent;

namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>One period of a steady tone, with only those harmonics that fit below the hiss, and a place in it.</summary>
struct Wave
{
    /// <summary>The samples of one period.</summary>
    const int Length = 2048;

    const double HighestHarmonicHz = 11000;

    static readonly Dictionary<string, WaveShape> Shapes = new()
    {
        ["sine"] = new(Harmonics: 1, Fall: 1),
        ["soft"] = new(Harmonics: 6, Fall: 2.4),
        ["hollow"] = new(Harmonics: 9, Fall: 1.9, HasOnlyOdd: true),
        ["reed"] = new(Harmonics: 14, Fall: 1.35),
        ["string"] = new(Harmonics: 20, Fall: 1.25),
        ["buzz"] = new(Harmonics: 28, Fall: 0.85),
    };

    /// <summary>The periods that have been computed so far.</summary>
    static readonly ConcurrentDictionary<(string Kind, int Harmonics), float[]> Periods = [];

    readonly float[] period;
    double place, stride;

    /// <param name="kind">One of the <see cref="Kinds"/>.</param>
    /// <param name="highestHz">The highest pitch that it will be tuned to.</param>
    /// <param name="startPhase">Where in its period it begins, 0 to 1.</param>
    public Wave(string kind, double highestHz, double startPhase = 0)
    {
        int harmonics = Math.Clamp((int)(HighestHarmonicHz / Math.Max(20, highestHz)), 1, Shapes[kind].Harmonics);
        period = Periods.GetOrAdd((kind, harmonics), key => PeriodOf(Shapes[key.Kind], key.Harmonics));
        place = startPhase * Length;
    }

    public static IEnumerable<string> Kinds => Shapes.Keys;

    public void TuneTo(double hertz) => stride = hertz * Length / Synth.Rate;

    public float Next()
    {
        int index = (int)place;
        float sample = period[index] + (float)(place - index) * (period[index + 1] - period[index]);
        place += stride;
        while (place >= Length) place -= Length;
        return sample;
    }

    /// <summary>All harmonics added up, brought to the same power for every shape. The first sample stands once more at the end.</summary>
    static float[] PeriodOf(WaveShape shape, int harmonics)
    {
        var period = new float[Length + 1];
        double power = 0;
        for (int harmonic = 1; harmonic <= harmonics; harmonic += shape.HasOnlyOdd ? 2 : 1)
        {
            double amplitude = Math.Pow(harmonic, -shape.Fall);
            double angle = 2 * Math.PI * harmonic / Length;
            power += amplitude * amplitude;
            for (int i = 0; i < period.Length; i++) period[i] += (float)(amplitude * Math.Sin(angle * i));
        }
        float gain = (float)(1 / Math.Sqrt(power));
        return Array.ConvertAll(period, sample => sample * gain);
    }

    /// <param name="Harmonics">How many there are at most, with the tone itself.</param>
    /// <param name="Fall">How much weaker the higher ones are: with 1 the second is half as strong as the first, with 2 a quarter.</param>
    /// <param name="HasOnlyOdd">Every other one is missing, as in a pipe that is closed at one end.</param>
    readonly record struct WaveShape(int Harmonics, double Fall, bool HasOnlyOdd = false);
}
