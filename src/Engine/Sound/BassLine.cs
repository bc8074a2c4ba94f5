using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Engine.Sound;

/// <summary>
/// How loud the lowest band of a clip is, tick by tick: below some 170 Hz, where a steady tone of full scale counts as 1.
/// </summary>
sealed class BassLine
{
    /// <summary>A window this short has its first band at 0 Hz, and lets the lowest notes into it.</summary>
    const int WindowLength = 256;

    const int Step = Synth.Rate / Stage.TicksPerSecond;

    /// <summary>The Hamming window, as it is usually written, brought to a sum of 1.</summary>
    static readonly float[] Window =
        [.. Enumerable.Range(0, WindowLength)
            .Select(i => (0.54f - 0.46f * MathF.Cos(MathF.Tau * i / (WindowLength - 1))) / (0.54f * WindowLength))];

    readonly float[] levels;

    public BassLine(ReadOnlySpan<float> samples)
    {
        levels = new float[samples.Length / Step + 1];
        for (int tick = 0; tick < levels.Length; tick++)
            // A tone's wave is longer than the window, so the loudest of a few has its crest.
            for (int start = tick * Step; start < (tick + 1) * Step; start += WindowLength / 2)
                levels[tick] = Math.Max(levels[tick], LevelAt(samples[Math.Min(samples.Length, start)..]));
    }

    public float At(double seconds) => levels[(int)(seconds * Stage.TicksPerSecond) % levels.Length];

    static float LevelAt(ReadOnlySpan<float> samples)
    {
        float sum = 0;
        for (int i = 0; i < Math.Min(WindowLength, samples.Length); i++) sum += Window[i] * samples[i];
        return Math.Abs(sum);
    }
}
