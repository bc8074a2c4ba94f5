/*
 * Lays sounds out in rows of five and saves them as PNG pages. SavePages cuts the list into pages,
 * and Save has a SheetTile draw each sound into one shared pixel array, which then becomes the
 * bitmap. Without sounds nothing is written.
 */
using SkiaSharp;

namespace Wuvi.Tools.Sounds;

/// <summary>Pictures of many sounds side by side.</summary>
static class Sheet
{
    const int Columns = 5;
    const int Gap = 8;

    /// <summary>More cannot be read in one picture.</summary>
    const int SoundsPerPage = 35;

    /// <summary>Several pages are numbered: sheet-1.png, sheet-2.png ...</summary>
    public static void SavePages(string path, IReadOnlyList<RenderedSound> sounds)
    {
        foreach (var (index, page) in sounds.Chunk(SoundsPerPage).Index())
            Save(sounds.Count <= SoundsPerPage ? path : $"{Path.ChangeExtension(path, null)}-{index + 1}.png", page);
    }

    static void Save(string path, RenderedSound[] sounds)
    {
        int width = Math.Min(Columns, sounds.Length) * (SheetTile.Width + Gap);
        // Rounds up to whole rows: 7 sounds give (7 + 4) / 5 = 2.
        int height = (sounds.Length + Columns - 1) / Columns * (SheetTile.Height + Gap);
        var pixels = new SKColor[width * height];
        Array.Fill(pixels, SKColors.Black);
        // Tiles can be drawn at once without a lock because each plots only within its own cell of
        // the array.
        Parallel.For(0, sounds.Length, index =>
        {
            int left = index % Columns * (SheetTile.Width + Gap);
            int top = index / Columns * (SheetTile.Height + Gap);
            new SheetTile(sounds[index], (x, y, colour) => pixels[(top + y) * width + left + x] = colour).Draw();
        });

        using var bitmap = new SKBitmap(width, height);
        bitmap.Pixels = pixels;
        using var file = File.Create(path);
        if (!bitmap.Encode(file, SKEncodedImageFormat.Png, 100)) throw new IOException($"{path} could not be written.");
    }
}
