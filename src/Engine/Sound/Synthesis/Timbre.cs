namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>The colour of a clip, read from its spectrum.</summary>
/// <param name="CentroidHz">The middle of the spectrum.</param>
/// <param name="Bass">The share of its power below 200 Hz, which laptops cannot play.</param>
/// <param name="Air">The share above 4000 Hz, which hisses.</param>
/// <param name="BeepSeconds">The longest time for which one lone partial neither moves nor fades.</param>
public readonly record struct Timbre(double CentroidHz, double Bass, double Air, double BeepSeconds)
{
    const int Hop = Spectrum.FrameLength / 2;
    const int LowestBin = 2;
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

        double total = sums.Sum() + Floor;
        return new(Mean(hertz => hertz), Mean(hertz => hertz < 200 ? 1 : 0), Mean(hertz => hertz > 4000 ? 1 : 0), beep.LongestSeconds);

        double Mean(Func<double, double> of) => sums.Select((power, bin) => power * of(bin * Spectrum.BinHz)).Sum() / total;
    }

    /// <summary>Follows the strongest partial from frame to frame.</summary>
    sealed class BeepWatch
    {
        int lastBin = -1;
        double lastDb;
        double seconds;

        public double LongestSeconds { get; private set; }

        public void Interrupt() => lastBin = -1;

        public void Hear(double[] powers)
        {
            double total = powers.Sum() + Floor;
            double db = 10 * Math.Log10(total);
            int bin = Array.IndexOf(powers, powers.Max());
            bool isLone = powers.Skip(bin - 1).Take(3).Sum() / total > 0.93;
            bool isSteady = bin == lastBin && Math.Abs(db - lastDb) < 0.25;
            seconds = isLone && isSteady && db > -25 ? seconds + Samples.Seconds(Hop) : 0;
            LongestSeconds = Math.Max(LongestSeconds, seconds);
            lastBin = bin;
            lastDb = db;
        }
    }
}
