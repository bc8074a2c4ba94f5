using System.Runtime.InteropServices;
using SkiaSharp;

namespace Wuvi.Services.Promotion;

/// <summary>A short film without sound: an animated picture, as GIF or WebP files hold it.</summary>
public sealed class Film
{
    /// <summary>All its frames together take no more memory than a large photo.</summary>
    const long MostPixels = 1 << 22;

    /// <summary>However small a film is, each of its frames is drawn as large as the screen on which it is shown.</summary>
    const long MostPixelsShown = 1 << 23;

    const int MostFrames = 100;
    const float ShortestFrame = 0.04f;

    readonly List<(Sprite Frame, float End)> frames = [];

    public IEnumerable<Sprite> Frames => frames.Select(frame => frame.Frame);

    float Length => frames[^1].End;

    /// <summary>
    /// Reads a film, as large as fits into <paramref name="room"/>, in world units; none when it holds no film or one too long. Any thread
    /// may ask.
    /// </summary>
    public static Film? Read(byte[] bytes, string name, Vector2 room)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec is not { FrameCount: > 1 and <= MostFrames }) return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height);
        if (info.BytesSize64 / info.BytesPerPixel * codec.FrameCount > MostPixels) return null;
        var film = new Film();
        float end = 0, pixelsPerUnit = Math.Max(info.Width / room.X, info.Height / room.Y);
        var shown = new Vector2(info.Width, info.Height) * Units.PerWorldUnit / pixelsPerUnit;
        if (shown.X * shown.Y * codec.FrameCount > MostPixelsShown) return null;
        byte[] pixels = new byte[info.BytesSize];
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            foreach (var (index, frame) in codec.FrameInfo.Index())
            {
                // Most frames say only what has changed since the one before, which is still there.
                if (!(frame.RequiredFrame >= 0 && Draw(new(index, index - 1))) && !Draw(new(index))) return null;
                using var picture = SKImage.FromPixelCopy(info, pixels);
                end += Math.Max(frame.Duration / 1000f, ShortestFrame);
                film.frames.Add((Sprite.FromImage($"{name} {index}", picture, pixelsPerUnit), end));
            }
        }
        finally
        {
            pin.Free();
        }
        return film;

        bool Draw(SKCodecOptions frame) => codec.GetPixels(info, pin.AddrOfPinnedObject(), frame) == SKCodecResult.Success;
    }

    /// <summary>What is seen so many seconds after its beginning. At its end it begins again.</summary>
    public Sprite At(double seconds)
    {
        float time = (float)(seconds % Length);
        foreach (var (frame, end) in frames)
            if (time < end) return frame;
        return frames[^1].Frame;
    }
}
