using System.Collections.Concurrent;
using System.Diagnostics;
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
    /// <summary>More threads would starve the one that moves the curtain.</summary>
    const int MostThreads = 4;

    /// <summary>Drawing pauses while so much waits to be sent, or all pixels of a scene would be in memory twice.</summary>
    const int MostBytesWaiting = 8 << 20;

    /// <summary>The larger a texture, the longer its making holds up a picture, so latecomers get several small ones.</summary>
    const int MostRowsForLatecomers = 512;

    static readonly byte[] bytesToSend = new byte[Strip.MostBytes];

    readonly Dictionary<Sprite, Region> regions = [];
    readonly Dictionary<Sprite, (AtlasPage Page, Rectangle Place, int RowsSent)> reserved = [];
    readonly Dictionary<PixelSheet, int> versionsSent = [];
    readonly List<AtlasPage> pages = [];
    readonly ConcurrentQueue<Strip> undrawn = new();
    readonly ConcurrentQueue<Raster> drawn = new();
    readonly List<Task> drawing = [];
    int bytesWaiting;
    bool isClosed;

    public float Scale => scale;

    public bool IsReady => undrawn.IsEmpty && drawing.TrueForAll(static task => task.IsCompleted) && drawn.IsEmpty;

    /// <summary>Whether sprites that came late have needed a texture of their own.</summary>
    public bool HasOverflowed { get; private set; }

    /// <summary>A sprite that is not ready is drawn on the spot.</summary>
    public Region this[Sprite sprite]
    {
        get
        {
            if (sprite.Sheet is { } sheet) SendChanges(sprite, sheet);
            if (regions.TryGetValue(sprite, out var region)) return region;
            if (!reserved.ContainsKey(sprite)) Reserve(sprite);
            reserved[sprite] = reserved[sprite] with { RowsSent = 0 };
            foreach (var strip in Strip.AllOf(sprite, scale))
                using (var raster = new Raster(strip))
                    Send(raster);
            return regions[sprite];
        }
    }

    /// <summary>For one picture, ready at once and without room for more.</summary>
    public static Atlas Of(Picture picture, GraphicsDevice device, float scale)
    {
        var atlas = new Atlas(device, scale);
        atlas.Prepare(picture.Stamps.ToArray().Select(stamp => stamp.Sprite).Distinct());
        atlas.pages.ForEach(page => page.Close());
        atlas.isClosed = true;
        atlas.SendAll(TimeSpan.MaxValue);
        return atlas;
    }

    public void Prepare(IEnumerable<Sprite> sprites)
    {
        var news = sprites.Select(sprite => sprite.Undyed).Distinct().Where(sprite => !reserved.ContainsKey(sprite));
        foreach (var sprite in news.OrderByDescending(sprite => sprite.Ink.Height))
        {
            Reserve(sprite);
            if (sprite.Sheet != null) continue;
            foreach (var strip in Strip.AllOf(sprite, scale)) undrawn.Enqueue(strip);
        }
    }

    /// <summary>Sets other threads to draw what is prepared.</summary>
    public void KeepDrawing()
    {
        drawing.RemoveAll(static task => task.IsCompleted);
        while (drawing.Count < MostThreads && !undrawn.IsEmpty && bytesWaiting < MostBytesWaiting) drawing.Add(Task.Run(DrawSome));
    }

    /// <summary>Sends one strip of what is drawn to the graphics card; false when nothing waits.</summary>
    public bool SendSome()
    {
        KeepDrawing();
        if (!drawn.TryDequeue(out var raster)) return false;
        if (!regions.ContainsKey(raster.Strip.Sprite)) Send(raster);
        Interlocked.Add(ref bytesWaiting, -raster.Strip.Bytes);
        raster.Dispose();
        return true;
    }

    /// <summary>Sends all that is prepared to the graphics card, also what is still being drawn, or gives up after that time.</summary>
    public void SendAll(TimeSpan atMost)
    {
        long start = Stopwatch.GetTimestamp();
        while (!IsReady && Stopwatch.GetElapsedTime(start) < atMost)
            if (!SendSome()) Thread.Sleep(1);
    }

    public void Dispose()
    {
        undrawn.Clear();
        while (drawn.TryDequeue(out var raster)) raster.Dispose();
        pages.ForEach(page => page.Dispose());
    }

    void DrawSome()
    {
        while (bytesWaiting < MostBytesWaiting && undrawn.TryDequeue(out var strip))
        {
            Interlocked.Add(ref bytesWaiting, strip.Bytes);
            drawn.Enqueue(new Raster(strip));
        }
    }

    /// <summary>A backdrop has a page to itself, because it is painted in a way of its own.</summary>
    void Reserve(Sprite sprite)
    {
        var size = sprite.Sheet?.Size ?? Raster.PixelsOf(sprite, scale).Size;
        for (int i = sprite.IsOpaque ? pages.Count : 0; ; i++)
        {
            if (i == pages.Count)
            {
                bool isLate = regions.Count > 0;
                int width = Math.Max(size.Width, (int)(4096 * scale));
                int mostHeight = isLate ? Math.Max(size.Height, MostRowsForLatecomers) : AtlasPage.LargestSide;
                pages.Add(sprite.IsOpaque || isClosed ? AtlasPage.Exactly(size) : AtlasPage.Shared(width, mostHeight));
                HasOverflowed |= !sprite.IsOpaque && isLate;
            }
            if (pages[i].Reserve(size) is not { } place) continue;
            reserved[sprite] = (pages[i], place, RowsSent: 0);
            return;
        }
    }

    /// <summary>What has been painted since the last picture, which mostly is little.</summary>
    void SendChanges(Sprite sprite, PixelSheet sheet)
    {
        if (!reserved.ContainsKey(sprite)) Reserve(sprite);
        var (page, place, _) = reserved[sprite];
        var texture = page.TextureOn(device);
        if (!regions.ContainsKey(sprite)) regions[sprite] = new(texture, place, sheet.Area);
        var changed = sheet.ChangesSince(versionsSent.GetValueOrDefault(sheet, -1));
        versionsSent[sheet] = sheet.Version;
        if (changed.IsEmpty) return;
        int mostRows = Strip.MostBytes / (changed.Width * 4);
        for (int top = changed.Top; top < changed.Bottom; top += mostRows)
        {
            var box = new SKRectI(changed.Left, top, changed.Right, Math.Min(top + mostRows, changed.Bottom));
            sheet.CopyTo(box, bytesToSend);
            texture.SetData(0, new Rectangle(place.X + box.Left, place.Y + box.Top, box.Width, box.Height), bytesToSend, 0,
                box.Width * box.Height * 4);
        }
    }

    void Send(Raster raster)
    {
        var strip = raster.Strip;
        var (page, place, rowsSent) = reserved[strip.Sprite];
        var texture = page.TextureOn(device);
        raster.Bytes.CopyTo(bytesToSend);
        texture.SetData(0, place with { Y = place.Y + strip.FirstRow, Height = strip.Rows }, bytesToSend, 0, strip.Bytes);
        reserved[strip.Sprite] = (page, place, rowsSent += strip.Rows);
        if (rowsSent == place.Height) regions[strip.Sprite] = new(texture, place, raster.Area);
    }
}
