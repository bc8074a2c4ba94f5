using System.Globalization;

namespace Wuvi.Engine.Drawing;

/// <summary>A colour by which a sprite is multiplied; each part from 0 to 1.</summary>
public readonly record struct Tint(float R, float G, float B, float A = 1)
{
    public static readonly Tint White = new(1, 1, 1);

    public static Tint operator *(Tint a, Tint b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>"RGB", "RGBA", "RRGGBB" or "RRGGBBAA", with or without "#".</summary>
    public static Tint? Parse(string text)
    {
        string digits = text.TrimStart('#');
        if (digits.Length is 3 or 4) digits = string.Concat(digits.Select(digit => $"{digit}{digit}"));
        if (digits.Length == 6) digits += "FF";
        if (digits.Length != 8 || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, null, out uint bits)) return null;
        return new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
    }

    /// <summary>Hue, saturation and brightness, each from 0 to 1.</summary>
    public static Tint FromHsv(float hue, float saturation, float value)
    {
        return new(Part(5), Part(3), Part(1));

        float Part(float shift)
        {
            float place = (shift + hue * 6) % 6;
            return value * (1 - saturation * Math.Clamp(Math.Min(place, 4 - place), 0, 1));
        }
    }

    /// <summary>What <see cref="FromHsv"/> would make it of. A grey has the hue 0.</summary>
    public (float Hue, float Saturation, float Value) ToHsv()
    {
        float value = Math.Max(R, Math.Max(G, B)), range = value - Math.Min(R, Math.Min(G, B));
        if (range == 0) return (0, 0, value);
        float place = value == R ? (G - B) / range : value == G ? 2 + (B - R) / range : 4 + (R - G) / range;
        return ((place + 6) % 6 / 6, range / value, value);
    }

    public static Tint Lerp(Tint from, Tint to, float way) =>
        new(float.Lerp(from.R, to.R, way), float.Lerp(from.G, to.G, way), float.Lerp(from.B, to.B, way), float.Lerp(from.A, to.A, way));

    /// <summary>"RRGGBBAA", without "#".</summary>
    public string ToHex() => string.Concat(((float[])[R, G, B, A]).Select(part => $"{(int)MathF.Round(Math.Clamp(part, 0, 1) * 255):X2}"));

    public Tint Faded(float alpha) => this with { A = A * alpha };
}
