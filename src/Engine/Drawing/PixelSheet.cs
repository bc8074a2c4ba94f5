using System.Runtime.InteropServices;
using SkiaSharp;

namespace Wuvi.Engine.Drawing;

/// <summary>
/// Pixels that code paints while they are shown, such as chalk on a board. A screen is sent only what has changed since its last picture.
/// </summary>
public sealed class PixelSheet
{
    /// <summary>Stays clear, so that in a texture no neighbour shines in at the edge.</summary>
    const int Border = 1;

    /// <summary>Row by row from the top, each as the bytes R, G, B and A, multiplied by A.</summary>
    readonly uint[] pixels;
    readonly int stride;
    SKRectI changed;
    int changedSince;
    bool wasAskedFor = true;

    readonly bool isChalk;

    /// <summary>Made at the first stamp, as are the pixels of the sprite that was stamped last.</summary>
    SKSurface? surface;
    SKImage? stampImage;
    Sprite? stampOf;

    /// <param name="area">What it covers, in the space of the node that shows it.</param>
    /// <param name="isChalk">Shown with soft edges and the grain of a board. The pixels themselves stay as they were painted.</param>
    public PixelSheet(string name, Bounds area, float pixelsPerWorldUnit, bool isChalk = false)
    {
        this.isChalk = isChalk;
        float pixel = Units.PerWorldUnit / pixelsPerWorldUnit;
        (Width, Height) = ((int)(area.Size.X * pixelsPerWorldUnit), (int)(area.Size.Y * pixelsPerWorldUnit));
        stride = Width + 2 * Border;
        pixels = GC.AllocateArray<uint>(stride * (Height + 2 * Border), pinned: true);
        var ink = SKRect.Create(Width * pixel, Height * pixel);
        Area = SKRect.Inflate(ink, Border * pixel, Border * pixel);
        Sprite = new(this, name, ink, -Units.ToDrawing(new(area.Left, area.Top)));
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Shows it, always as it is now.</summary>
    public Sprite Sprite { get; }

    public bool IsBlank => !pixels.AsSpan().ContainsAnyExcept(0u);

    /// <summary>Raised by every change.</summary>
    public int Version { get; private set; }

    /// <summary>With the border.</summary>
    internal SKSizeI Size => new(stride, Height + 2 * Border);

    /// <summary>What it covers with the border, in the sprite's own units.</summary>
    internal SKRect Area { get; }

    /// <summary>Replaces a box of pixels; what would lie outside is left out. The first row is the uppermost.</summary>
    public void Fill(int left, int top, int right, int bottom, Tint colour)
    {
        (left, top) = (Math.Max(left, 0), Math.Max(top, 0));
        (right, bottom) = (Math.Min(right, Width), Math.Min(bottom, Height));
        if (left >= right || top >= bottom) return;
        uint packed = Pack(colour);
        for (int row = top; row < bottom; row++) RowOf(row, left, right).Fill(packed);
        // Soft edges reach one pixel further.
        NoteChange(new(left, top, right + 2 * Border, bottom + 2 * Border));
    }

    /// <summary>Lays a sprite over what is there, in the colour of the tint, or takes away as much as it covers.</summary>
    /// <param name="place">From the sprite's node to the node that shows the sheet.</param>
    public void Stamp(Sprite sprite, in Matrix3x2 place, Tint tint, bool erases = false)
    {
        if (!Matrix3x2.Invert(Sprite.ToNode, out var fromNode)) return;
        float scale = Width / Sprite.Ink.Width;
        var m = sprite.ToNode * place * fromNode * Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(Border, Border);
        var toPixels = new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
        var touched = SKRectI.Ceiling(toPixels.MapRect(sprite.Ink), outwards: true);
        touched.Intersect(new(Border, Border, Border + Width, Border + Height));
        if (touched.IsEmpty) return;
        if (stampImage == null || stampOf != sprite) (stampImage, stampOf) = (Rasterise(sprite), sprite);
        surface ??= SKSurface.Create(
            new SKImageInfo(stride, Size.Height, SKColorType.Rgba8888, SKAlphaType.Premul),
            Marshal.UnsafeAddrOfPinnedArrayElement(pixels, 0),
            stride * sizeof(uint));
        using var filter = SKColorFilter.CreateBlendMode((SKColor)new SKColorF(tint.R, tint.G, tint.B, tint.A), SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = filter, BlendMode = erases ? SKBlendMode.DstOut : SKBlendMode.SrcOver };
        surface.Canvas.Save();
        surface.Canvas.ClipRect(touched);
        surface.Canvas.SetMatrix(toPixels);
        surface.Canvas.DrawImage(stampImage, sprite.Ink, new SKSamplingOptions(SKFilterMode.Linear), paint);
        surface.Canvas.Restore();
        NoteChange(touched);
    }

    public Tint At(int column, int row)
    {
        uint packed = RowOf(row, column, column + 1)[0];
        float a = packed >> 24;
        return a == 0 ? default : new((packed & 255) / a, (packed >> 8 & 255) / a, (packed >> 16 & 255) / a, a / 255);
    }

    /// <summary>All its pixels as they are now, to be laid under others later.</summary>
    public uint[] Copy() => [.. pixels];

    /// <summary>Lays a copy under what is there: it is seen wherever this has the colour of an empty sheet.</summary>
    public void LayUnder(uint[] copy, Tint empty)
    {
        Over(copy, empty).CopyTo(pixels, 0);
        NoteChange(SKRectI.Create(Size));
    }

    /// <param name="below">A copy that would lie under it.</param>
    /// <param name="empty">The colour through which that is seen.</param>
    public byte[] ToPng(uint[]? below = null, Tint empty = default)
    {
        using var image = ImageOf(MemoryMarshal.AsBytes((below == null ? pixels : Over(below, empty)).AsSpan()));
        using var whole = image.Subset(SKRectI.Create(Border, Border, Width, Height));
        using var png = whole.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    /// <summary>Takes over a picture of the same size; false if it is none.</summary>
    public bool Read(byte[] png)
    {
        using var data = SKData.CreateCopy(png);
        using var codec = SKCodec.Create(data);
        if (codec == null || codec.Info.Width != Width || codec.Info.Height != Height) return false;
        using var read = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (codec.GetPixels(read.Info, read.GetPixels()) != SKCodecResult.Success) return false;
        var source = MemoryMarshal.Cast<byte, uint>(read.GetPixelSpan());
        for (int row = 0; row < Height; row++) source.Slice(row * Width, Width).CopyTo(RowOf(row, 0, Width));
        NoteChange(SKRectI.Create(Size));
        return true;
    }

    /// <summary>As it is shown, with the border.</summary>
    internal SKImage Snapshot()
    {
        byte[] shown = new byte[pixels.Length * 4];
        CopyTo(SKRectI.Create(Size), shown);
        return ImageOf(shown);
    }

    /// <summary>What whoever has seen that version has to fetch; -1 has seen none.</summary>
    internal SKRectI ChangesSince(int version)
    {
        wasAskedFor = true;
        return version == Version ? SKRectI.Empty : version == changedSince ? changed : SKRectI.Create(Size);
    }

    /// <summary>Copies the rows of a box as they are shown, one after the other.</summary>
    internal void CopyTo(SKRectI box, Span<byte> bytes)
    {
        var target = MemoryMarshal.Cast<byte, uint>(bytes);
        for (int row = 0; row < box.Height; row++)
        {
            var shown = target.Slice(row * box.Width, box.Width);
            int y = box.Top + row;
            if (!isChalk) pixels.AsSpan(y * stride + box.Left, box.Width).CopyTo(shown);
            else
                for (int i = 0; i < shown.Length; i++) shown[i] = Chalk(box.Left + i, y);
        }
    }

    static SKImage Rasterise(Sprite sprite)
    {
        var (width, height) = ((int)sprite.Ink.Width + 1, (int)sprite.Ink.Height + 1);
        using var drawn = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        drawn.Canvas.Scale(width / sprite.Ink.Width, height / sprite.Ink.Height);
        drawn.Canvas.Translate(-sprite.Ink.Left, -sprite.Ink.Top);
        drawn.Canvas.DrawPicture(sprite.Picture);
        return drawn.Snapshot();
    }

    static uint Pack(Tint colour) =>
        Byte(colour.R * colour.A) | Byte(colour.G * colour.A) << 8 | Byte(colour.B * colour.A) << 16 | Byte(colour.A) << 24;

    /// <summary>A pixel and its neighbours, two channels at a time, less what the grain of the board leaves out.</summary>
    uint Chalk(int x, int y)
    {
        const uint TwoChannels = 0x00FF00FF;
        if (x == 0 || y == 0 || x == stride - 1 || y == Size.Height - 1) return 0;
        int at = y * stride + x;
        uint even = 0, odd = 0;
        for (int row = -1; row <= 1; row++)
            for (int column = -1; column <= 1; column++)
            {
                uint pixel = pixels[at + row * stride + column], weight = (uint)((2 - Math.Abs(row)) * (2 - Math.Abs(column)));
                even += (pixel & TwoChannels) * weight;
                odd += (pixel >> 8 & TwoChannels) * weight;
            }
        if ((even | odd) == 0) return 0;
        uint grain = (uint)x * 0x9E3779B1 ^ (uint)y * 0x85EBCA77;
        grain = 216 + ((grain ^ grain >> 15) * 0x2C1B3C6D >> 27);
        return ((even >> 4 & TwoChannels) * grain >> 8 & TwoChannels) | ((odd >> 4 & TwoChannels) * grain & ~TwoChannels);
    }

    uint[] Over(uint[] below, Tint empty)
    {
        uint none = Pack(empty);
        return [.. pixels.Select((pixel, i) => pixel == none ? below[i] : pixel)];
    }

    SKImage ImageOf(ReadOnlySpan<byte> bytes) =>
        SKImage.FromPixelCopy(new SKImageInfo(stride, Size.Height, SKColorType.Rgba8888, SKAlphaType.Premul), bytes);

    static uint Byte(float part) => (uint)MathF.Round(Math.Clamp(part, 0, 1) * 255);

    Span<uint> RowOf(int row, int left, int right) => pixels.AsSpan((row + Border) * stride + Border + left, right - left);

    void NoteChange(SKRectI box)
    {
        if (wasAskedFor) (changed, changedSince, wasAskedFor) = (box, Version, false);
        else changed.Union(box);
        Version++;
    }
}
