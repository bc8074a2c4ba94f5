namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>A value that may change while a layer sounds.</summary>
/// <param name="values">The values it passes through.</param>
/// <param name="times">The second of each value; null spreads them evenly over the layer.</param>
/// <param name="isFrequency">Frequencies glide by ratio, volumes by difference.</param>
sealed class Glide(float[] values, float[]? times, bool isFrequency)
{
    /// <summary>A jump may be written as two values at the same second.</summary>
    const double ShortestStretch = 1e-6;

    public bool IsSteady => values.Length == 1;

    public float First => values[0];

    public float Highest => values.Max();

    public static Glide Steady(double value) => new([(float)value], null, false);

    /// <summary>The same glide in a layer that is played so many times as fast.</summary>
    public Glide Faster(double speed) =>
        times == null ? this : new(values, [.. times.Select(time => (float)(time / speed))], isFrequency);

    /// <summary>The value at a second of a layer that lasts so many seconds.</summary>
    public float At(double second, double layerSeconds)
    {
        if (IsSteady) return First;
        return times == null ? AtShare(layerSeconds <= 0 ? 0 : second / layerSeconds) : AtTime(second, times);
    }

    float AtShare(double share)
    {
        double place = Math.Clamp(share, 0, 1) * (values.Length - 1);
        int index = Math.Min((int)place, values.Length - 2);
        return AfterValue(index, place - index);
    }

    float AtTime(double second, float[] times)
    {
        if (second <= times[0]) return First;
        if (second >= times[^1]) return values[^1];
        int index = 0;
        while (second > times[index + 1]) index++;
        double stretch = Math.Max(ShortestStretch, times[index + 1] - times[index]);
        return AfterValue(index, (second - times[index]) / stretch);
    }

    /// <summary>The value after that share of the way from one written value to the next.</summary>
    float AfterValue(int index, double share)
    {
        float from = values[index], to = values[index + 1];
        bool isByRatio = isFrequency && from > 0 && to > 0;
        return (float)(isByRatio ? from * Math.Pow(to / from, share) : from + (to - from) * share);
    }
}
