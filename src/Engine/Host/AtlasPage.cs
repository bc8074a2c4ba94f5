using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Wuvi.Engine.Host;

/// <summary>
/// A texture that is filled shelf by shelf, with small sprites in the gaps that large ones leave.
/// It is made at its first use, as high as needed by then, with some room for latecomers.
/// </summary>
sealed class AtlasPage(int width, int mostHeight) : IDisposable
{
    public const int LargestSide = 8192;

    const int SpareRows = 256;

    readonly List<Rectangle> gaps = [];
    Texture2D? texture;
    int used, usedWidth;

    public static AtlasPage Exactly(SKSizeI size) => new(size.Width, size.Height);

    public static AtlasPage Shared(int width, int mostHeight) => new(Math.Min(width, LargestSide), mostHeight);

    public Texture2D TextureOn(GraphicsDevice device) => texture ??= new Texture2D(device, width, Math.Min(mostHeight, used + SpareRows));

    public Rectangle? Reserve(SKSizeI size)
    {
        int index = gaps.FindIndex(gap => size.Width <= gap.Width && size.Height <= gap.Height);
        if (index < 0)
        {
            if (size.Width > width || used + size.Height > (texture?.Height ?? mostHeight)) return null;
            index = gaps.Count;
            gaps.Add(new(0, used, width, size.Height));
            used += size.Height;
        }
        var free = gaps[index];
        usedWidth = Math.Max(usedWidth, free.X + size.Width);
        gaps[index] = free with { X = free.X + size.Width, Width = free.Width - size.Width };
        if (free.Height > size.Height) gaps.Add(new(free.X, free.Y + size.Height, size.Width, free.Height - size.Height));
        return new(free.X, free.Y, size.Width, size.Height);
    }

    /// <summary>Nothing more will come, so the texture needs no room to spare.</summary>
    public void Close()
    {
        (width, mostHeight) = (usedWidth, used);
        gaps.Clear();
    }

    public void Dispose() => texture?.Dispose();
}
