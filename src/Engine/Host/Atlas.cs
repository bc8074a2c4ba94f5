using System.Collections.Concurrent;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Rectangle = Microsoft.Xna.Framework.Rectangle;

namespace Wuvi.Engine.Host;

/// <summary>Where a sprite's pixels are. <paramref name="Area"/> is what they cover of the sprite, in its own units.</summary>
sealed record Region(Texture2D Texture, Rectangle Pixels, SKRect Area, bool HasOwnTexture);

/// <summary>Draws sprites at the window's scale, on other threads where there is time, and packs them into a few textures.</summary>
sealed class Atlas(GraphicsDevice device, float scale) : IDisposable
{
    const int LargestTexture = 8192, PixelsPerStrip = 256 * 2048, MostPages = 3;

    readonly int pageSize = scale <= 0.75f ? 2048 : 4096;
    readonly Dictionary<Sprite, Region> regions = [];
    readonly List<Page> pages = [];
    readonly ConcurrentQueue<Raster> drawn = new();
    readonly List<Task> drawing = [];
    Upload? upload;

    sealed record Raster(Sprite Sprite, byte[] Bytes, int Width, int Height, SKRect Area);

    sealed record Upload(Raster Raster, Region Region, int Row);

    public float Scale => scale;

    public bool IsReady => drawing.TrueForAll(static task => task.IsCompleted) && drawn.IsEmpty && upload == null;

    /// <summary>A sprite that nobody announced is drawn on the spot.</summary>
    public Region this[Sprite sprite]
    {
        get
        {
            if (regions.TryGetValue(sprite, out var region)) return region;
            var raster = Rasterise(sprite);
            region = Reserve(raster);
            Send(raster, region, 0, raster.Height);
            return regions[sprite] = region;
        }
    }

    public void Prepare(IEnumerable<Sprite> sprites)
    {
        List<Sprite> missing = [.. sprites.Where(sprite => !regions.ContainsKey(sprite)).OrderByDescending(sprite => sprite.Ink.Height)];
        drawing.RemoveAll(task => task.IsCompleted);
        // More threads would starve the one that moves the curtain.
        drawing.Add(Task.Run(() => Parallel.ForEach(
            Partitioner.Create(missing, loadBalance: true), new() { MaxDegreeOfParallelism = 4 }, sprite => drawn.Enqueue(Rasterise(sprite)))));
    }

    /// <summary>Sends one strip of what is drawn to the graphics card; false when nothing waits.</summary>
    public bool SendSome()
    {
        if (upload == null)
        {
            if (!drawn.TryDequeue(out var next)) return false;
            if (regions.ContainsKey(next.Sprite)) return true;
            upload = new(next, Reserve(next), 0);
        }
        var (raster, region, row) = upload;
        int rows = Math.Min(raster.Height - row, PixelsPerStrip / raster.Width);
        Send(raster, region, row, rows);
        upload = row + rows < raster.Height ? upload with { Row = row + rows } : null;
        if (upload == null && !regions.TryAdd(raster.Sprite, region) && region.HasOwnTexture) region.Texture.Dispose();
        return true;
    }

    /// <summary>Large sprites go one by one. Pages are given up together, once the scenes of the past have filled too many.</summary>
    public void KeepOnly(IReadOnlySet<Sprite> wanted)
    {
        bool startAnew = pages.Count > MostPages && upload == null;
        foreach (var (sprite, region) in regions.ToList())
        {
            if (region.HasOwnTexture ? wanted.Contains(sprite) : !startAnew) continue;
            if (region.HasOwnTexture) region.Texture.Dispose();
            regions.Remove(sprite);
        }
        if (!startAnew) return;
        foreach (var page in pages) page.Texture.Dispose();
        pages.Clear();
    }

    public void Dispose()
    {
        foreach (var texture in regions.Values.Select(region => region.Texture).Union(pages.Select(page => page.Texture))) texture.Dispose();
        upload?.Region.Texture.Dispose();
    }

    /// <summary>All layers of a drawing share one grid of pixels, and a clear border keeps neighbours on a page apart.</summary>
    Raster Rasterise(Sprite sprite)
    {
        float density = Math.Min(scale, (LargestTexture - 8) / Math.Max(1, Math.Max(sprite.Ink.Width, sprite.Ink.Height)));
        var ink = SKMatrix.CreateScale(density, density).MapRect(sprite.Ink);
        var pixels = sprite.IsOpaque ? SKRectI.Ceiling(ink, outwards: true) : SKRectI.Inflate(SKRectI.Ceiling(ink, outwards: true), 2, 2);
        using var bitmap = new SKBitmap(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Translate(-pixels.Left, -pixels.Top);
        if (sprite.IsOpaque) canvas.Scale(pixels.Width / ink.Width, pixels.Height / ink.Height);
        canvas.Scale(density);
        canvas.ClipRect(SKRect.Inflate(sprite.Ink, 1, 1));
        canvas.DrawPicture(sprite.Picture);
        return new(sprite, bitmap.Bytes, pixels.Width, pixels.Height, SKMatrix.CreateScale(1 / density, 1 / density).MapRect(pixels));
    }

    Region Reserve(Raster raster)
    {
        var (width, height) = (raster.Width, raster.Height);
        if (raster.Sprite.IsOpaque || width > pageSize || height > pageSize / 2)
            return new(new Texture2D(device, width, height), new(0, 0, width, height), raster.Area, HasOwnTexture: true);
        for (int i = 0; ; i++)
        {
            if (i == pages.Count) pages.Add(new Page(new Texture2D(device, pageSize, pageSize)));
            if (pages[i].Reserve(width, height) is { } place) return new(pages[i].Texture, place, raster.Area, HasOwnTexture: false);
        }
    }

    static void Send(Raster raster, Region region, int row, int rows) => region.Texture.SetData(
        0, new Rectangle(region.Pixels.X, region.Pixels.Y + row, raster.Width, rows), raster.Bytes, row * raster.Width * 4, rows * raster.Width * 4);

    /// <summary>A texture that is filled shelf by shelf.</summary>
    sealed class Page(Texture2D texture)
    {
        readonly List<Rectangle> shelves = [];

        public Texture2D Texture => texture;

        public Rectangle? Reserve(int width, int height)
        {
            int index = shelves.FindIndex(shelf => height <= shelf.Height && height >= shelf.Height * 0.6f && shelf.Width + width <= texture.Width);
            if (index < 0)
            {
                int top = shelves.Count == 0 ? 0 : shelves[^1].Bottom;
                if (top + height > texture.Height) return null;
                index = shelves.Count;
                shelves.Add(new(0, top, 0, height));
            }
            var shelf = shelves[index];
            shelves[index] = shelf with { Width = shelf.Width + width };
            return new(shelf.Width, shelf.Y, width, height);
        }
    }
}
