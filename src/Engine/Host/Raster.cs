using SkiaSharp;

namespace Wuvi.Engine.Host;

/// <summary>A sprite as pixels. All layers of a drawing share one grid, and a clear border keeps neighbours in a texture apart.</summary>
sealed class Raster : IDisposable
{
    const int Border = 2;

    readonly SKBitmap bitmap;

    public Raster(Sprite sprite, float scale)
    {
        float density = DensityOf(sprite, scale);
        var pixels = PixelsOf(sprite, scale);
        (Sprite, Area) = (sprite, SKMatrix.CreateScale(1 / density, 1 / density).MapRect(pixels));
        bitmap = new SKBitmap(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(-pixels.Left, -pixels.Top);
        // A backdrop is stretched to whole pixels, so that its edge is opaque too.
        if (sprite.IsOpaque) canvas.Scale(pixels.Width / sprite.Ink.Width, pixels.Height / sprite.Ink.Height);
        else canvas.Scale(density);
        canvas.ClipRect(SKRect.Inflate(sprite.Ink, 1, 1));
        canvas.DrawPicture(sprite.Picture);
    }

    public Sprite Sprite { get; }

    /// <summary>What the pixels cover, in the sprite's own units.</summary>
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
