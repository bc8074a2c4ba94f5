namespace Wuvi.Engine.Sound.Synthesis.Measures;

/// <summary>The colour of a clip, read from its spectrum.</summary>
/// <param name="CentroidHz">The middle of the spectrum.</param>
/// <param name="Bass">The share of its power below 200 Hz, which laptops cannot play.</param>
/// <param name="Air">The share above 4000 Hz, which hisses.</param>
/// <param name="BeepSeconds">The longest time for which one lone partial neither moves nor fades.</param>
public readonly record struct Timbre(double CentroidHz, double Bass, double Air, double BeepSeconds)
{
    const double BassBelowHz = 200, AirAboveHz = 4000;

    /// <summary>The samples from one frame to the next.</summary>
    const int Hop = Spectrum.FrameLength / 2;

    /// <summary>Bins below this hold what cannot be heard.</summary>
    const int LowestBin = 2;

    /// <summary>Keeps silence out of logarithms and divisions.</summary>
    const double Floor = 1e-12;

    /// <summary>Long clips are sampled: about this many frames are read, a few neighbours at a time.</summary>
    const int EnoughFrames = 300;

    const int Neighbours = 4;

    internal static Timbre Of(float[] clip)
    {
        int frames = Math.Max(1, (clip.Length - Spectrum.FrameLength) / Hop + 1);
        int stride = Math.Max(1, frames / EnoughFrames);
        var sums = new double[Spectrum.FrameLength / 2];
        var beep = new BeepWatch();
        for (int frame = 0; frame < frames; frame++)
        {
            if (frame / Neighbours % stride != 0)
            {
                beep.Interrupt();
                continue;
            }
            double[] powers = Spectrum.Powers(clip, frame * Hop);
            powers.AsSpan(0, LowestBin).Clear();
            beep.Hear(powers);
            for (int bin = 0; bin < sums.Length; bin++) sums[bin] += powers[bin];
        }
        return new(
            CentroidHz: Mean(sums, hertz => hertz),
            Bass: Mean(sums, hertz => hertz < BassBelowHz ? 1 : 0),
            Air: Mean(sums, hertz => hertz > AirAboveHz ? 1 : 0),
            beep.LongestSeconds);
    }

    /// <summary>The mean of a value that each frequency has, by the power of the frequencies.</summary>
    static double Mean(double[] powers, Func<double, double> valueOf) =>
        powers.Select((power, bin) => power * valueOf(bin * Spectrum.BinHz)).Sum() / (powers.Sum() + Floor);

    /// <summary>Follows the strongest partial from frame to frame.</summary>
    sealed class BeepWatch
    {
        /// <summary>A partial is lone when it and its neighbours have this share of the power.</summary>
        const double LoneShare = 0.93;

        /// <summary>A partial is steady while it changes by less than this from frame to frame.</summary>
        const double SteadyDb = 0.25;

        /// <summary>Nobody hears a partial as a beep that is softer than this.</summary>
        const double SoftestDb = -25;

        int lastBin = -1;
        double lastDb, seconds;

        public double LongestSeconds { get; private set; }

        /// <summary>A frame was left out: what comes next does not go on from the last one.</summary>
        public void Interrupt() => lastBin = -1;

        public void Hear(double[] powers)
        {
            double total = powers.Sum() + Floor;
            double db = 10 * Math.Log10(total);
            int bin = Array.IndexOf(powers, powers.Max());
            bool isLone = powers.Skip(bin - 1).Take(3).Sum() / total > LoneShare;
            bool isSteady = bin == lastBin && Math.Abs(db - lastDb) < SteadyDb;
            seconds = isLone && isSteady && db > SoftestDb ? seconds + Samples.Seconds(Hop) : 0;
            LongestSeconds = Math.Max(LongestSeconds, seconds);
            lastBin = bin;
            lastDb = db;
        }
    }
}
