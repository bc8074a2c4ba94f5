namespace Wuvi.Engine.Sound.Synthesis.Measures;

/// <summary>Which frequencies a short frame of a clip holds.</summary>
public static class Spectrum
{
    /// <summary>Samples in a frame.</summary>
    public const int FrameLength = 2048;

    /// <summary>Hertz from one bin to the next.</summary>
    public const double BinHz = Synth.Rate / (double)FrameLength;

    /// <summary>The circle in as many steps as a frame has samples, clockwise.</summary>
    static readonly Complex[] Turns =
        [.. Enumerable.Range(0, FrameLength).Select(i => Complex.FromPolarCoordinates(1, -2 * Math.PI * i / FrameLength))];

    /// <summary>The power in each bin of the frame that begins at a sample. Outside the clip is silence, or the loop again.</summary>
    public static double[] Powers(float[] clip, int start, bool isLoop = false)
    {
        var frame = new Complex[FrameLength];
        for (int i = 0; i < FrameLength; i++)
        {
            int index = isLoop ? ((start + i) % clip.Length + clip.Length) % clip.Length : start + i;
            // The frame fades in and out, or its ends would sound like a click.
            double window = 0.5 - 0.5 * Turns[i].Real;
            frame[i] = index >= 0 && index < clip.Length ? clip[index] * window : 0;
        }
        SortByReversedBits(frame);
        Transform(frame);

        var powers = new double[FrameLength / 2];
        for (int bin = 0; bin < powers.Length; bin++)
            powers[bin] = frame[bin].Real * frame[bin].Real + frame[bin].Imaginary * frame[bin].Imaginary;
        return powers;
    }

    /// <summary>Brings the samples into the transform's order: that of their numbers read backwards in binary.</summary>
    static void SortByReversedBits(Complex[] frame)
    {
        int reversed = 0;
        for (int i = 1; i < FrameLength; i++)
        {
            int bit = FrameLength / 2;
            for (; (reversed & bit) != 0; bit /= 2) reversed ^= bit;
            reversed ^= bit;
            if (i < reversed) (frame[i], frame[reversed]) = (frame[reversed], frame[i]);
        }
    }

    /// <summary>The fast Fourier transform, in place.</summary>
    static void Transform(Complex[] frame)
    {
        for (int half = 1; half < FrameLength; half *= 2)
        {
            int turnStride = FrameLength / (2 * half);
            for (int group = 0; group < FrameLength; group += 2 * half)
            {
                for (int i = 0; i < half; i++)
                {
                    var even = frame[group + i];
                    var odd = frame[group + i + half] * Turns[i * turnStride];
                    frame[group + i] = even + odd;
                    frame[group + i + half] = even - odd;
                }
            }
        }
    }
}
