using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Sound.Synthesis.Measures;

/// <summary>What numbers can tell about a rendered clip. Levels are decibels below full scale.</summary>
public sealed class SoundMeasures
{
    /// <summary>The samples in a millisecond.</summary>
    const int Millisecond = Synth.Rate / 1000;

    /// <summary>Keeps silence out of divisions.</summary>
    const double NeverZero = 1e-7;

    /// <summary>Measures a clip that was rendered from the recipe.</summary>
    public SoundMeasures(Recipe recipe, float[] clip)
    {
        float peak = Samples.Peak(clip);
        IsSilent = peak == 0;
        Seconds = Samples.Seconds(clip.Length);
        PeakDb = Samples.Decibels(peak);
        RmsDb = Samples.Decibels(Math.Sqrt(clip.Average(sample => (double)sample * sample)));
        OffsetDb = Samples.Decibels(Math.Abs(clip.Average()));
        LoudnessDb = Loudness.Of(clip, recipe.IsSustained);
        StartDb = Samples.Decibels(Math.Abs(clip[0]) + Math.Abs(clip[1] - clip[0]));
        EndDb = Samples.Decibels(Samples.Peak(clip[^Millisecond..]));
        Seam = recipe.Loop ? SeamOf(clip) : 0;
        Timbre = Timbre.Of(clip);
    }

    /// <summary>Every sample is zero.</summary>
    public bool IsSilent { get; }

    /// <summary>The length of the clip.</summary>
    public double Seconds { get; }

    /// <summary>The level of the largest sample.</summary>
    public double PeakDb { get; }

    /// <summary>The mean power, unweighted.</summary>
    public double RmsDb { get; }

    /// <summary>How far the mean of the samples lies from zero.</summary>
    public double OffsetDb { get; }

    /// <summary>Loudness as ears weigh it; this is what a level sets.</summary>
    public double LoudnessDb { get; }

    /// <summary>The jump out of silence at the start of the clip.</summary>
    public double StartDb { get; }

    /// <summary>What is left in the last millisecond of the clip.</summary>
    public double EndDb { get; }

    /// <summary>How sharply a loop bends where end and start meet, as a multiple of its usual bend.</summary>
    public double Seam { get; }

    /// <summary>The colour of the clip.</summary>
    public Timbre Timbre { get; }

    static double SeamOf(float[] clip)
    {
        double power = Enumerable.Range(2, clip.Length - 2).Sum(end => BendBefore(clip, end) * BendBefore(clip, end));
        double usual = Math.Sqrt(power / clip.Length) + NeverZero;
        return Enumerable.Range(0, 3).Max(end => BendBefore(clip, end)) / usual;
    }

    /// <summary>How sharply three samples bend, of which this is the last. Before the first sample of a loop stands its end.</summary>
    static double BendBefore(float[] clip, int end)
    {
        int length = clip.Length;
        return Math.Abs(clip[end] - 2 * clip[(length + end - 1) % length] + clip[(length + end - 2) % length]);
    }
}
