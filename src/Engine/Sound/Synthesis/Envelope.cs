namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>How a layer comes in and goes away: its "env".</summary>
static class Envelope
{
    public static readonly string[] Names = ["hit", "soft", "swell", "hold", "puff"];

    public static void Apply(float[] samples, SoundLayer layer, double seconds)
    {
        if (layer.RingsOut)
        {
            Samples.FadeOut(samples, Synth.Rate / 200);
            return;
        }

        int length = Math.Clamp(Samples.In(seconds), 1, samples.Length);
        var (attack, release, diesAway) = Timing(layer, seconds);
        int attackLength = Math.Max(1, Samples.In(attack));
        for (int i = 0; i < attackLength && i < length; i++) samples[i] *= Smooth(i / (float)attackLength);

        var ending = samples.AsSpan((length - Math.Clamp(Samples.In(release), 1, length))..length);
        if (diesAway)
        {
            DieAway(ending);
            Samples.FadeOut(samples, Math.Min(length / 4, Synth.Rate / 100));
        }
        else
        {
            for (int i = 0; i < ending.Length; i++)
                ending[i] *= Smooth((ending.Length - i) / (float)ending.Length);
        }
        samples.AsSpan(length).Clear();
    }

    static (double Attack, double Release, bool DiesAway) Timing(SoundLayer layer, double seconds) => layer switch
    {
        { EnvelopeTimes: { } times } => (times.Attack, Math.Min(times.Release, seconds - times.Attack), false),
        { EnvelopeName: "hit" } => (0.003, seconds - 0.003, true),
        { EnvelopeName: "puff" } => (Math.Min(0.03, seconds * 0.15), seconds * 0.9, true),
        { EnvelopeName: "soft" } => (seconds * 0.25, seconds * 0.5, false),
        { EnvelopeName: "swell" } => (seconds * 0.6, seconds * 0.35, false),
        _ => (Math.Min(0.015, seconds / 3), Math.Min(0.05, seconds / 2), false),
    };

    static void DieAway(Span<float> ending)
    {
        float decay = (float)Math.Exp(-5.2 / ending.Length);
        float volume = 1;
        for (int i = 0; i < ending.Length; i++)
        {
            ending[i] *= volume * (1 - i / (float)ending.Length * 0.3f);
            volume *= decay;
        }
    }

    static float Smooth(float part) => part * part * (3 - 2 * part);
}
