using SkiaSharp;

namespace Wuvi.Shell.Storage;

/// <summary>Photos and thumbnails, as PNG files in the storage folder.</summary>
public static class StoredPictures
{
    /// <summary>False when the disk refuses it.</summary>
    public static bool Write(string file, SKImage picture)
    {
        using var png = picture.Encode(SKEncodedImageFormat.Png, quality: 100);
        try
        {
            StorageManager.Write(file, png.ToArray());
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file} could not be written: {failure.Message}");
            return false;
        }
    }

    /// <summary>With its pivot in the middle; none when the file is missing or holds no picture.</summary>
    public static Sprite? Read(string file, float pixelsPerWorldUnit)
    {
        using var picture = StorageManager.ReadBytesNow(file) is { Length: > 0 } bytes ? SKImage.FromEncodedData(bytes) : null;
        return picture == null ? null : Sprite.FromImage(file, picture, pixelsPerWorldUnit);
    }
}
