using System.IO.Compression;
using System.Security.Cryptography;

namespace Wuvi.Services.Packages;

/// <summary>
/// Content that has come after the game: a zip of one folder or more, with the same kinds of files as the game's own. Whatever else is in
/// it is passed over, and nothing is ever unpacked onto the disk.
/// </summary>
public sealed record AssetPackage(string Name, (string Path, string Text)[] Files)
{
    /// <summary>More than any package needs, and less than would hurt.</summary>
    public const int MostBytes = 16 << 20, MostUnpackedBytes = 64 << 20;

    public IEnumerable<(AssetKind Kind, string Guid)> Assets => Files.Select(file => ContentFiles.Identify(file.Path)!.Value);

    /// <param name="hash">Its SHA-256, in hexadecimal. Nothing is looked at before that is right.</param>
    /// <exception cref="InvalidDataException">It is not the package that was meant, or no zip, or grows too large.</exception>
    public static AssetPackage Read(string name, byte[] zip, string hash)
    {
        if (!Convert.ToHexString(SHA256.HashData(zip)).Equals(hash, StringComparison.OrdinalIgnoreCase))
            throw new InvalidDataException("it is not the one that the settings know by its hash");
        using var archive = new ZipArchive(new MemoryStream(zip));
        int left = MostUnpackedBytes;
        return new(name, [.. archive.Entries.Where(IsContent).Select(entry => (entry.FullName, ReadText(entry, ref left)))]);
    }

    static bool IsContent(ZipArchiveEntry entry) =>
        ContentFiles.Identify(entry.FullName) != null && !entry.FullName.Split('/').Any(step => step is "" or "." or "..");

    /// <summary>What the zip says of an entry's length need not be true.</summary>
    static string ReadText(ZipArchiveEntry entry, ref int left)
    {
        var (text, block) = (new MemoryStream(), new byte[1 << 16]);
        using var stream = entry.Open();
        while (stream.Read(block) is > 0 and var count)
        {
            if ((left -= count) < 0) throw new InvalidDataException("it is too large");
            text.Write(block, 0, count);
        }
        return Disk.TextOf(text.ToArray());
    }
}
