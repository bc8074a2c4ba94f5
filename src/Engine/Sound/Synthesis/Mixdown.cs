using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>Adds up clips at their times. In a loop, what hangs over the end goes on at the start.</summary>
/// <param name="loopLength">Samples of the loop; 0 for a sound that grows with what is added.</param>
/// <param name="expectedLength">Saves a long sound from growing step by step.</param>
sealed class Mixdown(int loopLength = 0, int expectedLength = 0)
{
    const double LatestSecond = 300;

    float[] sum = new float[loopLength > 0 ? loopLength : expectedLength];

    /// <summary>The samples up to the end of the last clip, in a sound that grows.</summary>
    int used;

    public int LoopLength => loopLength;

    public bool IsLoop => loopLength > 0;

    public void Add(float[] clip, double second, double gain)
    {
        if (Math.Abs(second) > LatestSecond) throw new RecipeException("a sound begins after more than five minutes");
        int start = (int)Math.Round(second * Synth.Rate);
        if (IsLoop) AddAround(clip, (start % loopLength + loopLength) % loopLength, (float)gain);
        else AddGrowing(clip, start, (float)gain);
    }

    public float[] Result() => IsLoop || used == sum.Length ? sum : sum[..used];

    void AddAround(ReadOnlySpan<float> clip, int start, float gain)
    {
        while (!clip.IsEmpty)
        {
            int fitting = Math.Min(clip.Length, loopLength - start);
            AddScaled(clip[..fitting], sum.AsSpan(start), gain);
            clip = clip[fitting..];
            start = 0;
        }
    }

    void AddGrowing(float[] clip, int start, float gain)
    {
        used = Math.Max(used, start + clip.Length);
        if (used > sum.Length) Array.Resize(ref sum, Math.Max(used, sum.Length * 2));
        AddScaled(clip, sum.AsSpan(start), gain);
    }

    /// <summary>Several samples at a time, as many as the processor can take, then the rest.</summary>
    static void AddScaled(ReadOnlySpan<float> clip, Span<float> target, float gain)
    {
        int i = 0;
        for (; i <= clip.Length - Vector<float>.Count; i += Vector<float>.Count)
            (new Vector<float>(target[i..]) + new Vector<float>(clip[i..]) * gain).CopyTo(target[i..]);
        for (; i < clip.Length; i++) target[i] += clip[i] * gain;
    }
}
