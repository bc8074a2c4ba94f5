using SkiaSharp;

namespace Wuvi.Engine.Host;

/// <summary>As many rows of a sprite's pixels as are drawn and sent at a time.</summary>
readonly record struct Strip(Sprite Sprite, float Scale, int FirstRow, int Rows, int Bytes)
{
    public const int MostBytes = 1 << 20;

    public static IEnumerable<Strip> AllOf(Sprite sprite, float scale)
    {
        var size = Raster.PixelsOf(sprite, scale).Size;
        for (int row = 0, rows; row < size.Height; row += rows)
        {
            rows = Math.Min(size.Height - row, MostBytes / (size.Width * 4));
            yield return new(sprite, scale, row, rows, rows * size.Width * 4);
        }
    }
}

/// <summary>A strip as pixels. All layers of a drawing share one grid, and a clear border keeps neighbours in a texture apart.</summary>
sealed class Raster : IDisposable
{
    const int Border = 2;

    readonly SKBitmap bitmap;

    public Raster(Strip strip)
    {
        var (sprite, scale) = (strip.Sprite, strip.Scale);
        float density = DensityOf(sprite, scale);
        var pixels = PixelsOf(sprite, scale);
        (Strip, Area) = (strip, SKMatrix.CreateScale(1 / density, 1 / density).MapRect(pixels));
        bitmap = new SKBitmap(pixels.Width, strip.Rows, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(-pixels.Left, -pixels.Top - strip.FirstRow);
        // A backdrop is stretched to whole pixels, so that its edge is opaque too.
        if (sprite.IsOpaque) canvas.Scale(pixels.Width / sprite.Ink.Width, pixels.Height / sprite.Ink.Height);
        else canvas.Scale(density);
        canvas.ClipRect(SKRect.Inflate(sprite.Ink, 1, 1));
        canvas.DrawPicture(sprite.Picture);
    }

    public Strip Strip { get; }

    /// <summary>What the pixels of the whole sprite cover, in its own units.</summary>
    public SKRect Area { get; }

    public ReadOnlySpan<byte> Bytes => bitmap.GetPixelSpan();

    public static SKRectI PixelsOf(Sprite sprite, float scale)
    {
        float density = DensityOf(sprite, scale);
        var pixels = SKRectI.Ceiling(SKMatrix.CreateScale(density, density).MapRect(sprite.Ink), outwards: true);
        return sprite.IsOpaque ? pixels : SKRectI.Inflate(pixels, Border, Border);
    }

    public void Dispose() => bitmap.Dispose();

    static float DensityOf(Sprite sprite, float scale) =>
        Math.Min(scale, (AtlasPage.LargestSide - 4 * Border) / Math.Max(1, Math.Max(sprite.Ink.Width, sprite.Ink.Height)));
}
