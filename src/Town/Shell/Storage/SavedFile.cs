namespace Wuvi.Shell.Storage;

/// <summary>A JSON file that is written again and again during play: only when its text has changed, and without exceptions.</summary>
public sealed class SavedFile(string name)
{
    /// <summary>Holds, by name, what several files are about to become. As long as it is there, it counts in their place.</summary>
    const string Unfinished = "Unfinished.json";

    string? lastText;

    string Name => name;

    /// <summary>A file that is missing or makes no sense reads as an empty object; the latter is set aside.</summary>
    public JsonObject Read(Func<JsonObject, bool>? makesSense = null) =>
        Json.ParseObject(StorageManager.ReadJson(Unfinished).Text(name) ?? "") ?? StorageManager.ReadJson(name, makesSense) ?? [];

    /// <summary>Whether it is saved now.</summary>
    public bool Write(JsonNode data) => WriteTogether([(this, data)]);

    /// <summary>All or none, whenever the power fails: a hat that has gone from a room onto a head must be in exactly one file.</summary>
    public static bool WriteTogether(IEnumerable<(SavedFile File, JsonNode Data)> files)
    {
        var changes = files.Select(entry => (entry.File, Text: entry.Data.ToJsonString()))
            .Where(change => change.Text != change.File.lastText).ToList();
        if (changes.Count == 0) return true;

        var due = StorageManager.ReadJson(Unfinished) ?? [];
        bool isOneWrite = due.Count == 0 && changes.Count == 1;
        foreach (var (file, text) in changes) due[file.Name] = text;
        if (!(isOneWrite ? TryWrite(changes[0].File.Name, changes[0].Text) : TryWrite(Unfinished, due.ToJsonString()))) return false;

        foreach (var (file, text) in changes) file.lastText = text;
        if (!isOneWrite && due.Count(entry => TryWrite(entry.Key, $"{entry.Value}")) == due.Count)
            Try(Unfinished, () => StorageManager.Delete(Unfinished));
        return true;
    }

    static bool TryWrite(string file, string text) => Try(file, () => StorageManager.Write(file, text));

    static bool Try(string file, Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file} could not be written: {failure.Message}");
            return false;
        }
    }
}
