namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>One occasion on which a layer sounds.</summary>
/// <param name="Layer">What sounds.</param>
/// <param name="PitchRatio">A factor on the layer's own pitch.</param>
/// <param name="Seconds">How long it lasts.</param>
/// <param name="IsLoop">It fills a loop of that length and must end as it began.</param>
sealed record Sounding(SoundLayer Layer, double PitchRatio, double Seconds, bool IsLoop)
{
    public double StartHz => Layer.StartHz * PitchRatio;

    /// <summary>The layer's own pitch over time, before <see cref="PitchRatio"/>.</summary>
    public Glide Pitch { get; } = Layer.Pitch ?? Glide.Steady(Layer.StartHz);

    /// <summary>The second of a sample; past a loop's end time begins again.</summary>
    public double SecondOf(int sample)
    {
        double second = Samples.Seconds(sample);
        return IsLoop && second >= Seconds ? second - Seconds : second;
    }

    /// <summary>In a loop, the nearest rate of which whole swings fit in.</summary>
    public double FittingRate(double rate) => IsLoop && rate > 0 ? Math.Max(1, Math.Round(rate * Seconds)) / Seconds : rate;
}
