using System.Collections.Concurrent;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Wuvi.Engine.Host;

/// <summary>Where a sprite's pixels are. <paramref name="Area"/> is what they cover of the sprite, in its own units.</summary>
sealed record Region(Texture2D Texture, Rectangle Pixels, SKRect Area);

/// <summary>
/// The sprites of one scene at one scale. They are drawn on other threads where there is time, and share one texture where they fit.
/// </summary>
sealed class Atlas(GraphicsDevice device, float scale) : IDisposable
{
    const int PixelsPerStrip = 256 * 2048;

    static readonly byte[] strip = new byte[PixelsPerStrip * 4];

    readonly Dictionary<Sprite, Region> regions = [];
    readonly Dictionary<Sprite, (AtlasPage Page, Rectangle Place)> reserved = [];
    readonly List<AtlasPage> pages = [];
    readonly ConcurrentQueue<Raster> drawn = new();
    readonly List<Task> drawing = [];
    int rowsSent;

    public float Scale => scale;

    public bool IsReady => drawing.TrueForAll(static task => task.IsCompleted) && drawn.IsEmpty;

    /// <summary>Whether sprites that came late have needed a texture of their own.</summary>
    public bool HasOverflowed { get; private set; }

    /// <summary>A sprite that is not ready is drawn on the spot.</summary>
    public Region this[Sprite sprite]
    {
        get
        {
            if (regions.TryGetValue(sprite, out var region)) return region;
            using var raster = new Raster(sprite, scale);
            if (!reserved.ContainsKey(sprite)) Reserve(sprite);
            for (int row = 0; !regions.ContainsKey(sprite);) row = SendStrip(raster, row);
            return regions[sprite];
        }
    }

    public void Prepare(IEnumerable<Sprite> sprites)
    {
        List<Sprite> missing = [.. sprites.Where(sprite => !reserved.ContainsKey(sprite)).OrderByDescending(sprite => sprite.Ink.Height)];
        missing.ForEach(Reserve);
        // More threads would starve the one that moves the curtain.
        var fewThreads = new ParallelOptions { MaxDegreeOfParallelism = 4 };
        var inOrder = Partitioner.Create(missing, loadBalance: true);
        drawing.Add(Task.Run(() => Parallel.ForEach(inOrder, fewThreads, sprite => drawn.Enqueue(new Raster(sprite, scale)))));
    }

    /// <summary>Sends one strip of what is drawn to the graphics card; false when nothing waits.</summary>
    public bool SendSome()
    {
        if (!drawn.TryPeek(out var raster)) return false;
        if (!regions.ContainsKey(raster.Sprite)) rowsSent = SendStrip(raster, rowsSent);
        if (!regions.ContainsKey(raster.Sprite)) return true;
        drawn.TryDequeue(out _);
        raster.Dispose();
        rowsSent = 0;
        return true;
    }

    public void Dispose() => pages.ForEach(page => page.Dispose());

    /// <summary>A backdrop has a page to itself, because it is painted in a way of its own.</summary>
    void Reserve(Sprite sprite)
    {
        var size = Raster.PixelsOf(sprite, scale).Size;
        for (int i = sprite.IsOpaque ? pages.Count : 0; ; i++)
        {
            if (i == pages.Count)
            {
                pages.Add(sprite.IsOpaque ? AtlasPage.Exactly(size) : AtlasPage.Shared(Math.Max(size.Width, (int)(4096 * scale))));
                HasOverflowed |= !sprite.IsOpaque && regions.Count > 0;
            }
            if (pages[i].Reserve(size) is not { } place) continue;
            reserved[sprite] = (pages[i], place);
            return;
        }
    }

    /// <summary>Answers the row that comes next.</summary>
    int SendStrip(Raster raster, int row)
    {
        var (page, place) = reserved[raster.Sprite];
        int rows = Math.Min(place.Height - row, PixelsPerStrip / place.Width), bytes = rows * place.Width * 4;
        raster.Bytes.Slice(row * place.Width * 4, bytes).CopyTo(strip);
        page.TextureOn(device).SetData(0, new Rectangle(place.X, place.Y + row, place.Width, rows), strip, 0, bytes);
        if (row + rows == place.Height) regions[raster.Sprite] = new(page.TextureOn(device), place, raster.Area);
        return row + rows;
    }
}
