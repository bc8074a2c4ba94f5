namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>The room in which every sound is heard: no rumble, no hiss, a short soft echo.</summary>
/// <param name="softHz">Everything above this frequency fades out.</param>
/// <param name="size">How much it echoes, 0 to 1.</param>
internal sealed class WarmRoom(double softHz, double size)
{
    private const int BlockLength = 1024;

    /// <summary>Keeps the processor out of its slow arithmetic for tiny numbers.</summary>
    private const float NeverQuiteSilent = 1e-20f;

    private static readonly float RumbleSmoothing = Samples.Smoothing(45);

    /// <summary>Samples to each wall and back; primes, so that no two echoes keep meeting.</summary>
    private static readonly int[] WallDelays = [1123, 1277, 1361, 1493, 1607, 1871];

    private readonly float hissSmoothing = Samples.Smoothing(softHz);
    private readonly float echoGain = (float)(0.45 * size);
    private readonly Wall[] walls = [.. WallDelays.Select((delay, i) => new Wall(delay, 0.25 + 1.1 * size, i % 2 == 0 ? 1 : -1))];
    private readonly Diffuser[] diffusers = [new(89), new(241), new(353), new(587)];
    private float rumble;
    private float soft;
    private float softer;

    public void Pass(Span<float> samples)
    {
        foreach (ref float sample in samples)
        {
            rumble += RumbleSmoothing * (sample - rumble);
            soft += hissSmoothing * (sample - rumble - soft);
            softer += hissSmoothing * (soft - softer);
            sample = softer + NeverQuiteSilent;
        }
        if (echoGain == 0)
            return;
        for (int start = 0; start < samples.Length; start += BlockLength)
            AddEchoes(samples.Slice(start, Math.Min(BlockLength, samples.Length - start)));
    }

    private void AddEchoes(Span<float> block)
    {
        Span<float> echoes = stackalloc float[block.Length];
        foreach (var wall in walls)
            wall.Reflect(block, echoes);
        foreach (var diffuser in diffusers)
            diffuser.Pass(echoes);
        for (int i = 0; i < block.Length; i++)
            block[i] += echoGain * echoes[i];
    }

    /// <summary>An echo that returns again and again, duller each time.</summary>
    private sealed class Wall(int delay, double ringSeconds, float sign)
    {
        private readonly float[] line = new float[delay];
        private readonly float keep = (float)Math.Exp(-Samples.DiedAway * delay / (ringSeconds * Synth.Rate));
        private (int Place, float Dull) state;

        public void Reflect(ReadOnlySpan<float> block, Span<float> echoes)
        {
            var (place, dull) = state;
            for (int i = 0; i < block.Length; i++)
            {
                float echo = line[place];
                dull += 0.35f * (echo - dull);
                line[place] = block[i] + dull * keep;
                echoes[i] += sign * echo;
                if (++place == line.Length)
                    place = 0;
            }
            state = (place, dull);
        }
    }

    /// <summary>Turns each echo into a little cloud, so that the room does not rattle.</summary>
    private sealed class Diffuser(int delay)
    {
        private const float Feedback = 0.62f;

        private readonly float[] line = new float[delay];
        private int place;

        public void Pass(Span<float> echoes)
        {
            foreach (ref float echo in echoes)
            {
                float delayed = line[place];
                float fed = echo + Feedback * delayed;
                line[place] = fed;
                echo = delayed - Feedback * fed;
                if (++place == line.Length)
                    place = 0;
            }
        }
    }
}
