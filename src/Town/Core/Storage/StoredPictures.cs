using SkiaSharp;

namespace Wuvi.Core.Storage;

/// <summary>Photos and thumbnails, as PNG files in the storage folder.</summary>
public static class StoredPictures
{
    /// <summary>No picture of the town comes near these. A larger one would cost more memory than the room around it.</summary>
    const int LongestSide = 2048, MostBytes = 32 << 20;

    /// <summary>Writes the picture now, or as soon as the disk allows.</summary>
    public static void Write(string file, SKImage picture)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, quality: 100);
        StorageManager.Keep(file, png.ToArray());
    }

    public static bool IsPicture(byte[] bytes)
    {
        using var picture = Decode(bytes);
        return picture != null;
    }

    /// <summary>Reads a picture, with its pivot in the middle; none when the file is missing or holds no whole picture.</summary>
    public static Sprite? Read(string file, float pixelsPerWorldUnit)
    {
        if (StorageManager.GetFullPath(file) is { } path && new FileInfo(path) is { Exists: true, Length: > MostBytes }) return null;
        using var picture = Decode(StorageManager.ReadBytesNow(file));
        return picture == null ? null : Sprite.FromImage(file, picture, pixelsPerWorldUnit);
    }

    /// <summary>A picture that came from elsewhere, to fit into <paramref name="room"/>, in world units. Any thread may ask.</summary>
    public static Sprite? Unpack(string name, byte[] bytes, Vector2 room)
    {
        using var picture = bytes.Length > MostBytes ? null : Decode(bytes);
        return picture == null ? null : Sprite.FromImage(name, picture, Math.Max(picture.Width / room.X, picture.Height / room.Y));
    }

    /// <summary>It stays packed until it is drawn, so whether it is whole must be tried here.</summary>
    static SKImage? Decode(byte[]? bytes)
    {
        if (bytes is not { Length: > 0 }) return null;
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec == null || Math.Max(codec.Info.Width, codec.Info.Height) > LongestSide) return null;
        using var trial = new SKBitmap(codec.Info.Width, codec.Info.Height);
        return codec.GetPixels(trial.Info, trial.GetPixels()) == SKCodecResult.Success ? SKImage.FromEncodedData(data) : null;
    }
}
