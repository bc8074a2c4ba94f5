namespace Wuvi.Engine.Sound.Synthesis.Measures;

/// <summary>How loud samples are to the ear, which hears less bass and more presence than a meter.</summary>
static class Loudness
{
    /// <summary>Power is summed up in blocks of 20 ms.</summary>
    const int BlockLength = Synth.Rate / 50;

    /// <summary>The moment of which a short sound's loudness is taken lasts 0.2 s.</summary>
    const int BlocksInMoment = 10;

    /// <summary>The loudness to which all layers are brought, as an amplitude.</summary>
    const double EvenLevel = 0.2;

    /// <summary>Keeps silence out of logarithms and divisions.</summary>
    const double Floor = 1e-12;

    /// <summary>Decibels of the whole clip when it is sustained, else of its loudest 0.2 s.</summary>
    public static double Of(float[] samples, bool isSustained)
    {
        double[] powers = BlockPowers(samples);
        double meanPower = isSustained ? powers.Sum() / samples.Length : LoudestMoment(powers) / (BlocksInMoment * BlockLength);
        return 10 * Math.Log10(meanPower + Floor);
    }

    /// <summary>The factor that brings a layer's loudest 60 ms to a common level, so that "db" alone says how layers relate.</summary>
    public static double EveningGain(float[] samples)
    {
        float bass = 0, loudest = 0;
        float powerBeforeLast = 0, lastPower = 0;
        for (int start = 0; start < samples.Length; start += BlockLength)
        {
            float power = 0;
            foreach (float sample in BlockAt(samples, start))
            {
                bass += 0.02f * (sample - bass);
                power += (sample - bass) * (sample - bass);
            }
            loudest = Math.Max(loudest, powerBeforeLast + lastPower + power);
            (powerBeforeLast, lastPower) = (lastPower, power);
        }
        return EvenLevel / Math.Sqrt(loudest / (3 * BlockLength) + Floor);
    }

    static double LoudestMoment(double[] powers)
    {
        double moment = 0, loudest = 0;
        for (int block = 0; block < powers.Length; block++)
        {
            moment += powers[block] - (block >= BlocksInMoment ? powers[block - BlocksInMoment] : 0);
            loudest = Math.Max(loudest, moment);
        }
        return loudest;
    }

    static Span<float> BlockAt(float[] samples, int start) => samples.AsSpan(start, Math.Min(BlockLength, samples.Length - start));

    /// <summary>The power of each block, weighted as ears do it, after ITU-R BS.1770.</summary>
    static double[] BlockPowers(float[] samples)
    {
        var presence = Biquad.HighShelf(hertz: 1681.97, db: 4, q: 0.7072);
        var noBass = Biquad.HighPass(hertz: 38.135, q: 0.5003);
        var powers = new double[samples.Length / BlockLength + 1];
        for (int block = 0; block < powers.Length; block++)
        {
            double power = 0;
            foreach (float sample in BlockAt(samples, block * BlockLength))
            {
                double heard = noBass.Next(presence.Next(sample));
                power += heard * heard;
            }
            powers[block] = power;
        }
        return powers;
    }

    /// <summary>A fixed filter of second order, with its coefficients under their textbook names.</summary>
    struct Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        double next, afterNext;

        public static Biquad HighShelf(double hertz, double db, double q)
        {
            double k = Math.Tan(Math.PI * hertz / Synth.Rate);
            double high = Samples.Gain(db);
            double band = Math.Pow(high, 0.4997) * k / q;
            double a0 = 1 + k / q + k * k;
            return new(
                b0: (high + band + k * k) / a0,
                b1: 2 * (k * k - high) / a0,
                b2: (high - band + k * k) / a0,
                a1: 2 * (k * k - 1) / a0,
                a2: (1 - k / q + k * k) / a0);
        }

        public static Biquad HighPass(double hertz, double q)
        {
            double k = Math.Tan(Math.PI * hertz / Synth.Rate);
            double a0 = 1 + k / q + k * k;
            return new(b0: 1, b1: -2, b2: 1, a1: 2 * (k * k - 1) / a0, a2: (1 - k / q + k * k) / a0);
        }

        public double Next(double input)
        {
            double output = b0 * input + next;
            next = b1 * input - a1 * output + afterNext;
            afterNext = b2 * input - a2 * output;
            return output;
        }
    }
}
