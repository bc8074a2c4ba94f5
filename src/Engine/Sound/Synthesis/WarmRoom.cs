namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>The room in which every sound is heard: no rumble, no hiss, a short soft echo.</summary>
/// <param name="softHz">Everything above this frequency fades out.</param>
/// <param name="size">How much it echoes, 0 to 1.</param>
sealed class WarmRoom(double softHz, double size)
{
    const int BlockLength = 1024;

    /// <summary>Keeps the processor out of its slow arithmetic for tiny numbers.</summary>
    const float NeverQuiteSilent = 1e-20f;

    /// <summary>What is below 45 Hz, no loudspeaker of a laptop can play.</summary>
    static readonly float RumbleSmoothing = Samples.Smoothing(45);

    /// <summary>Samples to each wall and back; primes, so that no two echoes keep meeting.</summary>
    static readonly int[] WallDelays = [1123, 1277, 1361, 1493, 1607, 1871];

    readonly float hissSmoothing = Samples.Smoothing(softHz);
    readonly float echoGain = (float)(0.45 * size);

    /// <summary>Every other wall turns the wave upside down, so that their echoes do not add up to a boom.</summary>
    readonly Wall[] walls =
        [.. WallDelays.Select((delay, i) => new Wall(delay, ringSeconds: 0.25 + 1.1 * size, sign: i % 2 == 0 ? 1 : -1))];

    readonly Diffuser[] diffusers = [new(89), new(241), new(353), new(587)];
    float rumble, soft, softer;

    /// <summary>Lets the samples sound in the room, which goes on ringing with them until the next call.</summary>
    public void Pass(Span<float> samples)
    {
        foreach (ref float sample in samples)
        {
            rumble += RumbleSmoothing * (sample - rumble);
            soft += hissSmoothing * (sample - rumble - soft);
            softer += hissSmoothing * (soft - softer);
            sample = softer + NeverQuiteSilent;
        }
        if (echoGain == 0) return;
        for (int start = 0; start < samples.Length; start += BlockLength)
            AddEchoes(samples.Slice(start, Math.Min(BlockLength, samples.Length - start)));
    }

    void AddEchoes(Span<float> block)
    {
        Span<float> echoes = stackalloc float[block.Length];
        foreach (var wall in walls) wall.Reflect(block, echoes);
        foreach (var diffuser in diffusers) diffuser.Pass(echoes);
        for (int i = 0; i < block.Length; i++) block[i] += echoGain * echoes[i];
    }

    /// <summary>An echo that returns again and again, duller each time.</summary>
    /// <param name="delay">The samples after which it returns.</param>
    /// <param name="ringSeconds">Until it has died away.</param>
    /// <param name="sign">-1 turns the wave upside down.</param>
    sealed class Wall(int delay, double ringSeconds, float sign)
    {
        readonly float[] line = new float[delay];
        readonly float keep = (float)Math.Exp(-Samples.DiedAway * delay / (ringSeconds * Synth.Rate));
        int place;
        float dull;

        public void Reflect(ReadOnlySpan<float> block, Span<float> echoes)
        {
            // On fields in place of locals the loop would take much longer.
            var (place, dull) = (this.place, this.dull);
            for (int i = 0; i < block.Length; i++)
            {
                float echo = line[place];
                dull += 0.35f * (echo - dull);
                line[place] = block[i] + dull * keep;
                echoes[i] += sign * echo;
                if (++place == line.Length) place = 0;
            }
            (this.place, this.dull) = (place, dull);
        }
    }

    /// <summary>Turns each echo into a little cloud, so that the room does not rattle.</summary>
    sealed class Diffuser(int delay)
    {
        const float Feedback = 0.62f;

        readonly float[] line = new float[delay];
        int place;

        public void Pass(Span<float> echoes)
        {
            foreach (ref float echo in echoes)
            {
                float delayed = line[place];
                float fed = echo + Feedback * delayed;
                line[place] = fed;
                echo = delayed - Feedback * fed;
                if (++place == line.Length) place = 0;
            }
        }
    }
}
