using System.Text;

namespace Wuvi.Core.Storage;

/// <summary>Files by their whole paths. Whatever the disk refuses is thrown: see <see cref="IsRefusal"/>.</summary>
public static class Disk
{
    /// <summary>The disk is full, read-only or failing, or another program holds the file. It may be different in a moment.</summary>
    public static bool IsRefusal(Exception failure) => failure is IOException or UnauthorizedAccessException;

    /// <summary>None only when there is no such file, never because it could not be read.</summary>
    public static byte[]? Read(string path)
    {
        try
        {
            return Directory.Exists(path) ? null : File.ReadAllBytes(path);
        }
        catch (IOException failure) when (failure is FileNotFoundException or DirectoryNotFoundException or PathTooLongException)
        {
            return null;
        }
    }

    /// <summary>UTF-8, unless a byte-order mark says otherwise.</summary>
    public static string TextOf(byte[] bytes) => new StreamReader(new MemoryStream(bytes), Encoding.UTF8).ReadToEnd();

    /// <summary>Whatever happens meanwhile, the file is afterwards either the old one or the new one, whole.</summary>
    public static void Replace(string path, byte[] bytes)
    {
        string draft = path + ".new";
        MakeWayFor(path);
        MakeWayFor(draft);
        var stream = File.Create(draft);
        try
        {
            using (stream)
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(draft, path, overwrite: true);
        }
        catch (Exception failure) when (IsRefusal(failure))
        {
            // Half a draft would take up the last of a full disk.
            File.Delete(draft);
            throw;
        }
    }

    /// <summary>Makes the folders on the way. A file in a folder's place, or a folder in the file's, is set aside.</summary>
    public static void MakeWayFor(string path)
    {
        string folder = Path.GetDirectoryName(path)!;
        for (string? step = folder; step != null && !Directory.Exists(step); step = Path.GetDirectoryName(step))
            if (File.Exists(step)) SetAside(step);
        Directory.CreateDirectory(folder);
        if (Directory.Exists(path)) SetAside(path);
    }

    /// <summary>Renames a file or a folder, so that nothing is ever written over it, and tells its new name.</summary>
    public static string SetAside(string path) => Move(path, Unused(path + ".broken"));

    /// <summary>Moves a file or a folder into another folder, so that nothing is ever written over it, and tells its new name.</summary>
    public static string SetAside(string path, string folder)
    {
        string aside = Path.Combine(folder, Path.GetFileName(path));
        if (Path.Exists(aside)) aside = Unused(aside + ".");
        MakeWayFor(aside);
        return Move(path, aside);
    }

    static string Unused(string stem) =>
        Enumerable.InfiniteSequence(1, 1).Select(number => $"{stem}{number}").First(name => !Path.Exists(name));

    static string Move(string path, string aside)
    {
        if (Directory.Exists(path)) Directory.Move(path, aside);
        else File.Move(path, aside);
        return Path.GetFileName(aside);
    }
}
