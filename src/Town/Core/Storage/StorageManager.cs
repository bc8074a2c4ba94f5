using System.Text;

namespace Wuvi.Core.Storage;

/// <summary>
/// The one way to the folder of saved files. Names are relative and may hold "/"; since they also come out of saved files,
/// one that leads out of the folder names nothing. A write never leaves half a file, and what waits in the backlog counts as written.
/// </summary>
public static class StorageManager
{
    public static string ExternalLocation => Town.Current.StorageFolder;

    /// <summary>Copies that come with the game, read where nothing is saved under their name.</summary>
    public static string InternalLocation => Path.Combine(AppContext.BaseDirectory, "Storage");

    static Backlog Backlog => Town.Current.Backlog;

    static Dictionary<string, byte[]> LastSaved => Town.Current.LastSaved;

    public static void TouchPath(string fullPath) => Directory.CreateDirectory(Path.GetDirectoryName(fullPath)!);

    public static bool IsFileExist(string file) => IsSaved(file) || File.Exists(Inside(InternalLocation, file));

    public static string? GetFullPath(string file)
    {
        string? path = Array.Find([Inside(ExternalLocation, file), Inside(InternalLocation, file)], File.Exists);
        if (path == null) Log.Info($"{Path.Join(InternalLocation, file)} Doesn't exist");
        return path;
    }

    public static void Write(string file, string text) => Write(file, Encoding.UTF8.GetBytes(text));

    /// <summary>Throws what the disk refuses. The child's work goes through <see cref="Keep"/> or a <see cref="SavedFile"/>.</summary>
    public static void Write(string file, byte[] bytes)
    {
        Backlog.Finish();
        Disk.Replace(PathOf(file), bytes);
        Backlog.Forget(file);
        LastSaved.Remove(file);
    }

    /// <summary>Writes now, or as soon as the disk allows.</summary>
    public static void Keep(string file, byte[] bytes) => Backlog.Put(file, bytes);

    /// <summary>Never fails: a file that cannot be read gives the other text.</summary>
    public static string? ReadNow(string file, string? otherwise = null) => Try(() => TextOf(file)) ?? otherwise;

    public static byte[]? ReadBytesNow(string file) => Try(() => Saved(file));

    public static ReadOperation Read(string file, string otherwise) => new(file, otherwise);

    /// <summary>
    /// The file's JSON object. A saved file that holds none, or none that makes sense, is set aside so that no write replaces it.
    /// One that the disk refuses may be perfectly good: it is left alone, and the refusal is thrown.
    /// </summary>
    public static JsonObject? ReadJson(string file, Func<JsonObject, bool>? makesSense = null)
    {
        if (TextOf(file) is not { } text) return null;
        if (Json.ParseObject(text) is { } json && makesSense?.Invoke(json) != false) return json;
        if (!IsSaved(file)) return null;
        if (Backlog.Has(file, out _)) Backlog.Forget(file);
        else SetAside(PathOf(file));
        return ReadJson(file, makesSense);
    }

    /// <summary>The names of the saved files directly in a folder, with that folder and "/" before them.</summary>
    public static IEnumerable<string> FilesIn(string folder) =>
        Inside(ExternalLocation, folder) is { } path ? NamesIn(path, folder + "/").Order(StringComparer.Ordinal) : [];

    /// <summary>A name with a number that was never handed out before.</summary>
    public static string GetNewFileName(string prefix, string suffix)
    {
        const string key = "lastGeneratedIndex";
        var preferences = Town.Current.Preferences;
        int index = preferences.GetInt(key, 0);
        while (IsFileExist($"{prefix}{++index}{suffix}")) { }
        preferences.Set(key, index);
        return $"{prefix}{index}{suffix}";
    }

    /// <summary>Deletes the file now, or as soon as the disk allows.</summary>
    public static bool Delete(string file)
    {
        if (!IsSaved(file)) return false;
        Backlog.Put(file, null);
        LastSaved.Remove(file);
        return true;
    }

