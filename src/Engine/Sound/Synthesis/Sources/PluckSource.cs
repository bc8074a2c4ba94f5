namespace Wuvi.Engine.Sound.Synthesis.Sources;

/// <summary>A plucked string: its shape runs round a delay line and grows duller each time.</summary>
static class PluckSource
{
    static readonly Dictionary<string, StringKind> Strings = new()
    {
        ["nylon"] = new(Damping: 0.46, RingSeconds: 1.8, Twang: 0),
        ["steel"] = new(Damping: 0.25, RingSeconds: 2.4, Twang: 0.3),
        ["harp"] = new(Damping: 0.36, RingSeconds: 3.0, Twang: 0),
    };

    public static IEnumerable<string> Kinds => Strings.Keys;

    public static void Fill(float[] samples, Sounding sounding, SoundRandom random)
    {
        var layer = sounding.Layer;
        var kind = Strings[layer.Kind];
        double hertz = sounding.StartHz;

        // Low strings are duller, and ring longer.
        double lowness = Math.Pow(220 / hertz, 0.4);
        double damping = Math.Clamp(kind.Damping * (1.4 - 0.8 * layer.Bright) * Math.Clamp(lowness, 0.4, 1.2), 0, 0.8);
        double period = Period(hertz, damping);
        int wholePeriod = Math.Max(2, (int)period);

        float[] line = Pulled(wholePeriod + 1, corner: 0.21 + 0.03 * random.Signed(), twang: 0.5 * layer.Bright + kind.Twang);
        int fingertip = Math.Max(1, (int)(wholePeriod * 0.05 * (1.2 - layer.Hard)));
        line = Rounded(Rounded(line, fingertip), fingertip);

        float keep = (float)Math.Exp(-Samples.DiedAway / (kind.RingSeconds * layer.Ring * lowness * hertz));
        Ring(samples, line, (float)(period - wholePeriod), (float)damping, keep);
        Samples.FadeIn(samples, 60);
    }

    /// <summary>The samples of one swing, less those by which damping delays the wave, or the string would be flat.</summary>
    static double Period(double hertz, double damping)
    {
        double angle = 2 * Math.PI * hertz / Synth.Rate;
        return Synth.Rate / hertz - Math.Atan2(damping * Math.Sin(angle), 1 - damping * Math.Cos(angle)) / angle;
    }

    /// <summary>The string as the finger leaves it: two straight pieces. Their slope, mixed in, makes it brighter.</summary>
    /// <param name="length">The samples of the string.</param>
    /// <param name="corner">Where the finger pulls, as a share of the string.</param>
    /// <param name="twang">How much of the slope is mixed in, 0 to 1.</param>
    static float[] Pulled(int length, double corner, double twang)
    {
        var line = new float[length];
        for (int i = 0; i < length; i++)
        {
            double along = i / (double)length;
            double height = along < corner ? along / corner : (1 - along) / (1 - corner);
            double slope = along < corner ? 1 - corner : -corner;
            line[i] = (float)((1 - twang) * (height - 0.5) + twang * slope);
        }
        return line;
    }

    /// <summary>Each place becomes the mean of all that are no further away than the radius, round the ends of the line.</summary>
    static float[] Rounded(float[] line, int radius)
    {
        int length = line.Length;
        var rounded = new float[length];
        float sum = 0;
        for (int i = -radius; i < radius; i++) sum += line[(i + length) % length];
        for (int i = 0; i < length; i++)
        {
            sum += line[(i + radius) % length];
            rounded[i] = sum / (2 * radius + 1);
            sum -= line[(i - radius + length) % length];
        }
        return rounded;
    }

    /// <summary>Sends the wave round the line, and listens at one place.</summary>
    /// <param name="samples">What is heard.</param>
    /// <param name="line">The string, one sample longer than its whole period.</param>
    /// <param name="fraction">The part of a sample by which the period is longer than that.</param>
    /// <param name="damping">How much duller the wave grows each time.</param>
    /// <param name="keep">The share of its strength that it keeps each time.</param>
    static void Ring(float[] samples, float[] line, float fraction, float damping, float keep)
    {
        int here = 0;
        float damped = 0;
        foreach (ref float sample in samples.AsSpan())
        {
            int next = here + 1 == line.Length ? 0 : here + 1;
            float delayed = line[next] * (1 - fraction) + line[here] * fraction;
            damped = delayed + damping * (damped - delayed);
            sample = keep * damped;
            line[here] = sample;
            here = next;
        }
    }

    /// <param name="Damping">How fast its upper partials fade, 0 to 1.</param>
    /// <param name="RingSeconds">Until it has died away.</param>
    /// <param name="Twang">How sharp it sounds, beside what the layer's "bright" adds.</param>
    readonly record struct StringKind(double Damping, double RingSeconds, double Twang);
}
