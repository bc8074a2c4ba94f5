/*
 * Makes the sound of a plucked string by sending one short wave round and round. Fill works out
 * the pitch, dullness and ringing time from the layer, lets Pulled draw the first wave and Rounded
 * soften it, and hands it to Ring, which writes the samples and feeds them back into the line. The
 * line belongs to one call, so notes share nothing but the table of strings.
 */
namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>A plucked string: its shape runs round a delay line and grows duller each time.</summary>
static class PluckSource
{
    static readonly Dictionary<string, (double Damping, double RingSeconds, double Twang)> Strings = new()
    {
        ["nylon"] = (0.46, 1.8, 0),
        ["steel"] = (0.25, 2.4, 0.3),
        ["harp"] = (0.36, 3.0, 0),
    };

    public static IEnumerable<string> Kinds => Strings.Keys;

    /// <summary>
    /// Overwrites the samples. The layer's kind must be a key of Strings, which LayerReader checks
    /// through Kinds, and the pitch must be above 0.
    /// </summary>
    public static void Fill(float[] samples, Sounding sounding, SoundRandom random)
    {
        var layer = sounding.Layer;
        var kind = Strings[layer.Kind];
        double hertz = sounding.StartHz;
        // Is 1 at 220 Hz and about 0.57 at 880 Hz, so high notes ring for a shorter time.
        double lowness = Math.Pow(220 / hertz, 0.4);
        double damping = Math.Clamp(kind.Damping * (1.4 - 0.8 * layer.Bright) * Math.Clamp(lowness, 0.4, 1.2), 0, 0.8);

        // Damping delays the wave; the line is shorter by as much, or the string would be flat.
        double angle = 2 * Math.PI * hertz / Synth.Rate;
        // The arctangent is the phase lag of the filter in Ring at this pitch; divided by the
        // angle it becomes samples. For low notes it nears damping / (1 - damping), a third of a
        // sample at 0.25.
        double period = Synth.Rate / hertz - Math.Atan2(damping * Math.Sin(angle), 1 - damping * Math.Cos(angle)) / angle;
        int whole = Math.Max(2, (int)period);

        // One place longer than the whole period, because Ring blends the values that are whole
        // and whole + 1 samples old.
        float[] line = Pulled(whole + 1, corner: 0.21 + 0.03 * random.Signed(), twang: 0.5 * layer.Bright + kind.Twang);
        // A harder pluck has a narrower fingertip and stays brighter: with a whole of 150, hard
        // 0.5 gives a radius of 5 and hard 1 gives 1.
        int fingertip = Math.Max(1, (int)(whole * 0.05 * (1.2 - layer.Hard)));
        line = Rounded(Rounded(line, fingertip), fingertip);

        // The loss for one round, spread over the rounds in the ringing time. Nylon at 220 Hz with
        // a ring of 1 makes 396 rounds, so keep is about 0.983.
        float keep = (float)Math.Exp(-Samples.DiedAway / (kind.RingSeconds * layer.Ring * lowness * hertz));
        Ring(samples, line, (float)(period - whole), (float)damping, keep);
        // The wave may begin far from zero, which would click; this must come after Ring, which
        // overwrites the samples.
        Samples.FadeIn(samples, 60);
    }

    /// <summary>The string as the finger leaves it: two straight pieces. Their slope, mixed in, makes it brighter.</summary>
    static float[] Pulled(int length, double corner, double twang)
    {
        var line = new float[length];
        for (int i = 0; i < length; i++)
        {
            double along = i / (double)length;
            double height = along < corner ? along / corner : (1 - along) / (1 - corner);
            double slope = along < corner ? 1 - corner : -corner;
            // Both shapes balance around zero, so the mix adds no constant offset: with a corner
            // of 0.2, the slope is 0.8 for a fifth of the line and -0.2 for the rest.
            line[i] = (float)((1 - twang) * (height - 0.5) + twang * slope);
        }
        return line;
    }

    /// <summary>
    /// A moving average that wraps round the ends, since Ring plays the line as a circle. The
    /// radius must not exceed the length, or an index would turn negative.
    /// </summary>
    static float[] Rounded(float[] line, int radius)
    {
        int length = line.Length;
        var rounded = new float[length];
        float sum = 0;
        // Leaves out the last sample of the first window, which the loop below adds before it
        // divides.
        for (int i = -radius; i < radius; i++) sum += line[(i + length) % length];
        for (int i = 0; i < length; i++)
        {
            sum += line[(i + radius) % length];
            rounded[i] = sum / (2 * radius + 1);
            sum -= line[(i - radius + length) % length];
        }
        return rounded;
    }

    /// <summary>
    /// At each step line[here] holds the oldest value, written line.Length samples ago, and
    /// line[next] the one after it. Their blend gives the fractional delay that keeps the pitch
    /// between whole periods. The old value must be read before it is overwritten.
    /// </summary>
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
}