    /// <summary>Only the files directly in the folder: what the child has created lies in folders of its own, and stays.</summary>
    public static void EraseEverything()
    {
        Backlog.ForgetTopFiles();
        foreach (string file in TopFiles()) Backlog.Put(file, null);
        Backlog.Flush();
        LastSaved.Clear();
    }

    public static bool IsStorageEmpty() => TopFiles().Count < 2;

    /// <summary>Moves those files directly in the storage folder that are of no use into a folder inside it.</summary>
    public static void SetAsideUnless(Func<string, byte[], bool> isOfUse, string folder)
    {
        foreach (string file in TopFiles())
            Try(() => Disk.Read(PathOf(file)) is { } bytes && !isOfUse(file, bytes) ? Disk.SetAside(PathOf(file), PathOf(folder)) : null);
    }

    internal static bool IsName(string file) => Inside(ExternalLocation, file) != null;

    internal static string PathOf(string file) => PathOf(file, ExternalLocation);

    internal static string PathOf(string file, string folder) =>
        Inside(folder, file) ?? throw new IOException($"\"{file}\" is no name inside the storage folder");

    internal static void KeepTogether(List<(string File, string Text)> files)
    {
        foreach (var (file, text) in files) LastSaved[file] = Encoding.UTF8.GetBytes(text);
        Backlog.PutTogether(files);
    }

    internal static void SetAside(string path) =>
        Log.Warning($"{Path.GetFileName(path)} could not be read; it is kept as {Disk.SetAside(path)}");

    /// <summary>While another program holds the file, it is what this run has last read or written.</summary>
    internal static string? TextOf(string file)
    {
        try
        {
            if (Saved(file) is { } saved) return Disk.TextOf(LastSaved[file] = saved);
            LastSaved.Remove(file);
            return Inside(InternalLocation, file) is { } path && Disk.Read(path) is { } shipped ? Disk.TextOf(shipped) : null;
        }
        catch (Exception failure) when (Disk.IsRefusal(failure) && LastSaved.ContainsKey(file))
        {
            return Disk.TextOf(LastSaved[file]);
        }
    }

    /// <summary>A folder that has vanished, as with a stick that is pulled out, is not an empty one.</summary>
    internal static byte[]? ReadFromDisk(string file)
    {
        bool isThere = Directory.Exists(ExternalLocation);
        if (!isThere && Backlog.HasSeenFolder) throw new IOException($"{ExternalLocation} has vanished");
        Backlog.HasSeenFolder = isThere;
        return Disk.Read(PathOf(file));
    }

    static byte[]? Saved(string file) => !IsName(file) ? null : Backlog.Has(file, out byte[]? waiting) ? waiting : ReadFromDisk(file);

    static bool IsSaved(string file)
    {
        try
        {
            if (Backlog.Has(file, out byte[]? waiting)) return waiting != null;
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            Log.Warning(failure.Message);
        }
        return File.Exists(Inside(ExternalLocation, file));
    }

    internal static T? Try<T>(Func<T?> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception failure) when (Disk.IsRefusal(failure))
        {
            Log.Warning(failure.Message);
            return null;
        }
    }

    static List<string> TopFiles() => [.. NamesIn(ExternalLocation, "").Where(file => file != Backlog.Unfinished)];

    static List<string> NamesIn(string path, string prefix)
    {
        string[] onDisk = Try(() => Directory.Exists(path) ? Directory.GetFiles(path) : null) ?? [];
        List<string> names = [.. onDisk.Select(file => prefix + Path.GetFileName(file)).Where(IsSaved)];
        return [.. names.Union(Backlog.Files.Where(file => file == prefix + Path.GetFileName(file)))];
    }

    /// <summary>The whole path of a file somewhere in a folder; none for a name that leads out of it.</summary>
    internal static string? Inside(string folder, string file)
    {
        if (Path.IsPathRooted(file) || file.AsSpan().ContainsAny('\0', ':', '\\')) return null;
        string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar, path = Path.GetFullPath(file, root);
        return path.StartsWith(root, StringComparison.Ordinal) && path.Length > root.Length ? path : null;
    }
}
