using System.Buffers.Binary;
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

    public BassLine(ReadOnlySpan<byte> pcm)
    {
        levels = new float[pcm.Length / sizeof(short) / Step + 1];
        for (int tick = 0; tick < levels.Length; tick++)
            // A tone's wave is longer than the window, so the loudest of a few has its crest.
            for (int start = tick * Step; start < (tick + 1) * Step; start += WindowLength / 2)
                levels[tick] = Math.Max(levels[tick], LevelAt(pcm[Math.Min(pcm.Length, start * sizeof(short))..]));
    }

    public float At(double seconds) => levels[(int)(seconds * Stage.TicksPerSecond) % levels.Length];

    static float LevelAt(ReadOnlySpan<byte> pcm)
    {
        float sum = 0;
        for (int i = 0; i < WindowLength && (i + 1) * sizeof(short) <= pcm.Length; i++)
            sum += Window[i] * BinaryPrimitives.ReadInt16LittleEndian(pcm[(i * sizeof(short))..]);
        return Math.Abs(sum) / short.MaxValue;
    }
}
