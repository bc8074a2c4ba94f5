namespace Wuvi.Engine.Sound.Synthesis;

/// <summary>A value that may change while a layer sounds.</summary>
/// <param name="values">The values it passes through.</param>
/// <param name="times">The second of each value; null spreads them evenly over the layer.</param>
/// <param name="isFrequency">Frequencies glide by ratio, volumes by difference.</param>
sealed class Glide(float[] values, float[]? times, bool isFrequency)
{
    public bool IsSteady => values.Length == 1;

    public float First => values[0];

    public float Highest => values.Max();

    public static Glide Steady(double value) => new([(float)value], null, false);

    public Glide Faster(double speed) => times == null ? this : new(values, [.. times.Select(time => (float)(time / speed))], isFrequency);

    public float At(double second, double layerSeconds)
    {
        if (IsSteady) return First;
        if (times == null)
        {
            double place = layerSeconds <= 0 ? 0 : Math.Clamp(second / layerSeconds, 0, 1) * (values.Length - 1);
            int stretch = Math.Min((int)place, values.Length - 2);
            return Between(stretch, place - stretch);
        }

        if (second <= times[0]) return First;
        if (second >= times[^1]) return values[^1];
        int key = 0;
        while (second > times[key + 1]) key++;
        return Between(key, (second - times[key]) / Math.Max(1e-6, times[key + 1] - times[key]));
    }

    float Between(int key, double part)
    {
        float from = values[key];
        float to = values[key + 1];
        return (float)(isFrequency && from > 0 && to > 0 ? from * Math.Pow(to / from, part) : from + (to - from) * part);
    }
}
