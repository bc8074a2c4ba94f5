namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>How a layer comes in and goes away: its "env".</summary>
static class Envelope
{
    public static readonly string[] Names = ["hit", "soft", "swell", "hold", "puff"];

    /// <summary>The samples in which a sound that rings out is faded, so that its end does not click.</summary>
    const int ShortestFade = Synth.Rate / 200;

    /// <summary>The samples in which a sound that was made to die away is faded, for it never quite reaches silence.</summary>
    const int LastFade = Synth.Rate / 100;

    const double HitAttackSeconds = 0.003;

    /// <summary>Shapes what sounds for so many seconds. After them there is silence.</summary>
    public static void Apply(float[] samples, SoundLayer layer, double seconds)
    {
        if (layer.RingsOut)
        {
            Samples.FadeOut(samples, ShortestFade);
            return;
        }
        int length = Math.Clamp(Samples.In(seconds), 1, samples.Length);
        var (attack, release, diesAway) = Timing(layer, seconds);
        ComeIn(samples.AsSpan(0, length), attackLength: Math.Max(1, Samples.In(attack)));
        var ending = samples.AsSpan((length - Math.Clamp(Samples.In(release), 1, length))..length);
        if (diesAway)
        {
            DieAway(ending);
            Samples.FadeOut(samples, Math.Min(length / 4, LastFade));
        }
        else GoAway(ending);
        samples.AsSpan(length).Clear();
    }

    /// <summary>The seconds in which a layer comes in and goes away, and whether it does that as a struck thing does.</summary>
    static (double Attack, double Release, bool DiesAway) Timing(SoundLayer layer, double seconds) => layer switch
    {
        { EnvelopeTimes: { } times } => (times.Attack, Math.Min(times.Release, seconds - times.Attack), false),
        { EnvelopeName: "hit" } => (HitAttackSeconds, seconds - HitAttackSeconds, true),
        { EnvelopeName: "puff" } => (Math.Min(0.03, seconds * 0.15), seconds * 0.9, true),
        { EnvelopeName: "soft" } => (seconds * 0.25, seconds * 0.5, false),
        { EnvelopeName: "swell" } => (seconds * 0.6, seconds * 0.35, false),
        _ => (Math.Min(0.015, seconds / 3), Math.Min(0.05, seconds / 2), false),
    };

    static void ComeIn(Span<float> samples, int attackLength)
    {
        for (int i = 0; i < attackLength && i < samples.Length; i++) samples[i] *= Smooth(i / (float)attackLength);
    }

    static void GoAway(Span<float> ending)
    {
        for (int i = 0; i < ending.Length; i++) ending[i] *= Smooth((ending.Length - i) / (float)ending.Length);
    }

    /// <summary>Falls by 45 dB, fast at first as a struck thing does, and steadily by another 3 dB.</summary>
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

    /// <summary>From 0 to 1, slow at both ends.</summary>
    static float Smooth(float share) => share * share * (3 - 2 * share);
}
