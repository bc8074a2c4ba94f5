using SkiaSharp;

namespace Wuvi.Core.Storage;

/// <summary>Photos and thumbnails, as PNG files in the storage folder.</summary>
public static class StoredPictures
{
    /// <summary>Now, or as soon as the disk allows.</summary>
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

    /// <summary>With its pivot in the middle; none when the file is missing or holds no picture.</summary>
    public static Sprite? Read(string file, float pixelsPerWorldUnit)
    {
        using var picture = Decode(StorageManager.ReadBytesNow(file));
        return picture == null ? null : Sprite.FromImage(file, picture, pixelsPerWorldUnit);
    }

    static SKImage? Decode(byte[]? bytes) => bytes is { Length: > 0 } ? SKImage.FromEncodedData(bytes) : null;
}
