using System.Text;

namespace Wuvi.Shell.Storage;

/// <summary>
/// The one way to the folder of saved files. Names are relative and may hold "/"; since they also come out of saved files,
/// one that leads out of the folder names nothing. A read never fails, and a write never leaves half a file.
/// </summary>
public static class StorageManager
{
    public static string ExternalLocation => Path.Combine(Town.Current.DataFolder, "Storage");

    /// <summary>Copies that come with the game, read where nothing is saved under their name.</summary>
    public static string InternalLocation => Path.Combine(AppContext.BaseDirectory, "Storage");

    public static void TouchPath(string fullPath) => Directory.CreateDirectory(Path.GetDirectoryName(fullPath)!);

    public static bool IsFileExist(string file) => Locate(file) != null;

    public static string? GetFullPath(string file)
    {
        string? path = Locate(file);
        if (path == null) Log.Info($"{Path.Join(InternalLocation, file)} Doesn't exist");
        return path;
    }

    public static void Write(string file, string text) => Write(file, Encoding.UTF8.GetBytes(text));

    public static void Write(string file, byte[] bytes) =>
        Replace(Inside(ExternalLocation, file) ?? throw new IOException($"\"{file}\" is no name inside the storage folder"), bytes);

    public static string? ReadNow(string file, string? otherwise = null) => Try(Locate(file), File.ReadAllText) ?? otherwise;

    public static byte[]? ReadBytesNow(string file) => Try(Saved(file), File.ReadAllBytes);

    public static ReadOperation Read(string file, string otherwise) => new(file, otherwise);

    /// <summary>
    /// The file's JSON object. A saved file that holds none, or none that makes sense, is set aside so that no write replaces it.
    /// </summary>
    public static JsonObject? ReadJson(string file, Func<JsonObject, bool>? makesSense = null)
    {
        if (ReadNow(file) is { } text && Json.ParseObject(text) is { } json && makesSense?.Invoke(json) != false) return json;
        if (Saved(file) is not { } broken) return null;
        SetAside(broken);
        return ReadJson(file, makesSense);
    }

    /// <summary>The names of the saved files directly in a folder, with that folder and "/" before them.</summary>
    public static IEnumerable<string> FilesIn(string folder) => Inside(ExternalLocation, folder) is { } path && Directory.Exists(path)
        ? Directory.GetFiles(path).Select(file => $"{folder}/{Path.GetFileName(file)}").Order(StringComparer.Ordinal)
        : [];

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

    public static bool Delete(string file)
    {
        if (Saved(file) is not { } path) return false;
        File.Delete(path);
        return true;
    }

    /// <summary>Only the files directly in the folder: what the child has created lies in folders of its own, and stays.</summary>
    public static void EraseEverything() => Array.ForEach(TopFiles(), File.Delete);

    public static bool IsStorageEmpty() => TopFiles().Length < 2;

    /// <summary>Whatever happens meanwhile, the file is afterwards either the old one or the new one, whole.</summary>
    internal static void Replace(string path, byte[] bytes)
    {
        TouchPath(path);
        string draft = path + ".new";
        using (var stream = File.Create(draft))
        {
            stream.Write(bytes);
            stream.Flush(flushToDisk: true);
        }
        File.Move(draft, path, overwrite: true);
    }

    internal static void SetAside(string path)
    {
        string aside = Enumerable.Range(1, int.MaxValue - 1).Select(number => $"{path}.broken{number}").First(name => !File.Exists(name));
        File.Move(path, aside);
        Log.Warning($"{Path.GetFileName(path)} could not be read; it is kept as {Path.GetFileName(aside)}");
    }

    internal static T? Try<T>(string? path, Func<string, T> read) where T : class
    {
        try
        {
            return path == null ? null : read(path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning(failure.Message);
            return null;
        }
    }

    static string[] TopFiles() => Directory.Exists(ExternalLocation) ? Directory.GetFiles(ExternalLocation) : [];

    static string? Locate(string file) => Saved(file) ?? Existing(Inside(InternalLocation, file));

    static string? Saved(string file) => Existing(Inside(ExternalLocation, file));

    static string? Existing(string? path) => File.Exists(path) ? path : null;

    static string? Inside(string folder, string file)
    {
        if (Path.IsPathRooted(file) || file.AsSpan().ContainsAny('\0', ':', '\\')) return null;
        string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar, path = Path.GetFullPath(file, root);
        return path.StartsWith(root, StringComparison.Ordinal) && path.Length > root.Length ? path : null;
    }
}

/// <summary>A read for timed tasks to wait for.</summary>
public sealed class ReadOperation(string file, string otherwise)
{
    Action<string>? _action;

    public string data { get; private set; } = otherwise;

    public bool isComplete { get; private set; }

    public Steps Read()
    {
        (data, isComplete) = (StorageManager.ReadNow(file) ?? data, true);
        _action?.Invoke(data);
        yield break;
    }

    public ReadOperation OnComplete(Action<string> action)
    {
        _action = action;
        return this;
    }

    public ReadOperation Start(Component host)
    {
        host.Run(Read());
        return this;
    }
}
