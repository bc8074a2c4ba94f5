using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Wuvi.Engine.Host;

/// <summary>
/// A texture that is filled shelf by shelf. It is made at its first use, as high as needed by then, with some room for latecomers.
/// </summary>
sealed class AtlasPage(int width, int mostHeight) : IDisposable
{
    public const int LargestSide = 8192;

    const int SpareRows = 256;

    readonly List<Rectangle> shelves = [];
    Texture2D? texture;

    int Used => shelves.Count == 0 ? 0 : shelves[^1].Bottom;

    public static AtlasPage Exactly(SKSizeI size) => new(size.Width, size.Height);

    public static AtlasPage Shared(int width) => new(Math.Min(width, LargestSide), LargestSide);

    public Texture2D TextureOn(GraphicsDevice device) => texture ??= new Texture2D(device, width, Math.Min(mostHeight, Used + SpareRows));

    public Rectangle? Reserve(SKSizeI size)
    {
        int index = shelves.FindLastIndex(shelf => size.Height <= shelf.Height && shelf.Width + size.Width <= width);
        if (index < 0)
        {
            if (size.Width > width || Used + size.Height > (texture?.Height ?? mostHeight)) return null;
            index = shelves.Count;
            shelves.Add(new(0, Used, 0, size.Height));
        }
        var shelf = shelves[index];
        shelves[index] = shelf with { Width = shelf.Width + size.Width };
        return new(shelf.Width, shelf.Y, size.Width, size.Height);
    }

    public void Dispose() => texture?.Dispose();
}
